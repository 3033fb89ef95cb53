#include "cards/best_hand.h"

#include "core/formats.h"
#include "net/server_connection.h"

void BestHand::created()
{
    connect(m_button->touch(), &Touch::dragEnded, this, &BestHand::moveAside);
}

void BestHand::open()
{
    static constexpr Command ownHand[] = {"TLMN.BAIDEP", "MAUBINH.BAIDEP", "PHOM.BAIDEP"};
    const QString failure = QStringLiteral("Không tải được bài đẹp của bạn");
    const auto tell = [this](const QString &text, const QString &otherwise) {
        m_hand->setText(text.isEmpty() ? otherwise : text);
    };
    m_panel->open();
    server().askQuietly(OutMessage(ownHand[m_game]), this, [=](InMessage &reply) {
        const QString hand = reply.readString();
        tell(hand, reply.isOk() ? QStringLiteral("Hôm nay bạn chưa có bài đẹp nào") : failure);
    }, [=](RequestEnd how) {
        tell(how == RequestEnd::Refused ? GameUtil::stripTags(server().refusal()) : QString(), failure);
    });
    server().askQuietly(OutMessage("BAIDEP.THELE"), this, [this](InMessage &reply) {
        QString rules;
        reply.readRows(reply.readInt(), [&] { rules += reply.readString(); });
        if (reply.isOk())
            m_rules->setText(rules);
    });
}

// To the nearer side of the window, where it covers least.
void BestHand::moveAside()
{
    const QSizeF room = m_button->parentItem()->size();
    const double half = m_button->width() / 2;
    const bool isRight = m_button->x() + half > (room.width() - half) / 2;
    const double top = std::clamp(m_button->y(), 0.0, room.height() - m_button->height());
    m_button->setAnchor({isRight ? 1.0 : 0.0, 1});
    m_button->setPlace({isRight ? -half : half, -top - m_button->height() / 2});
}
