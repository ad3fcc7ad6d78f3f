using Engine;
using Shared;
using static Shared.ProtocolType;

namespace Client;

/// <summary>
/// The requests that take something from the player, or give him what he has earned. While one is under way, the same one isn't
/// sent again: on a slow line, quick taps would pay once each, or be refused over the reward. Gifts to a friend aren't among
/// them, since he may get several, one a tap. The server answers in order: once it answers a question for its time that was
/// sent after a payment, the payment has been dealt with, whatever came of it.
/// </summary>
public class PaidRequests : GameSystem<PaidRequests>
{
    // Quick taps on "Buy" close one offer and open the next, which they would buy, too.
    private static readonly HashSet<ProtocolType> _oneOfAKind = [CS_SMARKET_BUY, CS_SMARKET_BUY_ALL];

    /// <summary>How long the next one still waits after the answer: taps go on until the player has seen what he got.</summary>
    private const float SecondsToSee = 0.7f;

    /// <summary>A server that doesn't tell its time when asked keeps nobody from paying again.</summary>
    private const float MostSeconds = 20;

    private static readonly HashSet<ProtocolType> _all =
    [
        .. _oneOfAKind, CS_SMARKET_REFRESH, CS_REQ_SHOP_BUY, SC_GIFT_PACKAGE_REQ, CS_LUCKBAG_COST, CS_BAG_EXPAND,
        CS_OPEN_TREASURE_BOX, CS_MAIL_GET_AFFIX, CS_CHANGENAME_REQUEST, CHAT_MSG,

        // Battles and what replaces them.
        CS_BATTLE, CS_REQ_REPEAT_BATTLE, CS_REQ_ADD_REPEAT_BATTLE_COUNT, CS_MASTER_LEVEL_REPEAT_BATTLE,
        CS_MASTER_LEVEL_CHANCE, CS_Challenge_RepeatLevel, CS_Equipment_Jion_Activity, SC_Equipment_Repeat,
        CS_BUY_CHALLENGE_COUNT, CS_ACTIVITY_EVENT, CS_RUNE_EVENT, CS_RUNE_DO_BATTLE,

        // Draws.
        CS_LOTTERY_CARD, CS_REQ_MIXER_LOTTERY, CS_REQ_SHEET_LOTTERY, CS_REQ_SHEET_REFRESH, CS_TREASURE_LOTTERY_REQ,
        CS_MWEAPON_LOTTERY, CS_LOTTERY_RUNE, CS_CARD_REBEL_FATE_LOTTERY_RESOURCE, CS_CARD_REBEL_FATE_INDICATED_LOTTERY,
        CS_BATTLE_FORMATION_DIVINE,

        // Generals and troops.
        CS_CARD_UPGRADE, CS_CARD_ADVANCED, CS_CARD_DECOMPOSE, CS_CARD_ADVSTAR_REQUEST, CS_CARD_COMPOUND_REQUEST,
        CS_CARDSTONE_UPGRADE, CS_CARD_SMRITI_REQUEST, CS_CARD_JUEXING_ACTIVE, CS_CARD_JUEXING_EATE_CARD,
        CS_CARD_JUEXING_CLEAR_TALENT, CS_CARD_SKIN_BUY, CS_CARD_REBEL_FATE_TALENT, CS_CARD_REBEL_FATE_RESET, CS_MINGWEI_EXP,
        CS_MINGHE_ACT, CS_UNLOCK_TROOP_PLAN, CS_BATTLE_FORMATION_LEVEL_UP, CS_BATTLE_FORMATION_BIND, CS_SOLDIRETECH_UPGRADE,
        CS_TECH_CLEAN, CS_BATTLEARRAY_ENHANCE,

        // Weapons and runes.
        CS_MWEAPON_UPGRADE, CS_MWEAPON_RECAST, CS_MWEAPON_ENHANCE, CS_MWEAPON_SMRITI, CS_MWEAPON_SMELT,
        CS_MWEAPON_RESET_SMELT, CS_MWEAPON_JUEXING, CS_MWEAPON_STRENGTHEN, CS_MWEAPON_RESONANCE, CS_SPIRIT_EVENT,
        CS_RUNE_OP_REQ, CS_Equipment_Level_Up, CS_Equipment_Attribute_Level_Up, CS_Equipment_Reset,

        // Estates and school.
        CS_RES_PRODUCE_OPEN_UNIT, CS_RES_PRODUCE_REFRESH_TASK, CS_PVP_FIND_RES_TARGET, CS_SCHOOL, CS_TRANING_BOOK_LEVEL_UP,
        CS_TRANING_BOOK_DECOMPOSE,

        // Arenas and teams.
        CS_ARENA_FIND_TARGET, CS_ARENA_ADD_BATTLE_COUNT, CS_ARENA_AUTO_BATTLE, CS_TOPARENA, CS_GLOBALARENA, CS_CUP_TEAM_GUESS,
        CS_TOP_TEAM_BUY_BET_CHANCE, CS_KUNGFU_EVENT,

        // Guilds and wars.
        CS_REQ_CREATE_GUILD, CS_REQ_MODIFY_GUILD_NAME, CS_REQ_DONATE_TO_GUILD, CS_REQ_INVEST_JUNLING_JUBAOPEN,
        CS_REQ_BID_FOR_GUILD_WAR, CS_REQ_BUY_BATTLE_COUNT, CS_REQ_CLEAR_TIRED_LAYER, CS_REQ_GLOBAL_BUY_BATTLE_COUNT,
        CS_REQ_GLOBAL_CLEAR_TIRED_LAYER, CS_GLOBALBOSS_REQBUYPPOWER, CC_CREATE_QIXIE, CC_BUY_RESOURCE, CC_BUY_BINGLI,
        CC_ZHU_CHENG, CC_AUTO_BUY_BINGLI, CC_BUY_BUFF, CC_SHANZEI_ALLY, CC_SHANZEI_JOIN, CC_SHANZEI_JOIN_BOOK,
        CC_SHANZEI_ASSIST, CC_GO_SELF_CITY, CC_RAO_XI_GO, CC_RAO_XI_TALK, CC_OFFICER_ELECT_KING,

        // What was earned.
        CS_ACTIVETASK_REWARD, CS_GET_GIFTBOX_REWARD, CS_HOLIDAY_GET_GUILD_REWARD, CS_HOLIDAY_GET_SERVER_REWARD,
        CS_NEW_PLAYER_ACTI_REWARD, CS_TOPLIST_REWARD, CS_PLAYER_RETURN_GET_REWARD, CS_INVITE_GET_REWARD,
        CS_CASH_GIFT_GET_REWARD, CS_REDEEM, CS_OPEN_LIMIT, CS_TUITU_REWARD_REQUEST, CS_MASTER_LEVEL_CHEST, CS_ADVENTURE_REQUEST,
        CS_ARENA_GET_REWARD, CS_GLOBALBOSS_REQGETREWARD, CS_CUP_TEAM_GET_REWARD, CS_REQ_GAIN_REWARD_JUBAOPEN,
        CS_REQ_VISIT_GUILD_MEMBER, CS_REQ_GUILD_VISIT_BACK, CS_REQ_COMPLETE_EVENT, CS_REQ_COMPLETE_EVENT_BATCH,
        CS_REQ_COMPLETE_EVENT_REWARD, CS_RES_PRODUCE_FINISH_TASK, CS_RES_PRODUCE_GET_RES,
        CS_RES_GET_ENEMY_REWARD, CS_MWEAPON_DECOMPOSE, CC_REWARD_ZHANGONG, CC_EVENT_REWARD, CC_RAO_XI_REWARD,
    ];

    private readonly List<(ProtocolType Id, byte[] Body, int Question, float SentAt)> _underWay = [];
    private bool _listens;
    private (NetSender? Sender, int Number) _line;
    private int _answers;
    private float _answeredAt = float.NegativeInfinity;

    public static IReadOnlySet<ProtocolType> All => _all;

    // The server also tells its time unasked.
    public override void Init()
    {
        _listens = true;
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_ServerTime,
            () =>
            {
                if (_answers < (Game.Instance()?.GetNetMsgSender()?.TimesAsked ?? 0))
                {
                    _answers++;
                    _answeredAt = FrameTime.RealNow;
                }
            });
    }

    /// <summary>Notes that a payment is to be sent; false while the same one is under way.</summary>
    internal bool Begin(object? record, ProtocolType id)
    {
        var game = Game.Instance();
        if (game?.GetConnector() is not { } connector || !connector.IsConnected() || game.GetNetMsgSender() is not { } sender)
        {
            return true;
        }

        if (_line != (sender, connector.Line))
        {
            // Requests on a lost connection get no answer.
            _underWay.Clear();
            (_line, _answers) = ((sender, connector.Line), sender.TimesAsked);
        }

        // One tap can send several: a letter's gifts are claimed one by one.
        var now = FrameTime.RealNow;
        _underWay.RemoveAll(sent => now - sent.SentAt >= MostSeconds
            || (sent.Question <= _answers && !(_oneOfAKind.Contains(sent.Id) && now - _answeredAt < SecondsToSee)));
        byte[] body = record is null ? [] : [.. sender.m_kSerializer.Serialize(record)];
        if (_underWay.Exists(sent => sent.Id == id && (_oneOfAKind.Contains(id) || body.AsSpan().SequenceEqual(sent.Body))))
        {
            return false;
        }

        _underWay.Add((id, body, sender.TimesAsked + 1, now));
        return true;
    }

    internal bool Takes(ProtocolType id) => _listens && _all.Contains(id);
}
