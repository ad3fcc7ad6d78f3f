using Shared;
using velmorprotocol;
using static Shared.EActivityRichCardMsgType;
using static Shared.EActivityYellowBattleMsgType;

namespace Server.Tests.months;

// Where the orders go that no new level takes: to whatever has paid best of late, as players soon find out.
internal sealed partial class SteadyPlayer
{
    private const int Weakest = 1;
    private const int OrdersOfAFight = 5;

    // An hour a day has to do for all of a day's orders, so what takes long has to pay for it.
    private const double OrdersOfAMinute = 5;
    private const int SoulsOfAGeneral = 250;

    // How much the last time counts in what he thinks of a use, and after how many days he tries it afresh.
    private const double OfTheLast = 0.2;
    private const int DaysRemembered = 7;

    /// <summary>What each use has brought for an order, in souls, and when he first tried it.</summary>
    private readonly Dictionary<string, (double Souls, DateTimeOffset Tried)> _paid = [];

    /// <summary>The row of the four generals who wait at the gate.</summary>
    private int _gate;

    /// <summary>The souls that an order brings by each use, the most first.</summary>
    public List<(string Use, double Souls)> Paid() =>
        [.. _paid.Select(static use => (use.Key, use.Value.Souls)).OrderByDescending(static use => use.Souls)];

    private void SpendOrders(int kept)
    {
        var tried = new HashSet<string>();
        while (!IsTired && See(turn => Uses(turn, kept).ExceptBy(tried, static use => use.What).ToList()) is { Count: > 0 } uses)
        {
            var (what, spend) = uses.MaxBy(use => Expected(use.What));
            var (worth, orders, began) = (See(Worth), See(Orders), _clock.Now);
            if (!spend())
            {
                tried.Add(what);
            }

            var price = orders - See(Orders) + ((_clock.Now - began).TotalMinutes * OrdersOfAMinute);
            var brought = (See(Worth) - worth) / Math.Max(1, price);
            _paid[what] = Expected(what) is var usual and < double.MaxValue
                ? ((usual * (1 - OfTheLast)) + (brought * OfTheLast), _paid[what].Tried)
                : (brought, _clock.Now);
        }

        static int Orders(Turn turn) => Held(turn, ERewardType.RT_Junling);

        double Expected(string what) => _paid.TryGetValue(what, out var known)
            && (_clock.Now - known.Tried).TotalDays < DaysRemembered ? known.Souls : double.MaxValue;
    }

    private double Worth(Turn turn) => Holdings.Of(turn.Player).Sum(held => (ERewardType)held.Key.Kind switch
    {
        ERewardType.RT_Junling => 0,
        ERewardType.RT_Card => held.Value * SoulsOfAGeneral,
        var kind => SoulsIn(new Reward(kind, held.Key.Parameter, (int)held.Value)),
    });

    private IEnumerable<(string What, Func<bool> Spend)> Uses(Turn turn, int kept)
    {
        const int Runs = CampaignLevels.RunsOfASweep;
        var (orders, power) = (Held(turn, ERewardType.RT_Junling) - kept, Power.Of(turn.Player));
        if (_sweeps >= Runs && Mastered(turn) is { } level && orders >= Runs * level.nNeedMilitaryOrder)
        {
            yield return ("sweeps", () => Ask(Wish.Of("sweeps", ProtocolType.CS_REQ_REPEAT_BATTLE, level.id, 1)));
        }

        if (Activities.Open(turn, EActivityType.EAT_RichCard).FirstOrDefault() is { } road && power >= road.nZhanLiLimited)
        {
            if (_sweeps >= Runs && power >= road.nParam11 && orders >= Runs * OrdersOfAFight)
            {
                yield return ("secret sweeps", () => Event(road, "secret sweeps", (int)RCMT_Level)
                    && Event(road, "secret sweeps", (int)RCMT_RepeatFive));
            }

            if (orders >= OrdersOfAFight)
            {
                yield return ("secret battles", () => Event(road, "secret battles", (int)RCMT_Level)
                    && Event(road, "secret battles", (int)RCMT_DeductOrder)
                    && Fight(Wish.Of("secret battles", ProtocolType.CS_ACTIVITY_EVENT, road.id, (int)RCMT_Luck)) is { bWin: true });
            }
        }

        if (Activities.Open(turn, EActivityType.EAT_YellowBattle).FirstOrDefault() is { } field && power >= field.nZhanLiLimited
            && orders >= OrdersOfAFight)
        {
            yield return ("yellow banners", () => Event(field, "yellow banners", (int)YBMT_Level, Weakest)
                && Fight(Wish.Of("yellow banners", ProtocolType.CS_ACTIVITY_EVENT, field.id, (int)YBMT_Fight)) is { bWin: true });
        }
    }

    private bool Event(CSVActivity.Item activity, string what, params int[] numbers) =>
        Ask(Wish.Of(what, ProtocolType.CS_ACTIVITY_EVENT, [activity.id, .. numbers]));

    /// <summary>He fights for the best general at the gate until he has him, each time as hard as his power allows.</summary>
    private void FightAtTheGate()
    {
        while (!IsTired && See(Next) is var (gate, card, mode) && Event(gate, "gate", (int)EActivityGoldCardMsgType.GMT_Select, card, mode)
            && Fight(Wish.Of("gate", ProtocolType.CS_ACTIVITY_EVENT, gate.id, (int)EActivityGoldCardMsgType.GMT_Fight)) is { bWin: true })
        {
        }

        (CSVActivity.Item Gate, int Card, int Mode)? Next(Turn turn)
        {
            var gate = Activities.Open(turn, EActivityType.EAT_GoldCard).FirstOrDefault();
            var percents = turn.Player.Look<ActivityAsset>().kActivityAsset?.Find(entry => entry.iID == gate?.id)?.iParam;
            if (gate is null || percents is null || Power.Of(turn.Player) < gate.nZhanLiLimited
                || CSVActivityGoldCardNew.Instance().GetItem(_gate) is not { } set
                || percents.Count(static percent => percent >= GoldCardSets.Whole) >= gate.nParam6
                || Held(turn, ERewardType.RT_Junling) < GoldCardSets.OrdersOfAFight + OrdersKept)
            {
                return null;
            }

            var card = Enumerable.Range(0, GoldCardSets.Cards).MaxBy(card =>
                (percents[card], CSVCard.Instance().GetItem(GoldCardSets.CardsOf(gate, set)[card])!.nQuality));
            var modes = Enumerable.Range(0, GoldCardSets.Modes).Where(mode => CSVLevel.Instance()
                .GetItem(GoldCardSets.Level(set, card, mode, percents[card]))!.nStandardZhanli <= Power.Of(turn.Player)).ToList();
            return modes.Count == 0 ? null : (gate, card, modes[^1]);
        }
    }
}
