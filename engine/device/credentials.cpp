/*
 * Reads, writes and deletes secrets through asynchronous key ring jobs, which call back from their
 * finished signal. Each job deletes itself after that signal, so nothing here owns it.
 */
#include "engine/device/credentials.h"

#include <qt6keychain/keychain.h>

using namespace Qt::StringLiterals;

static const QString Service = u"portal"_s;

// Some key rings say that he hasn't opened them, others seem to be empty.
static bool isReadable(QKeychain::Error error)
{
    using namespace QKeychain;
    // A denied access passes as readable, which makes it look like a missing entry.
    return error == NoError || error == EntryNotFound || error == AccessDenied || error == AccessDeniedByUser;
}

void Credentials::read(const QString &key, const Callback<std::optional<QString>> &answer)
{
    auto *job = new QKeychain::ReadPasswordJob(Service);
    job->setKey(key);
    QObject::connect(job, &QKeychain::Job::finished, [job, answer] {
        answer(isReadable(job->error()) ? std::optional(job->textData()) : std::nullopt);
    });
    job->start();
}

void Credentials::write(const QString &key, const QString &secret, const Callback<> &done)
{
    QKeychain::Job *job = nullptr;
    if (secret.isEmpty()) {
        job = new QKeychain::DeletePasswordJob(Service);
    } else {
        auto *writing = new QKeychain::WritePasswordJob(Service);
        writing->setTextData(secret);
        job = writing;
    }
    job->setKey(key);
    // The job's error isn't passed on: done also runs after a failure, so Device::keep() reads the
    // value back.
    QObject::connect(job, &QKeychain::Job::finished, [done] { done(); });
    job->start();
}
