#pragma once

#include <QtGlobal>

#include <string_view>

// A command of the game server. Code names it by a text, the wire by a number; a name that the
// server doesn't know fails to compile.
class Command {
public:
    template <size_t Size>
    consteval Command(const char (&name)[Size]) : m_code(codeOf({name, Size - 1}))
    {
    }
    constexpr explicit Command(quint16 code) : m_code(code) {}

    constexpr quint16 code() const { return m_code; }
    constexpr const char *name() const; // for the log
    constexpr bool operator==(const Command &) const = default;

private:
    static constexpr quint16 codeOf(std::string_view name);
    quint16 m_code;
};

struct CommandEntry {
    std::string_view name;
    quint16 code;
};

inline constexpr CommandEntry commandTable[] = {
    {"PONG", 300}, {"PING", 301}, {"LOGIN", 302}, {"ALERT", 303}, {"RIBBON_MESSAGE", 304},
    {"FEEDBACK", 305}, {"RELOAD", 306}, {"RELOAD_APP", 307}, {"NAVIGATE", 308},
    {"ACHM_ACHIEVED", 309}, {"PM.UNREAD", 310}, {"BROADCAST", 311}, {"INVITE", 312},
    {"GET_CLIENT_MODE", 313}, {"SET_CLIENT_MODE", 314}, {"CONFIG", 315}, {"TRANSFER", 317},
    {"CHANGE_PASSWORD", 324}, {"UPDATE_PROFILE", 325}, {"REPORT_ABUSE", 329}, {"CHAT.SEND", 331},
    {"CHAT.SUBS", 332}, {"CHAT.LOAD", 333}, {"GET_REMAIN_DURATION", 334}, {"CHAT.MSG", 335},
    {"HONOUR", 337}, {"GET_SC_RECHARGE_DATA", 352}, {"GET_SMS_RECHARGE_DATA", 354},
    {"RECHARGE_BY_GIFT_CODE", 355}, {"GET_GOOGLE_RECHARGE_DATA", 356},
    {"GET_IOS_RECHARGE_DATA", 358}, {"GET_SC_RECHARGE_DATA_EX", 360}, {"ENTER_PLACE", 401},
    {"ENTER_CHILD_PLACE", 402}, {"ENTER_PARENT_PLACE", 403}, {"ENTER_SIBLING_PLACE", 404},
    {"CREATE_RULE", 405}, {"QUICK_PLAY", 408}, {"KICK_PLAYER", 410}, {"LIST_ZONE_TABLE", 411},
    {"LIST_ZONE_ROOM", 412}, {"LIST_BET_AMT", 413}, {"GET_TABLE_DATA", 414},
    {"TABLE_IN_ROOM_CHANGED", 415}, {"SLOT_IN_TABLE_CHANGED", 416}, {"START_MATCH", 417},
    {"GAMEOVER", 418}, {"ENTER_STATE", 419}, {"SET_TURN", 420}, {"SET_PLAYER_STATUS", 421},
    {"SET_PLAYER_POINT", 422}, {"SET_PLAYER_ATTR", 423}, {"SPIN_LUCKY_WHEEL", 425},
    {"GET_REMAIN_SPIN", 426}, {"BUY_ITEM", 429}, {"GET_CURRENT_PATH", 430},
    {"BALANCE_CHANGED", 431}, {"OWNER_CHANGED", 432}, {"GET_TABLE_DATA_EX", 433}, {"BET", 501},
    {"PLAY", 502}, {"HIGHLIGHT", 518}, {"TAKE_CARD", 521}, {"SHOW_PLAYER_CARD", 522},
    {"CLEAR_CARDS", 523}, {"SET_CARDS", 524}, {"SELECT_CARDS", 525}, {"SEND_CARD", 528},
    {"MOVE", 529}, {"CHANGE_PIECE", 530}, {"SET_REMAIN_TURN", 531}, {"ASK_DRAW", 533},
    {"SURRENDER", 534}, {"HIT", 537}, {"STAY", 538}, {"FIRE_CARD", 539}, {"PASS_TURN", 540},
    {"SORT_CARD", 541}, {"TAKE", 542}, {"EAT", 543}, {"REMOVE", 544}, {"DROP_BAND", 545},
    {"DROP_AVAILABLE_BAND", 547}, {"SUBMIT", 549}, {"IGNORE", 553}, {"GRAB", 554}, {"DROP", 555},
    {"RAISE", 556}, {"CHECK", 557}, {"DEAL", 558}, {"CALL", 559}, {"FOLD", 560}, {"OPEN", 561},
    {"DIVIDE_CHIP", 562}, {"SPREAD", 563}, {"UNBET", 571}, {"SIDE_BET", 572}, {"SELL_GATE", 573},
    {"BUY_GATE", 574}, {"LOGIN_EX", 601}, {"TOP_RICH_PLAYER", 602}, {"PLAYER_PROFILE", 604},
    {"LIST_ZONE_PLAYER", 605}, {"NOTIFY_ALL", 606}, {"LOGIN_NEW", 607}, {"PHONE.ACTIVE", 608},
    {"PM.LIST", 701}, {"PM.CREATE", 702}, {"PM.DELETE", 703}, {"PLAYER.LIST", 711},
    {"FRIEND.LIST", 721}, {"FRIEND.CREATE", 722}, {"FRIEND.DELETE", 723}, {"LIST_MATCH", 724},
    {"GET_MATCH_DATA", 725}, {"PM.SUBS", 744}, {"GET_CASH_SHOP_DATA", 801},
    {"BUY_CASH_SHOP_ITEM", 802}, {"REGISTER_ACCOUNT_EX", 812}, {"CASH_OUT.GET_DATA", 821},
    {"CASH_OUT.EXCHANGE_ITEM", 822}, {"CASH_OUT.GET_POLICY", 823},
    {"CASH_OUT.GET_PLAYER_VIP_POINT", 824}, {"CASH_OUT.GET_HISTORY", 825},
    {"CASH_OUT.GET_HISTORY_ALL", 826}, {"CASH_OUT.CANCEL", 827}, {"ROULETTE.GET_DATA", 831},
    {"PAYMENT.LIST", 841}, {"PAYMENT.SMS_PLUS", 842}, {"PAYMENT.SMS_PLUS_EX", 843},
    {"PAYMENT.LIST_EX", 844}, {"RECHARGE_BY_SC_EX", 851}, {"UTIL.STORE_REVIEW_BYPASS", 861},
    {"UTIL.GET_HEADLINES", 862}, {"UTIL.TOP_XOC_DIA_PLAYER", 863}, {"UTIL.TOP_GAME_PLAYER", 865},
    {"UTIL.STORE_REVIEW_BYPASS_EX", 866}, {"XENG.GET_INFO", 871}, {"XENG.GET_GUIDE", 872},
    {"XENG.GET_HISTORY", 873}, {"XENG.START", 874}, {"XENG.END", 875},
    {"TORMEL.TOP_GAME_RECORD", 881}, {"SOCIAL.VALIDATE_FB_SHARING", 891},
    {"SOCIAL.COMPLETE_FB_SHARING", 892}, {"GAME.EXIT", 893}, {"TAIXIU.GET_INFO", 901},
    {"TAIXIU.ENTER", 902}, {"TAIXIU.EXIT", 903}, {"TAIXIU.PREPARE", 904}, {"TAIXIU.START", 905},
    {"TAIXIU.SELL_GATE", 906}, {"TAIXIU.GAMEOVER", 907}, {"TAIXIU.BET", 908},
    {"TAIXIU.UPDATE_POT", 909}, {"TAIXIU.REFUND", 910}, {"TAIXIU.DIVIDE_CHIP", 911},
    {"TAIXIU.SHOW_RESULT", 912}, {"TAIXIU.TIME_CHANGED", 913}, {"TAIXIU.REPORT", 914},
    {"TAIXIU.MATCH_INFO", 915}, {"EGGY.GET_INFO", 921}, {"EGGY.POT_CHANGED", 922},
    {"EGGY.START", 923}, {"EGGY.GET_HISTORY", 924}, {"SLOT_MACHINE.GET_INFO", 931},
    {"SLOT_MACHINE.START", 932}, {"SLOT_MACHINE.GET_HISTORY", 933},
    {"SLOT_MACHINE.POT_CHANGED", 934}, {"SLOT_MACHINE.GET_INFO_DETAIL", 935},
    {"SLOT_MACHINE.GLORY_BOARD", 936}, {"SLOT_MACHINE.GET_POT_ALL", 937},
    {"SLOT_GOLD_RUSH.GET_INFO", 940}, {"SLOT_GOLD_RUSH.START", 941},
    {"SLOT_GOLD_RUSH.GET_HISTORY", 942}, {"SLOT_GOLD_RUSH.GET_INFO_DETAIL", 943},
    {"GOLD_RUSH.START", 950}, {"RECHARGE_BY_IAP_IOS", 951}, {"RECHARGE_BY_IAP_ANDROID", 952},
    {"RECHARGE_BY_IAP_IOS_LIST", 953}, {"RECHARGE_BY_IAP_ANDROID_LIST", 954},
    {"MATCH.HISTORY", 960}, {"EVENT.LIST", 961}, {"EVENT.DETAIL", 962}, {"MINIPOKER.GET_INFO", 970},
    {"MINIPOKER.START", 971}, {"CAOTHAP.GET_INFO", 980}, {"CAOTHAP.START", 981},
    {"CAOTHAP.END_GAME", 982}, {"MINIGAME.GET_POT_ALL", 990}, {"MINIGAME.POT_CHANGED", 991},
    {"BONUS_BUTTON.SHOW", 992}, {"ACTIVE_BUTTON.SHOW", 993}, {"XENGFULL.START", 1001},
    {"XENGFULL.TAIXIU_START", 1002}, {"MINIGAME.LUCKY_STATUS", 1010},
    {"MINIGAME.LUCKY_START", 1011}, {"LOGIN_NOW", 1020}, {"LOGIN_NOW.CAPTCHA", 1021},
    {"LOGIN_CAPTCHA.SUCCESS", 1022}, {"KEOHOLO.GET_INFO", 1030}, {"KEOHOLO.START", 1031},
    {"KEOHOLO.HISTORY", 1032}, {"KEOHOLO.GLORY_BOARD", 1033}, {"PIGS.GET_INFO", 1050},
    {"PIGS.START", 1051}, {"PIGS.GET_HISTORY", 1052}, {"PIGS.GLORY_BOARD", 1053},
    {"PIGS.COMPLETED", 1054}, {"BAUCUA.GET_INFO", 1060}, {"BAUCUA.ENTER", 1061},
    {"BAUCUA.EXIT", 1062}, {"BAUCUA.BET", 1063}, {"BAUCUA.REPORT", 1064}, {"BAUCUA.PREPARE", 1065},
    {"BAUCUA.START", 1066}, {"BAUCUA.COMPLETED", 1067}, {"BAUCUA.SHOW_RESULT", 1068},
    {"BAUCUA.DIVIDE_CHIP", 1069}, {"BAUCUA.GAMEOVER", 1070}, {"BAUCUA.UPDATE_POT", 1071},
    {"GOBLINS.GET_INFO", 1080}, {"GOBLINS.START", 1081}, {"GOBLINS.GET_HISTORY", 1082},
    {"GOBLINS.GET_INFO_DETAIL", 1083}, {"GOBLINS.GLORY_BOARD", 1084}, {"GOBLINS.RUSH", 1085},
    {"GUMMY.GET_INFO", 1090}, {"GUMMY.START", 1091}, {"GUMMY.GET_HISTORY", 1092},
    {"GUMMY.GLORY_BOARD", 1093}, {"XBOX.GET_INFO", 1101}, {"XBOX.START", 1102},
    {"REDBLACK.START", 1104}, {"DROPBALL.GET_INFO", 1105}, {"DROPBALL.START", 1106},
    {"DROPBALL.SHOWUP", 1107}, {"REDBLACK.SHOWUP", 1108}, {"XBOX.SHOWUP", 1109},
    {"EGYPT.GET_INFO", 1111}, {"EGYPT.START", 1112}, {"EGYPT.GET_HISTORY", 1113},
    {"EGYPT.GET_INFO_DETAIL", 1114}, {"EGYPT.GLORY_BOARD", 1115}, {"69C.GET_INFO", 1116},
    {"69C.START", 1117}, {"69C.GET_HISTORY", 1118}, {"69C.GET_INFO_DETAIL", 1119},
    {"69C.GLORY_BOARD", 1120}, {"XPOT.INFO", 1121}, {"IP_LOOKUP.URL", 1122}, {"LOST_PWD.URL", 1123},
    {"APP.NEW_VERSION", 1124}, {"APP.MAINTAIN", 1125},
    // These have no number of the portal's. Ours lie far above all that it may still give away.
    {"TLMN.BAIDEP", 60000}, {"MAUBINH.BAIDEP", 60001}, {"PHOM.BAIDEP", 60002},
    {"BAIDEP.THELE", 60003},
};

constexpr quint16 Command::codeOf(std::string_view name)
{
    for (const CommandEntry &entry : commandTable) {
        if (entry.name == name)
            return entry.code;
    }
    throw "no such command";
}

constexpr const char *Command::name() const
{
    for (const CommandEntry &entry : commandTable) {
        if (entry.code == m_code)
            return entry.name.data();
    }
    return "an unknown command";
}
