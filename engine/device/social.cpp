/*
 * Answers every log-in and share with the same error, before the call returns.
 */
#include "engine/device/social.h"

using namespace Qt::StringLiterals;

static const Social::Result OnlyOnPhones{
    .error = u"Đăng nhập và chia sẻ Facebook chỉ dùng được trên điện thoại"_s};

void Social::logIn(const QStringList &, const Callback<Result> &answer)
{
    answer(OnlyOnPhones);
}

void Social::share(const Link &, const Callback<Result> &answer)
{
    answer(OnlyOnPhones);
}
