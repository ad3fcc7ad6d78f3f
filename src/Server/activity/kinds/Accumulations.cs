using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Activities that reward a player for how much he has done while they run.</summary>
internal static class Accumulations
{
    private const int Claimed = 1;
    private const int FirstPick = 3;
    private const string NotAllChosen = "UI_ActivityNotice02";

    // Rows of CSVLotteryType.
    private const int FineDraw = 2, FirstKingdomDraw = 4, LastKingdomDraw = 7, FirstBag = 301, LastBag = 303, WeaponDraw = 1000,
        RuneDraw = 1011, BorderDraw = 10000;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_Accumulation, Claim, Send);
        routes.OnDeed(Count);
        routes.Shows(ERewardType.RT_JiFen, Send);
        routes.EndsActivity(EActivityType.EAT_Accumulation, MailTheRest);
    }

    /// <summary>
    /// A record for each activity that runs: without one the game shows no steps. The game takes a group's points from the
    /// group's first record, so the activities that count points come first.
    /// </summary>
    public static void Send(Turn turn) =>
        turn.Send(ProtocolType.SC_PLAYER_ACCUMULATION_ACTIVITY_ASSET, new AccumulationActivityAsset
        {
            kAccumulationActivityAsset =
                [.. Running(turn).OrderByDescending(static row => row.nParam2 == (int)CONCERNTYPE.CONCERN_TYPE_JIFEN)
                    .Select(row => Describe(turn, row))],
        });

    private static IEnumerable<CSVActivity.Item> Running(Turn turn) =>
        CSVActivity.Instance().m_kItems.Values.Where(row =>
            row.nType == (int)EActivityType.EAT_Accumulation && Activities.Runs(turn.World, row));

    private static AccumulationActivityPlayerData Describe(Turn turn, CSVActivity.Item row)
    {
        var own = Activities.Look<Progress>(turn, row);
        return new AccumulationActivityPlayerData
        {
            iActivityId = row.id,
            iAccumulationAmount = Amount(turn.Player, row, own),
            iRewardedTimes = own.taken,
            byteStepRewardedFlag = own.takenSteps,
        };
    }

    /// <summary>How far a player is in the campaign is read where it stands; all else is counted from deeds.</summary>
    private static int Amount(Player player, CSVActivity.Item row, Progress own) => (CONCERNTYPE)row.nParam2 switch
    {
        CONCERNTYPE.CONCERN_TYPE_LVLNORMAL => Furthest(Campaign.Stars(player, EGuanQiaType.GQ_Normal)),
        CONCERNTYPE.CONCERN_TYPE_LVLHELL => Furthest(Campaign.Stars(player, EGuanQiaType.GQ_Hell)),
        CONCERNTYPE.CONCERN_TYPE_LVLCHANLANGE =>
            Challenges.Of(player).ChallengeMaxLevelRecords!.Max(static ladder => ladder.iValue),
        CONCERNTYPE.CONCERN_TYPE_JIFEN => Assets.Held(player, ERewardType.RT_JiFen, row.nParam11),
        _ => own.amount,
    };

    private static int Furthest(List<int> stars) => Math.Max(0, stars.FindLastIndex(static won => won > 0));

    private static void Count(Turn turn, Deed deed)
    {
        var counted = false;
        foreach (var row in Running(turn))
        {
            // Whoever does anything takes part, even where nothing is counted: what he doesn't claim is mailed to him.
            var own = Activities.Part<Progress>(turn, row);
            var more = row.nParam2 == (int)CONCERNTYPE.CONCERN_TYPE_JIFEN
                ? Points(own, row, deed)
                : More((CONCERNTYPE)row.nParam2, deed);
            if (more > 0 && row.nParam2 == (int)CONCERNTYPE.CONCERN_TYPE_JIFEN)
            {
                Assets.Add(turn.Player, ERewardType.RT_JiFen, more, row.nParam11);
            }
            else if (more > 0)
            {
                own.amount = (int)Math.Min(int.MaxValue, own.amount + more);
            }

            counted |= more > 0;
        }

        if (counted || deed.Kind == DeedKind.Won)
        {
            Send(turn);
        }
    }

    private static long More(CONCERNTYPE concern, Deed deed) => (concern, deed.Kind, deed.What) switch
    {
        (CONCERNTYPE.CONCERN_TYPE_RECHARGE, DeedKind.Recharged, var goods) =>
            CSVShopMoney.Instance().GetItem(goods)?.nMoneyValue ?? 0,
        (CONCERNTYPE.CONCERN_TYPE_CONSUME, DeedKind.Paid, (int)ERewardType.RT_Money) => deed.Count,
        (CONCERNTYPE.CONCERN_TYPE_LOGIN, DeedKind.Came, _) => 1,
        (CONCERNTYPE.CONCERN_TYPE_SHOP_BUY_GOODS, DeedKind.Bought, _) => deed.Count,
        (CONCERNTYPE.CONCERN_TYPE_JUNJIE_REWARD, DeedKind.Got, (int)ERewardType.RT_Zhangong) => deed.Count,
        (CONCERNTYPE.CONCERN_TYPE_BOOK_LOTTERY, DeedKind.Got, (int)ERewardType.RT_TrainingBook) => deed.Count,
        (CONCERNTYPE.CONCERN_TYPE_MONEY_LOTTERY, DeedKind.Drew, FineDraw)
            or (CONCERNTYPE.CONCERN_TYPE_COUNTRY_LOTTERY, DeedKind.Drew, >= FirstKingdomDraw and <= LastKingdomDraw)
            or (CONCERNTYPE.CONCERN_TYPE_MWEAPON_LOTTERY, DeedKind.Drew, WeaponDraw)
            or (CONCERNTYPE.CONCERN_TYPE_RFRES_LOTTERY, DeedKind.Drew, BorderDraw)
            or (CONCERNTYPE.CONCERN_TYPE_RUNE_LOTTERY, DeedKind.Drew, RuneDraw)
            or (CONCERNTYPE.CONCERN_TYPE_LUCKY_BAG, DeedKind.Drew, >= FirstBag and <= LastBag) => deed.Count,
        _ => 0,
    };

    /// <summary>Each group of points says how many deeds of a kind earn how many; what is over counts for the next.</summary>
    private static long Points(Progress own, CSVActivity.Item row, Deed deed)
    {
        var points = 0L;
        foreach (var way in CSVActivityJifen.Instance().m_kItems.Values.Where(way =>
            way.nGroup == row.nParam11 && way.nActionValue > 0 && Earns(way.nActionType, deed)))
        {
            var (whole, rest) = Math.DivRem(own.done.GetValueOrDefault(way.id) + deed.Count, way.nActionValue);
            own.done[way.id] = rest;
            points += whole * way.nTradeJifen;
        }

        return points;
    }

    private static bool Earns(int action, Deed deed) => (PointAction)action switch
    {
        PointAction.Come => deed.Kind == DeedKind.Came,
        PointAction.Win => deed.Kind == DeedKind.Won,
        PointAction.Draw => deed.Kind == DeedKind.Drew,
        PointAction.Train => deed is { Kind: DeedKind.Raised, What: (int)ERewardType.RT_Card },
        PointAction.Spend => deed is { Kind: DeedKind.Paid, What: (int)ERewardType.RT_Money },
        PointAction.WinInArena => deed is { Kind: DeedKind.Won, What: (int)EBattleType.EBT_Arena_PVP },
        _ => false,
    };

    private static void Claim(Turn turn, GameEvent request)
    {
        var (row, step) = (Activities.Asked(turn, request), request.Number(2));
        Refusal.Unless(request.Number(1) == Claimed && step >= 0 && step < Accumulation.StepCount(row.id), Refusal.Malformed);
        var own = Activities.Part<Progress>(turn, row);
        var amount = Amount(turn.Player, row, own);
        var state = Accumulation.State(row, step, amount, own.taken, own.takenSteps);
        Refusal.Unless(state != EActivityrRewardState.EABT_Finish, Refusal.AlreadyDone);
        Refusal.Unless(state == EActivityrRewardState.EABT_Enable, Refusal.NotEarned);

        var times = 1;
        if (row.nParam1 is Accumulation.Repeated or Accumulation.Once)
        {
            var due = Accumulation.RewardsDue(row, amount, own.taken);
            times = (int)Math.Clamp(request.uintparam?.FirstOrDefault() ?? 1, 1, (uint)due);
            own.taken += times;
        }
        else
        {
            own.takenSteps |= 1 << step;
        }

        int[] picks = [.. (request.intparam ?? []).Skip(FirstPick)];
        List<Reward> rewards =
            [.. Rewards.Read(Chosen(row.id, step, picks)).Select(reward => reward with { Count = reward.Count * times })];
        Rewards.RequireRoom(turn, rewards);
        Rewards.Grant(turn, rewards, ERewardSourceType.RST_ACTIVITYTEST);
        turn.Event(EGameEvent.GE_Activity, row.id, Claimed, step, picks.FirstOrDefault());
    }

    private static string[] Chosen(int activity, int step, int[] picks)
    {
        var goods = Accumulation.Goods(activity, step);
        if (!Accumulation.IsChoice(activity, step))
        {
            return goods;
        }

        Refusal.Unless(picks.Length == Math.Max(1, Accumulation.ToChoose(activity, step)), NotAllChosen);
        Refusal.Unless(
            picks.Distinct().Count() == picks.Length && Array.TrueForAll(picks, pick => pick >= 0 && pick < goods.Length),
            Refusal.Malformed);
        return [.. picks.Select(pick => goods[pick])];
    }

    /// <summary>
    /// Mails what was earned and not taken; where there was a choice, a general whom the player never had, or else the first.
    /// </summary>
    private static void MailTheRest(Turn turn, CSVActivity.Item row)
    {
        var own = Activities.Look<Progress>(turn, row);
        var amount = Amount(turn.Player, row, own);
        var rest = new List<Reward>();
        for (var step = 0; step < Accumulation.StepCount(row.id); step++)
        {
            if (Accumulation.State(row, step, amount, own.taken, own.takenSteps) != EActivityrRewardState.EABT_Enable)
            {
                continue;
            }

            var goods = Accumulation.Goods(row.id, step);
            var times = Math.Max(1, Accumulation.RewardsDue(row, amount, own.taken));
            var given = Accumulation.IsChoice(row.id, step)
                ? goods.OrderBy(HasAlready).Take(Math.Max(1, Accumulation.ToChoose(row.id, step)))
                : goods;
            rest.AddRange(Rewards.Read([.. given]).Select(reward => reward with { Count = reward.Count * times }));
        }

        if (row.nParam2 == (int)CONCERNTYPE.CONCERN_TYPE_JIFEN)
        {
            Assets.Add(turn.Player, ERewardType.RT_JiFen, -Assets.Held(turn.Player, ERewardType.RT_JiFen, row.nParam11),
                row.nParam11);
        }

        // Whoever left before he had a character has earned nothing by looking in.
        if (rest.Count > 0 && row.nAutoMailID != 0 && turn.Player.HasCharacter)
        {
            Mails.Send(turn, row.nAutoMailID, Rewards.Summed(rest), row.strDefaultTitle);
        }

        bool HasAlready(string thing) => Reward.TryParse(thing, out var reward) && reward.Kind == ERewardType.RT_Card
            && Cards.HasCollected(turn.Player, reward.Parameter);
    }

    /// <summary>What CSVActivityJifen pays points for.</summary>
    private enum PointAction
    {
        Come = 1,
        Win = 2,
        Draw = 3,
        Train = 4,
        Spend = 5,
        WinInArena = 6,
    }

    private sealed class Progress
    {
        public int amount;

        /// <summary>Of the rewards of a repeated or single kind.</summary>
        public int taken;

        /// <summary>A bit for each step.</summary>
        public int takenSteps;

        /// <summary>Deeds that have not earned points yet, by the rows of CSVActivityJifen.</summary>
        public Dictionary<int, long> done = [];
    }
}
