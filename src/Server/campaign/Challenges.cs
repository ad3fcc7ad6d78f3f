using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The ten ladders. Each starts again from the bottom every day; levels that were once cleared can be swept.</summary>
internal static class Challenges
{

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_Challenge_Index,
            (turn, request) => turn.Player.Part<ChosenLadder>().index = Ladder(request.Number(0)).id);
        routes.On<CSBattle>(ProtocolType.CS_BATTLE, EBattleType.EBT_Challenge, Begin);
        routes.On<GameEvent>(ProtocolType.CS_Challenge_RepeatLevel, Sweep);
        routes.Settles(EBattleType.EBT_Challenge, Settle);
        routes.AtLogin(LoginStep.Progress, Send);
        routes.Gives(ERewardType.RT_ChallengeCount, (turn, reward) =>
        {
            Of(turn.Player).iChallengeCount += reward.Count;
            Send(turn);
        });
        routes.EachDay(turn =>
        {
            var ladders = Of(turn.Player);
            (ladders.iChallengeCount, ladders.ChallengeLevels) =
                (Math.Max(ladders.iChallengeCount, ChallengeLadder.FightsADay), ForEachLadder(1));
            Send(turn);
        });
    }

    public static ChallengeDataAsset Of(Player player) => player.Part(() => new ChallengeDataAsset
    {
        iChallengeCount = ChallengeLadder.FightsADay,
        ChallengeLevels = ForEachLadder(1),
        ChallengeItems = ForEachLadder(0),
        ChallengeMaxLevelRecords = ForEachLadder(0),
    });

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_CHALLENGE_ASSET, Of(turn.Player));

    private static List<ChallengeDataNode> ForEachLadder(int value) =>
        [.. Enumerable.Range(0, ChallengeLadder.Count).Select(index => new ChallengeDataNode { iIndex = index, iValue = value })];

    private static CSVChallenge.Item Ladder(int index) =>
        CSVChallenge.Instance().GetItem(index) ?? throw new Refusal(Refusal.Malformed);

    /// <summary>Takes the price of the level that is next on a ladder.</summary>
    private static CSVLevel.Item Enter(Turn turn, CSVChallenge.Item ladder)
    {
        Limits.Require(turn, ELimitIndex.LI_BossBattle);
        var ladders = Of(turn.Player);
        var rung = ladders.ChallengeLevels![ladder.id].iValue;
        Refusal.Unless(ChallengeLadder.IsRung(rung), "UI_Challenge_YouFinished");
        Refusal.Unless(ladders.iChallengeCount > 0, "ChallengeCountOut");
        ladders.iChallengeCount--;
        var level = CSVLevel.Instance().GetItem(ladder.Levels()[rung - 1])!;
        LevelFights.Pay(turn, level, 1);
        Send(turn);
        return level;
    }

    private static void Begin(Turn turn, CSBattle request)
    {
        var level = Enter(turn, Ladder(turn.Player.Look<ChosenLadder>().index));
        Refusal.Unless(level.id == request.battleValue, Refusal.OpponentChanged);
        Fights.Begin(turn, LevelFights.Set(turn, EBattleType.EBT_Challenge, level), level.id);
    }

    private static void Settle(Turn turn, Fight fight)
    {
        if (CSVChallenge.Instance().m_kItems.Values.FirstOrDefault(row => row.Levels().Contains(fight.Notes[0]))
            is not { } ladder)
        {
            return;
        }

        var level = CSVLevel.Instance().GetItem(fight.Notes[0])!;
        Draws.Owe(turn, level.nCardLotteryType);
        if (fight.Won)
        {
            Spoils.OfBattle(turn, Climb(turn, ladder, level));
        }

        turn.Event(EGameEvent.GE_Challenge, 0);
    }

    private static void Sweep(Turn turn, GameEvent request)
    {
        var (ladder, ladders) = (Ladder(request.Number(0)), Of(turn.Player));
        var level = Enter(turn, ladder);
        Refusal.Unless(ladders.ChallengeMaxLevelRecords![ladder.id].iValue >= ladders.ChallengeLevels![ladder.id].iValue,
            "UI_Challenge_CannotRepeat");
        Sweeps.Use(turn, 1);
        var spoils = Climb(turn, ladder, level);
        Rewards.Give(turn, spoils);
        Sweeps.Count(turn, EBattleType.EBT_Challenge, 1);
        var result = new RepeatChallengeResult
        {
            iCardID = Draws.Unwatched(turn, level.nCardLotteryType),
            bGetItem = spoils.Exists(reward => reward.Kind == ERewardType.RT_ChallengeItems),
            iLevelId = level.id,
            iIndex = ladder.id,
        };
        turn.Send(ProtocolType.SC_Challenge_RepeatResult, new RepeatChallengeResultList { kResult = [result] });
    }

    /// <summary>Moves up the ladder, and says what the level gives.</summary>
    private static List<Reward> Climb(Turn turn, CSVChallenge.Item ladder, CSVLevel.Item level)
    {
        var (ladders, rung) = (Of(turn.Player), Array.IndexOf(ladder.Levels(), level.id) + 1);
        var (next, best) = (ladders.ChallengeLevels![ladder.id], ladders.ChallengeMaxLevelRecords![ladder.id]);
        if (rung > best.iValue
            && CSVLevelBossBattle.Instance().m_kItems.Values.FirstOrDefault(row => row.nSubLevel5 == level.id) is { } boss)
        {
            News.Tell(turn, EBroadcastType.EB_Challenge, boss.id);
        }

        // A battle that ends after midnight doesn't lift the new day's ladder.
        next.iValue += next.iValue == rung ? 1 : 0;
        best.iValue = Math.Max(best.iValue, rung);
        Send(turn);

        var spoils = Spoils.Extra(level);
        if (turn.Random.NextDouble() < level.fItemPro)
        {
            spoils.Add(new Reward(ERewardType.RT_ChallengeItems, ladder.id, level.nItemNum));
        }

        return spoils;
    }

    private sealed class ChosenLadder
    {
        public int index;
    }
}
