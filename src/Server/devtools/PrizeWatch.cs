using Shared;
using velmorprotocol;
using static Shared.EActivityGoldCardMsgType;
using static Shared.EActivityRichCardMsgType;
using static Shared.EActivityType;
using static Shared.EGameEvent;
using static Shared.ERewardType;
using static Shared.ProtocolType;

namespace Server;

/// <summary>
/// Finds prizes that an answer names as won, but that weren't given in the same turn. Many windows show a prize from an answer,
/// which comes even if the giving is forgotten.
/// </summary>
internal sealed class PrizeWatch
{
    /// <summary>The answer names its prize by an id, or the game computes it.</summary>
    private const ERewardType Something = RT_None;

    private readonly List<(ProtocolType Answer, ERewardType Kind, long Count)> _named = [];
    private readonly Dictionary<ERewardType, long> _given = [];
    private bool _isMailed;

    public PrizeWatch(Routes routes) => routes.OnDeed((_, deed) =>
    {
        if (deed.Kind == DeedKind.Got)
        {
            _given[Something] = 1;
            _given[(ERewardType)deed.What] = _given.GetValueOrDefault((ERewardType)deed.What) + deed.Count;
        }
    });

    public void Hear(ProtocolType answer, object? record)
    {
        _isMailed |= record is GameEvent { strparam: [Rewards.Mailed] };
        _named.AddRange(Won(answer, record).GroupBy(static prize => prize.Kind, static prize => prize.Count)
            .Select(same => (answer, same.Key, same.Sum())));
    }

    /// <summary>Ends a turn, and says which prizes it has named without giving them.</summary>
    public List<string> EndTurn()
    {
        var missing = (
            from prize in _named
            let given = _given.GetValueOrDefault(prize.Kind)
            where prize.Count > given && !_isMailed
            let what = prize.Kind == Something ? "a prize" : $"{prize.Count} of {prize.Kind}"
            select $"{prize.Answer} names {what} as won, and {given} were given").ToList();
        _named.Clear();
        _given.Clear();
        _isMailed = false;
        return missing;
    }

    /// <summary>Several answers may name the same prize. One that names it in a new way gets a line here.</summary>
    private static IEnumerable<(ERewardType Kind, long Count)> Won(ProtocolType answer, object? record) => (answer, record) switch
    {
        (SC_NORMAL_REWARD_INFO, SCNormalRewardInfo box) => Goods(box.goods),
        (SC_MWEAPON_BATTLE_REWARD, RepeatBattleResult battle) => Goods(battle.resources),
        (SC_RLT_REPEAT_BATTLE, RepeatBattleResultList { kResult: { } battles }) =>
            battles.SelectMany(static battle => Goods(battle.resources)),
        (_, SCDataMagicWeapons { lotReslist: { } prizes }) =>
            prizes.Select(static one => ((ERewardType)one.iType, (long)one.iCount)),
        (_, SCAccreditBatchCompleteEvents { event_rewards: { } prizes }) =>
            prizes.Select(static one => ((ERewardType)one.res_type, (long)one.count)),
        (_, SCVisitGuildMember visit) => [(RT_Junling, visit.obtained_junling)],

        // A rune without a guid was taken apart.
        (SC_LOTTERY_RUNE, SCNormalRewardInfo { goods: { } runes }) when runes.Exists(static rune => rune.param![1] == 0) =>
            [(RG_NORMAL, 1)],
        (SC_ADVENTURE_RESULT, SCAdventureResult { nAdventureResultList: { } steps })
            when steps.Contains((int)AdventureResult.AR_REWARD) => [(Something, 1)],
        (SC_SHEET_LOTTERY or SC_CARD_REBEL_FATE_INDICATED_LOTTERY or SC_LUCKBAG_COST_RE or SC_Challenge_RepeatResult
            or SC_TOPLIST_REWARD, _) => [(Something, 1)],
        (SC_RICH_CARD_REPEAT5, _) => [(RT_CardSoul, 1)],
        (SC_GAME_EVENT, GameEvent { intparam: { } numbers } told) => ((EGameEvent)told.eventtype, numbers) switch
        {
            (GE_AssetAddInfo, [var kind, _, var count, ..]) => [((ERewardType)kind, count)],
            (GE_EQUIPMENT_ACTIVITY_RESULT or GE_EQUIPMENT_ACTIVITY_REPEATRESULT, [var kind, var count, var extra, var more]) =>
                [((ERewardType)kind, count), ((ERewardType)extra, more)],
            (GE_GUILD_REWARD_JUBAOPEN, [(int)GuildError.JUBAOPEN_REWARD_SUCCESS, var basic, var extra]) =>
                [(RT_Junling, basic + extra)],
            (GE_Activity, [var id, .. var rest]) => ((EActivityType)CSVActivity.Instance().GetItem(id)!.nType, rest) switch
            {
                (EAT_Advertisement, _) =>
                    Rewards.Read(told.strparam![0].Split('&')[1..]).Select(static packet => (packet.Kind, (long)packet.Count)),
                (EAT_LotteryStone, [_, _, _, var kind, var count]) => [((ERewardType)kind, count)],
                (EAT_RichCard, [(int)RCMT_Luck or (int)RCMT_Repeat, ..]) => [(RT_CardSoul, 1)],
                (EAT_GoldCard, [(int)GMT_Result, _, _, GoldCardSets.Whole]) => [(RT_Card, 1)],
                _ => [],
            },
            _ => [],
        },
        _ => [],
    };

    // Runes and generals are put into their bags one by one.
    private static IEnumerable<(ERewardType Kind, long Count)> Goods(List<stGoods>? goods) =>
        from one in goods ?? []
        where (ERewardType)one.goodType is not (RT_Rune or RT_Card)
        select ((ERewardType)one.goodType, (long)one.count);
}
