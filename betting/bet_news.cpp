/*
 * Brings news of a bet to the window's bubble, or to a notice aside with the game's title while
 * the window is hidden.
 */
#include "betting/bet_news.h"

#include "shell/refusals.h"
#include "shell/shortcuts.h"

using namespace Qt::StringLiterals;

void tellOfBet(const FloatingGame *game, NoticeBubble *notice, const QString &text)
{
    constexpr double Shown = 4;
    if (game->isVisible())
        notice->add(text, Shown);
    else
        tellAside(game->title() + u": "_s + text);
}

void tellOfFailedBets(const FloatingGame *game, NoticeBubble *notice, const BetRound *bets, Command bet)
{
    // The bubble's pointer is copied here, so it must be set before this call.
    QObject::connect(bets, &BetRound::unanswered, game,
                     [=] { tellOfBet(game, notice, u"Máy chủ chưa nhận cược của bạn"_s); });
    QObject::connect(shell<Shortcuts>(), &Shortcuts::betRefused, game, [=](Command refused, const QString &why) {
        if (refused == bet)
            tellOfBet(game, notice, why);
    });
}
