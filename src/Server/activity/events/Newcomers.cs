using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// A character's first seven days: a gift for each morning, and tasks for each day. They count from the first step, and are shown
/// when he has found his feet.
/// </summary>
internal static class Newcomers
{
    private const int Days = 7;
    private const int Unfetched = 421;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_NEW_PLAYER_ACTI_INFO, Send);
        routes.AtLogin(LoginStep.InCity, Send);
        routes.AtOpening(ELimitIndex.LI_NewPlayerActi, Send);
        routes.On<GameEvent>(ProtocolType.CS_NEW_PLAYER_ACTI_REWARD, (turn, request) =>
        {
            Refusal.Unless(IsOpen(turn), Refusal.NotOpen);
            Quests.Claim(turn, Of(turn), request.Number(0), Day(turn), ERewardSourceType.RST_NewPlayer);
        }, Send);
        routes.OnDeed((turn, deed) =>
        {
            if (deed.Kind != DeedKind.Came)
            {
                Follow(turn, deed);
            }
        });
        routes.EachDay(turn =>
        {
            if (!IsOpen(turn) && turn.Player.Look<NewcomerTasks>().progress.Count > 0)
            {
                Quests.Mail(turn, turn.Player.Part<NewcomerTasks>().progress, Unfetched);
                turn.Player.Remove<NewcomerTasks>();
            }
        });
        routes.TellsEachDay(Send);
    }

    /// <summary>Counts a deed, if there was one, and tells the game when a goal has been reached.</summary>
    public static void Follow(Turn turn, Deed? deed = null)
    {
        if (!turn.Player.HasCharacter || !IsOpen(turn))
        {
            return;
        }

        var done = Quests.Done(turn.Player.Look<NewcomerTasks>().progress);
        var tasks = Of(turn);
        if (deed is { } counted)
        {
            Quests.Count(tasks, counted, Day(turn));
        }

        if (Quests.Done(tasks) > done)
        {
            Send(turn);
        }
    }

    /// <summary>The first is the one on which the character was made.</summary>
    private static int Day(Turn turn) =>
        ServerClock.Day(turn.World) - ServerClock.Day(turn.World, Characters.Began(turn.Player)) + 1;

    private static bool IsOpen(Turn turn) => Day(turn) <= Days;

    private static List<PlayerReturnItem> Of(Turn turn)
    {
        var progress = turn.Player.Part<NewcomerTasks>().progress;
        Quests.Complete(progress, Quests.Of(EWelcomeTask.Newcomer));
        Quests.LookUp(turn.Player, progress, Day(turn));
        Quests.SetDays(progress, Math.Min(Day(turn), Daily.DaysHere(turn.Player)));
        return progress;
    }

    private static void Send(Turn turn)
    {
        var isOpen = turn.Player.HasCharacter && IsOpen(turn) && Limits.Has(turn.Player, ELimitIndex.LI_NewPlayerActi);
        turn.Send(ProtocolType.SC_NEW_PLAYER_ACTI_INFO, new NewPlayerActiMsg
        {
            progressItems = isOpen ? Of(turn) : [],
            curDay = isOpen ? Day(turn) : 0,
            isOpen = isOpen ? 1 : 0,
        });
    }

    private sealed class NewcomerTasks
    {
        public List<PlayerReturnItem> progress = [];
    }
}
