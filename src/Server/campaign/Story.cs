using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The save-points of the story and of the lines beside it, and the guides that a player has seen.</summary>
internal static class Story
{
    private const int MainLine = 1;
    private const int Guides = 32;
    private const int FirstGeneralWindow = 7;

    public static void Register(Routes routes)
    {
        routes.On<CSTaskFinished>(
            ProtocolType.CS_TASK_FINISHED, Finish, static turn => turn.Send(ProtocolType.SC_DATA_MYTASKS, Of(turn.Player)));
        routes.On<CSFinishGuide>(ProtocolType.CS_FINISH_GUIDE, FinishGuide, SendGuides);
        routes.AtLogin(LoginStep.Progress, turn =>
        {
            CatchUp(turn.Player);
            SendGuides(turn);
            turn.Send(ProtocolType.SC_DATA_MYTASKS,
                new SCDataMyTasks { prototype = (int)ProtocolType.SC_DATA_MYTASKS, finishedtaskid = Heard(turn.Player) });
            SendExtraLines(turn);
        });
        routes.Command("story STEP", (turn, words) =>
        {
            Of(turn.Player).finishedtaskid = words.Number(0, Steps(MainLine).Max(static step => step.id));
            SendAll(turn);
            Limits.OpenDue(turn);
        });
    }

    public static SCDataMyTasks Of(Player player) =>
        player.Part(() => new SCDataMyTasks { prototype = (int)ProtocolType.SC_DATA_MYTASKS });

    public static SCDataGuide GuidesOf(Player player) =>
        player.Part(() => new SCDataGuide { prototype = (int)ProtocolType.SC_DATA_GUIDE });

    public static bool HasSeen(Player player, GUIDE_TYPE guide) =>
        (player.Look<SCDataGuide>().nGuideData & (1 << (int)guide)) != 0;

    public static int Finished(Player player) => player.Look<SCDataMyTasks>().finishedtaskid;

    /// <summary>
    /// Brings the story in line with the levels without telling the player: past the talks of those that are won, and back to the
    /// first that isn't.
    /// </summary>
    public static void CatchUp(Player player)
    {
        var ahead = Victories().FirstOrDefault(row => !IsWon(player, row))?.id ?? int.MaxValue;
        var reached = Finished(player) < ahead
            ? Finished(player)
            : Steps(MainLine).Last(row => row.nSaveAnchor == 1 && row.id < ahead).id;
        Of(player).finishedtaskid = Victories().Where(row => IsWon(player, row))
            .Concat(Characters.HasFirstCard(player) ? BeforeFirstGeneral() : []).Select(row => row.id).Append(reached).Max();
    }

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
        SendExtraLines(turn);
    }

    private static IEnumerable<CSVStory.Item> Steps(int line) =>
        CSVStory.Instance().m_kItems.Values.Where(row => row.nType == line);

    private static IEnumerable<CSVStory.Item> Victories(int line = MainLine) =>
        Steps(line).Where(row =>
            row is { nSaveAnchor: 1, nTrigerType: (int)StoryTrigger.Victory or (int)StoryTrigger.OtherVictory });

    /// <summary>The step isn't the talk after a victory, or the victory was won.</summary>
    private static bool IsWon(Player player, CSVStory.Item step) =>
        (StoryTrigger)step.nTrigerType is not (StoryTrigger.Victory or StoryTrigger.OtherVictory)
        || (CSVLevel.Instance().GetItem(step.nLocation) is { } level
            && Campaign.IsOpen(player, level.nSectionID + 1, (EGuanQiaType)level.nType));

    private static IEnumerable<CSVStory.Item> BeforeFirstGeneral() =>
        Steps(MainLine).TakeWhile(row => !OffersFirstGeneral(row)).Where(row => row.nSaveAnchor == 1);

    private static bool OffersFirstGeneral(CSVStory.Item step) =>
        step is { nRewardType: (int)ERewardType.RT_OpenUI, nRewardValue: FirstGeneralWindow };

    /// <summary>
    /// The step after which the story goes on when the player comes back. If he left during a battle, he has heard what was said
    /// before it, and its closing talk is still to come; and he doesn't choose his first general twice.
    /// </summary>
    private static int Heard(Player player)
    {
        var (finished, ahead) = (Finished(player), UntilSaved(Finished(player)));
        var fought = Fights.Pending(player) is { type: (int)EBattleType.EBT_PVE, iparam: [var level, ..] } ? level : -1;
        var known = ahead is [.., { nTrigerType: (int)StoryTrigger.Victory or (int)StoryTrigger.OtherVictory } closing]
            && closing.nLocation == fought
            ? ahead.TakeWhile(step => step.nTrigerType != closing.nTrigerType)
            : ahead.Where(step => OffersFirstGeneral(step) && Characters.HasFirstCard(player));
        return known.Select(static step => step.id).LastOrDefault(finished);
    }

    /// <summary>The steps up to the next save-point.</summary>
    private static List<CSVStory.Item> UntilSaved(int finished, int line = MainLine)
    {
        var ahead = Steps(line).Where(row => row.id > finished).ToList();
        return ahead[..(ahead.FindIndex(static row => row.nSaveAnchor == 1) + 1)];
    }

    /// <summary>
    /// A line beside the story is always past the battles that are won: their talks never come again by themselves.
    /// </summary>
    private static int FinishedOf(Player player, int line) => Victories(line).Where(row => IsWon(player, row))
        .Select(row => row.id).Append(player.Look<ExtraLines>().finished.GetValueOrDefault(line)).Max();

    private static void SendExtraLines(Turn turn)
    {
        foreach (var line in CSVStory.Instance().m_kItems.Values.Select(static row => row.nType).Distinct()
            .Where(static line => line != MainLine))
        {
            SendExtraLine(turn, line);
        }
    }

    private static void SendExtraLine(Turn turn, int line)
    {
        var finished = FinishedOf(turn.Player, line);
        turn.Send(
            ProtocolType.SC_DATA_HOLIDAY_TASKS,
            new SCDataMyTasks
            {
                prototype = (int)ProtocolType.SC_DATA_HOLIDAY_TASKS,
                finishedtaskid = finished,
                taskType = line,
            });
    }

    private static void SendGuides(Turn turn) => turn.Send(ProtocolType.SC_DATA_GUIDE, GuidesOf(turn.Player));

    private static void Finish(Turn turn, CSTaskFinished request)
    {
        if (CSVStory.Instance().GetItem(request.storyid) is { } step)
        {
            Refusal.Unless(IsWon(turn.Player, step), "Refused_StoryOrder");
            if (step.nType != MainLine)
            {
                FinishExtra(turn, step.nType, step.id);
                return;
            }
        }

        var story = Of(turn.Player);

        // The client repeats itself after some seconds: the same save-point again is only answered again.
        if (request.storyid != story.finishedtaskid)
        {
            Refusal.Unless(request.storyid == UntilSaved(story.finishedtaskid).LastOrDefault()?.id, "Refused_StoryOrder");
            story.finishedtaskid = request.storyid;
            CatchUp(turn.Player);
            Limits.OpenDue(turn);
        }
    }

    private static void FinishExtra(Turn turn, int line, int step)
    {
        var finished = FinishedOf(turn.Player, line);
        if (step != finished)
        {
            Refusal.Unless(step == UntilSaved(finished, line).LastOrDefault()?.id, "Refused_StoryOrder");
            turn.Player.Part<ExtraLines>().finished[line] = step;
        }

        SendExtraLine(turn, line);
    }

    private static void FinishGuide(Turn turn, CSFinishGuide request)
    {
        if (request.eGuideType is < 0 or >= Guides)
        {
            throw new Refusal(Refusal.Malformed);
        }

        GuidesOf(turn.Player).nGuideData |= 1 << request.eGuideType;
    }

    private sealed class ExtraLines
    {
        /// <summary>The last save-point of each line that the player reached.</summary>
        public Dictionary<int, int> finished = [];
    }
}
