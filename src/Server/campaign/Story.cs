using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The story's save-points and the guides that a player has seen.</summary>
internal static class Story
{
    // Ids from here on belong to extra lines beside the main story.
    private const int FirstExtraId = 10000;

    private const int Guides = 32;
    private const int FirstGeneralWindow = 7;

    public static void Register(Routes routes)
    {
        routes.On<CSTaskFinished>(ProtocolType.CS_TASK_FINISHED, Finish);
        routes.On<CSFinishGuide>(ProtocolType.CS_FINISH_GUIDE, FinishGuide, SendGuides);
        routes.AtLogin(LoginStep.Progress, turn =>
        {
            CatchUp(turn.Player);
            SendGuides(turn);
            turn.Send(ProtocolType.SC_DATA_MYTASKS, new SCDataMyTasks { prototype = (int)ProtocolType.SC_DATA_MYTASKS, finishedtaskid = Heard(turn.Player) });
        });
        routes.Command("story STEP", (turn, words) =>
        {
            Of(turn.Player).finishedtaskid = words.Number(0, CSVStory.Instance().m_kItems.Keys.Max());
            SendAll(turn);
            Limits.OpenDue(turn);
        });
    }

    public static SCDataMyTasks Of(Player player) => player.Part(() => new SCDataMyTasks { prototype = (int)ProtocolType.SC_DATA_MYTASKS });

    public static SCDataGuide GuidesOf(Player player) => player.Part(() => new SCDataGuide { prototype = (int)ProtocolType.SC_DATA_GUIDE });

    public static int Finished(Player player) => player.Look<SCDataMyTasks>().finishedtaskid;

    /// <summary>Moves the story past the talks of the levels that are won, without a word.</summary>
    public static void CatchUp(Player player) => Of(player).finishedtaskid = Victories()
        .Where(row => Campaign.IsOpen(player, row.nLocation + 1)).Concat(Characters.HasFirstCard(player) ? BeforeFirstGeneral() : [])
        .Select(row => row.id).Append(Finished(player)).Max();

    /// <summary>A player who wins on without the story must not be called back to old levels.</summary>
    public static void KeepUp(Turn turn, int levelWon)
    {
        if (Victories().FirstOrDefault(row => row.id > Finished(turn.Player))?.nLocation < levelWon)
        {
            CatchUp(turn.Player);
            turn.Send(ProtocolType.SC_DATA_MYTASKS, Of(turn.Player));
        }
    }

    public static void SendAll(Turn turn)
    {
        SendGuides(turn);
        turn.Send(ProtocolType.SC_DATA_MYTASKS, Of(turn.Player));
    }

    private static IEnumerable<CSVStory.Item> Victories() => CSVStory.Instance().m_kItems.Values.Where(row =>
        row is { nSaveAnchor: 1, nTrigerType: (int)StoryTrigger.Victory or (int)StoryTrigger.OtherVictory, id: < FirstExtraId });

    private static IEnumerable<CSVStory.Item> BeforeFirstGeneral() =>
        CSVStory.Instance().m_kItems.Values.TakeWhile(row => !OffersFirstGeneral(row)).Where(row => row.nSaveAnchor == 1);

    private static bool OffersFirstGeneral(CSVStory.Item step) =>
        step is { nRewardType: (int)ERewardType.RT_OpenUI, nRewardValue: FirstGeneralWindow };

    /// <summary>
    /// The step after which the story goes on when the player comes back. If it is to a battle, he has heard what was said
    /// before it, and its closing talk is still to come; and he doesn't choose his first general twice.
    /// </summary>
    private static int Heard(Player player)
    {
        var (finished, ahead) = (Finished(player), UntilSaved(Finished(player)));
        var fought = Fights.Pending(player) is { type: (int)EBattleType.EBT_PVE, iparam: [var level, ..] } ? level : -1;
        var known = ahead is [.., { nTrigerType: (int)StoryTrigger.Victory or (int)StoryTrigger.OtherVictory } closing] && closing.nLocation == fought
            ? ahead.TakeWhile(step => step.nTrigerType != closing.nTrigerType)
            : ahead.Where(step => OffersFirstGeneral(step) && Characters.HasFirstCard(player));
        return known.Select(static step => step.id).LastOrDefault(finished);
    }

    /// <summary>The steps up to the next save-point.</summary>
    private static List<CSVStory.Item> UntilSaved(int finished)
    {
        var ahead = CSVStory.Instance().m_kItems.Values.Where(row => row.id > finished && row.id < FirstExtraId).ToList();
        return ahead[..(ahead.FindIndex(static row => row.nSaveAnchor == 1) + 1)];
    }

    private static void SendGuides(Turn turn) => turn.Send(ProtocolType.SC_DATA_GUIDE, GuidesOf(turn.Player));

    private static void Finish(Turn turn, CSTaskFinished request)
    {
        var story = Of(turn.Player);

        // The client repeats itself after some seconds: the same save-point again is only answered again.
        if (request.storyid != story.finishedtaskid)
        {
            Refusal.Unless(request.storyid == UntilSaved(story.finishedtaskid).LastOrDefault()?.id, "Refused_StoryOrder");
            story.finishedtaskid = request.storyid;
            CatchUp(turn.Player);
            Limits.OpenDue(turn);
        }

        turn.Send(ProtocolType.SC_DATA_MYTASKS, story);
    }

    private static void FinishGuide(Turn turn, CSFinishGuide request)
    {
        if (request.eGuideType is < 0 or >= Guides)
        {
            throw new Refusal(Refusal.Malformed);
        }

        GuidesOf(turn.Player).nGuideData |= 1 << request.eGuideType;
    }
}
