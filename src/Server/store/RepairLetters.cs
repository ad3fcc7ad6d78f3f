using System.Globalization;
using Shared;

namespace Server;

/// <summary>Tells what was damaged, and how old the copy is that has taken its place.</summary>
internal static class RepairLetters
{
    private const int WholeWorld = 6;
    private const int OnePart = 9;
    private const int OnePartLost = 10;

    public static void Tell(Turn turn, Repair repair)
    {
        var time = Time(turn.World, repair.Restored);
        turn.World.Options.Log($"The database was damaged and is now {repair.PutAside}. The newest good copy: {time ?? "none"}.");
        if (time is null)
        {
            // There is nobody yet to write to.
            turn.World.Routes.AtLogin(LoginStep.Prompts, own => own.Event(EGameEvent.GE_PopMessageBox, [], ["World_Lost"]));
            return;
        }

        ToAll(turn, WholeWorld, time);
    }

    /// <summary>Writes to the player whose record it is, or to everybody where it belongs to nobody.</summary>
    public static void Tell(Turn turn, PartRepair repair)
    {
        var time = Time(turn.World, repair.Restored);
        turn.World.Options.Log(
            $"{repair.Document}: its part {repair.Part} was damaged and is kept beside it. The newest good copy: {time ?? "none"}.");
        var (letter, words) = time is null ? (OnePartLost, Array.Empty<string>()) : (OnePart, [time]);
        if (turn.World.Players.Of(repair.Document) is { } player)
        {
            Mails.Send(turn.For(player), letter, [], words);
        }
        else
        {
            ToAll(turn, letter, words);
        }
    }

    private static void ToAll(Turn turn, int letter, params string[] words)
    {
        foreach (var player in turn.World.Players.All.Where(player => player.HasCharacter))
        {
            Mails.Send(turn.For(player), letter, [], words);
        }
    }

    private static string? Time(World world, DateTimeOffset? copy) => copy?.ToOffset(TimeSpan.FromHours(ServerClock.Zone(world)))
        .ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
}
