#include "shell/quick_phrases.h"

#include <QHash>

using namespace Qt::StringLiterals;

QStringList quickPhrases(const QString &gameCode)
{
    static const QHash<QString, QStringList> phrases{
        {u"1"_s,
         {u"Xin chào"_s, u"Đánh nhanh đê"_s, u"Cứ từ từ"_s, u"Vãi xoài"_s, u"Có hàng nè"_s,
          u"Tha cho em"_s, u"Chạy đâu"_s, u"Tưởng thế nào"_s}},
        {u"xocdia"_s,
         {u"Chẵn nè!"_s, u"Xin lỗi đời quá đen"_s, u"Mua nhanh nào"_s, u"Hôm nay hên quá"_s,
          u"Lẻ lẻ lẻ..."_s, u"Đỏ quá đi :v"_s, u"Yếu đừng ra gió"_s, u"Chia buồn với các chú"_s}},
        {u"maubinh"_s,
         {u"Vãi xoài"_s, u"Cứ từ từ"_s, u"Ôi thôi chết rồi"_s, u"Mậu binh rồi"_s,
          u"Nhanh còn đọ bài"_s, u"Sập 3 chi"_s, u"Xin chào"_s, u"Đời quá đen"_s}},
        {u"0"_s,
         {u"Ù này"_s, u"Xin cây chốt"_s, u"Ăn đê..."_s, u"Cứ từ từ"_s, u"Mình xin"_s,
          u"Cho thì ăn"_s, u"Xin chào"_s, u"Đánh nhanh đê"_s}},
        {u"xito"_s,
         {u"Úp nhanh còn kịp"_s, u"Tất tay đê"_s, u"Tố to vào"_s, u"Sợ rồi à"_s, u"Mình xin"_s,
          u"Ngon thì zô"_s, u"Xin chào"_s, u"Đen đừng hỏi"_s}},
        {u"blackjack"_s,
         {u"Còn non lắm"_s, u"Lại có tiền"_s, u"Vãi xoài"_s, u"Quắc mất rồi"_s,
          u"Bốc nhanh đê"_s, u"Đời quá đen"_s, u"Xin chào"_s, u"Đủ 21, hốt tiền rồi"_s}},
        {u"chan"_s,
         {u"Bình tĩnh"_s, u"Ôi thôi chết rồi"_s, u"Chờ ù, hehe"_s, u"Ăn đê"_s, u"Xin chào"_s,
          u"Nhất đi nhì ù"_s, u"Mình xin"_s, u"Đánh nhanh đê"_s}},
        {u"poker"_s,
         {u"Úp nhanh còn kịp"_s, u"Tất tay đê"_s, u"Tố to vào"_s, u"Sợ rồi à"_s, u"Mình xin"_s,
          u"Ngon thì zdô"_s, u"Xin chào"_s, u"Đen đừng hỏi"_s}},
    };
    return phrases.value(gameCode);
}
