using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Bets on the finals: one a round, at the price and for the gain of its row in CSVCupTeamBet.</summary>
internal static class CupBets
{
    // The letter for winnings that nobody came for.
    private const int Letter = 150;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CUP_TEAM_GUESS, Put);
        routes.On<GameEvent>(ProtocolType.CS_CUP_TEAM_GET_REWARD, Take);
    }

    /// <summary>Null while the stake's round is open.</summary>
    public static bool? HasWon(CupFinals finals, CupFinals.Stake stake) =>
        finals.PairOf(stake.round, stake.team) is { winner: not 0 } pair ? pair.Winner == stake.team : null;

    /// <summary>How many back a team in a round. Most are bots: they come while bets are taken, and like the stronger.</summary>
    public static int Backers(Turn turn, CupFinals finals, int round, int team)
    {
        if (finals.PairOf(round, team) is not { } pair)
        {
            return 0;
        }

        var (period, now) = (Cup.Instance.CalendarOf(turn.World).At(turn.Now), Cup.FinalsNow(turn));
        var come = now.Round != round || now.Stage is FinalsStage.Challenges or FinalsStage.Over ? 1
            : now.Stage == FinalsStage.Bets ? (turn.Now - period.Start) / (double)(period.End - period.Start)
            : 0;
        var crowd = new Random((finals.teams[pair.first].members.Sum() * CupRules.Rounds) + round).Next(Range[0], Range[1] + 1);
        var (power, other) =
            (FinalsPlay.PowerOf(turn.World, finals.teams[team]), FinalsPlay.PowerOf(turn.World, finals.teams[pair.Other(team)]));
        return (int)(come * crowd * power / Math.Max(1.0, power + other))
            + finals.stakes.Count(stake => stake.round == round && stake.team == team);
    }

    /// <summary>Mails what a player has won in a cup and not taken.</summary>
    public static void PayRest(Turn turn, CupFinals finals)
    {
        var won = finals.stakes.FindAll(stake =>
            stake.player == turn.Player.Id && !stake.isTaken && HasWon(finals, stake) == true);
        if (won.Count > 0)
        {
            won.ForEach(static stake => stake.isTaken = true);
            Mails.Send(turn, Letter, won.SelectMany(static stake => Gains(stake.round)));
        }
    }

    public static CSVCupTeamBet.Item RowOf(int round) =>
        CSVCupTeamBet.Instance().GetItem(round + 1) ?? throw new Refusal(Refusal.Malformed);

    private static int[] Range => FinalsPlay.Settings.arrRandomRange;

    private static List<Reward> Gains(int round) => RowOf(round) is var row
        ? Rewards.Read(row.strBetReward1, row.strBetReward2, row.strBetReward3, row.strBetReward4, row.strBetReward5,
            row.strBetReward6, row.strBetReward7)
        : [];

    private static void Put(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Arena);
        var (finals, now, team, round) =
            (Cup.Instance.Act(turn).state.finals, Cup.FinalsNow(turn), request.Number(0), request.Number(1));
        Refusal.Unless(now == (round, FinalsStage.Bets), "Cup_BetsClosed");
        Refusal.Unless(finals.PairOf(round, team) is not null, Refusal.Malformed);
        Refusal.Unless(!finals.stakes.Exists(stake => stake.player == turn.Player.Id && stake.round == round), "Cup_BetAlready");
        foreach (var price in Rewards.Read(RowOf(round).strBetValue))
        {
            Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
        }

        Assets.Send(turn);
        finals.stakes.Add(new CupFinals.Stake { player = turn.Player.Id, round = round, team = team });
        turn.Event(EGameEvent.GE_Cupteam_Bet_OK, team, round);
    }

    private static void Take(Turn turn, GameEvent request)
    {
        var finals = Cup.Instance.Advance(turn).state.finals;
        var stake = finals.stakes.Find(stake => stake.player == turn.Player.Id && stake.round == request.Number(0))
            ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(!stake.isTaken, Refusal.AlreadyDone);
        Refusal.Unless(HasWon(finals, stake) == true, Refusal.NotEarned);
        var gains = Gains(stake.round);
        Rewards.RequireRoom(turn, gains);
        stake.isTaken = true;
        Rewards.Grant(turn, gains, ERewardSourceType.RST_TeamCup);
        turn.Event(EGameEvent.GE_Cupteam_GetReward_OK, stake.round);
    }
}
