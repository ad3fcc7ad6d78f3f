using Shared;
using static Shared.EGlobalArenaOp;

namespace Server;

/// <summary>
/// Bets and cheers on the grand arena's matches. A bet has a price, and the fewer players made it, the more it pays.
/// </summary>
internal static class GlobalArenaBets
{
    private static readonly Attempts _bets = new("global.bets", "global.bets.bought", static () => Settings.nDefaultBetCount);
    private static readonly Attempts _cheers =
        new("global.cheers", "global.cheers.bought", static () => Settings.nDefaultCheerCount);

    private static GlobalArenaSeason Season => GlobalArenaSeason.Instance;

    private static CSVGlobalArenaConf.Item Settings => GlobalArenaSeason.Settings;

    public static void Register(Routes routes)
    {
        routes.Sells(_bets, _cheers);
        On(EGA_BUY_BET, static (turn, request) => Buy(turn, request.Number(0), _bets, Settings.nBuyBetLimit));
        On(EGA_BUY_CHEER, static (turn, request) => Buy(turn, request.Number(0), _cheers, Settings.nBuyCheerLimit));
        On(EGA_BET_MATCH, static (turn, request) => Put(turn, request, isCheer: false));
        On(EGA_CHEER_PLAYER, static (turn, request) => Put(turn, request, isCheer: true));
        On(EGA_GET_BET_INFO, static (turn, _) => SendList(turn, EGA_GET_BET_INFO));
        On(EGA_GET_BET_REWARD, static (turn, request) => Take(turn, request, isCheer: false));
        On(EGA_GET_CHEER_REWARD, static (turn, request) => Take(turn, request, isCheer: true));

        void On(EGlobalArenaOp operation, Action<Turn, velmorprotocol.GameEvent> run) => GlobalArena.On(routes, operation, run);
    }

    /// <summary>What is left of today's bets and cheers, each with how many were bought.</summary>
    public static void SendCounts(Turn turn) => GlobalArena.Send(turn, EGA_BET_CHEER_INFO,
    [
        _bets.Left(turn), _bets.Bought(turn), _cheers.Left(turn), _cheers.Bought(turn),
    ]);

    /// <summary>Mails what a player has won in a cycle and not taken.</summary>
    public static void PayRest(Turn turn, Cycle<GlobalArenaState> cycle)
    {
        var won = cycle.state.stakes.FindAll(stake =>
            stake.player == turn.Player.Id && StandingOf(cycle.state, stake) == EGlobalArenaStake.Won);
        foreach (var stakes in won.GroupBy(static stake => stake.isCheer))
        {
            var rewards = Rewards.Summed(stakes.SelectMany(stake => RewardsOf(turn, cycle, stake)));
            Mails.Send(turn, stakes.Key ? Settings.nCheerMailID : Settings.nNotifyMailID, rewards);
        }

        won.ForEach(static stake => stake.isTaken = true);
    }

    private static void Buy(Turn turn, int times, Attempts attempts, int limit)
    {
        Limits.Require(turn, ELimitIndex.LI_SingleArena);
        Refusal.Unless(times > 0 && times <= limit, Refusal.Malformed);
        attempts.Buy(turn, times, limit);
        Assets.Pay(turn, ERewardType.RT_Money, (long)times * Settings.nDiamondPerCheerCount);
        Assets.Send(turn);
        SendCounts(turn);
    }

    private static void Put(Turn turn, velmorprotocol.GameEvent request, bool isCheer)
    {
        Limits.Require(turn, ELimitIndex.LI_SingleArena);
        var (cycle, division, side) = (Season.Act(turn), request.Number(0), request.Number(2));
        var at = new MatchPlace(division, Season.Stage(turn, division) ?? throw new Refusal("GlobalArena_Begun"),
            request.Number(1));
        var match = cycle.state.Find(at);
        Refusal.Unless(side is 0 or 1, Refusal.Malformed);
        Refusal.Unless(Season.AreBetsOpen(turn), "GlobalArena_Begun");
        Refusal.Unless(!match.sides.Contains(cycle.state.DivisionAt(division).players.IndexOf(turn.Player.Id)),
            "GlobalArena_OwnMatch");
        var stakes = cycle.state.stakes;
        var stake = stakes.Find(stake => stake.player == turn.Player.Id && stake.isCheer == isCheer && stake.At() == at);
        if (stake is null)
        {
            stake = new GlobalArenaState.Stake { player = turn.Player.Id, division = division, side = side, isCheer = isCheer };
            (stake.stage, stake.match) = (at.Stage, at.Match);
            stakes.Add(stake);
        }

        Refusal.Unless(stake.side == side, "GlobalArena_OtherSide");
        if (isCheer)
        {
            _cheers.Use(turn, 1, "GlobalArena_NoCheers");
        }
        else
        {
            Refusal.Unless(stake.amount < Settings.nLimitBetTimes, "GlobalArena_MostBets");
            _bets.Use(turn, 1, "GlobalArena_NoBets");
            Assets.Pay(turn, (ERewardType)Settings.arrResourcePerBet[0], Settings.arrResourcePerBet[2],
                Settings.arrResourcePerBet[1]);
            Assets.Send(turn);
        }

        stake.amount++;
        SendCounts(turn);
        SendList(turn, EGA_GET_BET_INFO);
        GlobalArenaHall.SendDetail(turn, cycle, at);
    }

    private static void Take(Turn turn, velmorprotocol.GameEvent request, bool isCheer)
    {
        var (cycle, at) = (Season.Act(turn), new MatchPlace(request.Number(0), request.Number(1), request.Number(2)));
        var stake = cycle.state.stakes.Find(stake =>
            stake.player == turn.Player.Id && stake.isCheer == isCheer && stake.At() == at) ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(!stake.isTaken, Refusal.AlreadyDone);
        Refusal.Unless(StandingOf(cycle.state, stake) == EGlobalArenaStake.Won, Refusal.NotEarned);
        var rewards = RewardsOf(turn, cycle, stake);
        Rewards.RequireRoom(turn, rewards);
        stake.isTaken = true;
        Rewards.Grant(turn, rewards, ERewardSourceType.RST_Arena);
        SendList(turn, EGA_GET_BET_REWARD);
    }

    /// <summary>Six numbers for each stake, oldest first; the amount of a cheer is negative.</summary>
    private static void SendList(Turn turn, EGlobalArenaOp operation)
    {
        var state = Season.Advance(turn).state;
        GlobalArena.Send(turn, operation,
            [.. state.stakes.Where(stake => stake.player == turn.Player.Id).SelectMany(stake => new[]
            {
                stake.division, stake.stage, stake.match, stake.side, stake.isCheer ? -stake.amount : stake.amount,
                (int)StandingOf(state, stake),
            })]);
    }

    private static EGlobalArenaStake StandingOf(GlobalArenaState state, GlobalArenaState.Stake stake) =>
        stake.isTaken ? EGlobalArenaStake.Taken : state.Find(stake.At()).Winner() switch
        {
            null => EGlobalArenaStake.Open,
            var winner => winner == stake.side ? EGlobalArenaStake.Won : EGlobalArenaStake.Lost,
        };

    private static List<Reward> RewardsOf(Turn turn, Cycle<GlobalArenaState> cycle, GlobalArenaState.Stake stake)
    {
        if (stake.isCheer)
        {
            return [.. Mails.Attachments(Settings.nCheerMailID)
                .Select(reward => reward with { Count = reward.Count * stake.amount })];
        }

        var crowd = GlobalArenaHall.Crowd(turn, cycle, stake.At(), areCheers: false);
        var share = crowd[stake.side] / (float)Math.Max(1, crowd.Sum());
        var multiple =
            Settings.nUnexpectedRewardMultiple[Math.Max(0, Array.FindIndex(Settings.fUnexpectedRatio, ratio => share <= ratio))];
        var won = Settings.nBetReward[GlobalArenaSeason.PhaseOf(stake.division, stake.stage) - 1] * multiple * stake.amount;
        return [new Reward((ERewardType)Settings.arrResourcePerBet[0], Settings.arrResourcePerBet[1], won)];
    }
}
