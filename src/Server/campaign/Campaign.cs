using Shared;
using velmorprotocol;

namespace Server;

/// <summary>How far a player has come on the campaign map and in its side ways.</summary>
internal static class Campaign
{
    private const int Challenges = 10;
    private const int ChallengesADay = 3;
    private const int SweepsADay = 10;
    private const int AllStars = 3;

    // The kind of chest that stands on a chapter's map.
    private const int ChapterChest = 1;
    private const int RewardSource = 5;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_TUITU_REWARD_REQUEST, OpenChest);
        routes.AtLogin(LoginStep.Progress, SendAll);
        routes.EachDay(SendDaily);
        routes.Command("level WON", (turn, words) =>
        {
            WinFirst(turn.Player, words.Number(0), _ => AllStars);
            Story.CatchUp(turn.Player);
            SendAll(turn);
            Story.SendAll(turn);
            Limits.OpenDue(turn);
        });
    }

    // The lists must be as long as the levels: later events only change what is there.
    public static SCDataLevels Of(Player player) => player.Part(() => new SCDataLevels
    {
        prototype = (int)ProtocolType.SC_DATALEVELS,
        normalopen = [1, .. new int[Length(EGuanQiaType.GQ_Normal)]],
        normalstars = [.. new int[Length(EGuanQiaType.GQ_Normal)]],
        hellstars = [.. new int[Length(EGuanQiaType.GQ_Hell)]],
        holidaystars = [.. new int[Length(EGuanQiaType.CQ_Holiday)]],
        banditstars = [.. new int[Length(EGuanQiaType.GQ_Bandit)]],
    });

    public static bool IsOpen(Player player, int level) => level == 0 || (Of(player).normalopen is { } open && level < open.Count && open[level] != 0);

    /// <summary>Counts the first so many levels as won, without a word.</summary>
    public static void WinFirst(Player player, int count, Func<int, int> stars)
    {
        var levels = Of(player);
        for (var level = 0; level < Math.Min(count, levels.normalstars!.Count); level++)
        {
            levels.normalstars[level] = Math.Max(levels.normalstars[level], stars(level));
            levels.normalopen![level + 1] = 1;
        }
    }

    public static void SendAll(Turn turn)
    {
        var player = turn.Player;
        turn.Send(ProtocolType.SC_DATALEVELS, Of(player));
        turn.Send(ProtocolType.SC_MASTER_LEVEL_INFO, player.Part<MasterLevelInfo>());
        turn.Send(ProtocolType.SC_TUITU_REWARD_ASSET, Chests(player));
        SendDaily(turn);
    }

    public static ChallengeDataAsset Ladders(Player player) => player.Part(() => new ChallengeDataAsset
    {
        iChallengeCount = ChallengesADay,
        ChallengeLevels = Ladder(1),
        ChallengeItems = Ladder(0),
        ChallengeMaxLevelRecords = Ladder(0),
    });

    /// <summary>What is counted by the day.</summary>
    public static void SendDaily(Turn turn)
    {
        turn.Send(ProtocolType.SC_CHALLENGE_ASSET, Ladders(turn.Player));
        turn.Event(EGameEvent.GE_RepeatBattle, SweepsADay, 0);
    }

    private static SCTuituRewardAsset Chests(Player player) => player.Part(() => new SCTuituRewardAsset { prototype = (int)ProtocolType.SC_TUITU_REWARD_ASSET, status = [] });

    // A chest opens when its chapter has brought enough stars.
    private static void OpenChest(Turn turn, GameEvent request)
    {
        var opened = Chests(turn.Player).status!;
        if (CSVPhaseReward.Instance().GetItem(request.Number(0)) is not { nType: ChapterChest } chest)
        {
            throw new Refusal(Refusal.Malformed);
        }

        Refusal.Unless(!opened.Contains(chest.nIndex), Refusal.AlreadyDone);
        Refusal.Unless(Stars(turn.Player, chest.nRelatingValue) >= chest.nLimit, Refusal.NotEarned);
        opened.Add(chest.nIndex);
        Rewards.Grant(turn, Rewards.Read(chest.sReward1, chest.sReward2, chest.sReward3, chest.sReward4), RewardSource);
        turn.Send(ProtocolType.SC_TUITU_REWARD_ASSET, Chests(turn.Player));
        turn.Event(EGameEvent.GE_TuituReward, chest.id);
    }

    private static int Stars(Player player, int map)
    {
        var levels = Of(player);
        return CSVLevel.Instance().m_kItems.Values.Where(level => level.nMap == map).Sum(level => (EGuanQiaType)level.nType switch
        {
            EGuanQiaType.GQ_Normal => levels.normalstars![level.nSectionID],
            EGuanQiaType.GQ_Hell => levels.hellstars![level.nSectionID],
            _ => 0,
        });
    }

    /// <summary>The highest place that a type of level takes, plus one.</summary>
    private static int Length(EGuanQiaType type) => CSVLevel.Instance().m_kItems.Values.Where(level => level.nType == (int)type).Select(level => level.nSectionID + 1).DefaultIfEmpty(1).Max();

    private static List<ChallengeDataNode> Ladder(int value) => [.. Enumerable.Range(0, Challenges).Select(index => new ChallengeDataNode { iIndex = index, iValue = value })];
}
