using System.Globalization;
using Shared;

namespace Server;

/// <summary>Tells what was damaged, and how old the copy is that has taken its place.</summary>
internal static class RepairLetters
{
    private const int WholeWorld = 6;
    private const int SomePages = 9;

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

        foreach (var player in Characters(turn.World))
        {
            Mails.Send(turn.For(player), WholeWorld, [], time);
        }
    }

    /// <summary>Names the damaged pages in one letter to the player whose record it is, or to everybody.</summary>
    public static void Tell(Turn turn, IReadOnlyList<PartRepair> repairs)
    {
        var world = turn.World;
        foreach (var repair in repairs)
        {
            world.Options.Log($"{repair.Document}: its part {repair.Part} was damaged and is kept beside it. "
                + $"The newest good copy: {Time(world, repair.Restored) ?? "none"}.");
        }

        foreach (var concerned in repairs.GroupBy(repair => world.Players.Of(repair.Document)))
        {
            var lines = concerned.Select(Line).ToList();
            foreach (var player in concerned.Key is { } owner ? [owner] : Characters(world))
            {
                Mails.SendLines(turn.For(player), SomePages, lines);
            }
        }

        string Line(PartRepair repair)
        {
            var page = world.Texts.All($"page {repair.Part}").FirstOrDefault(world.Texts["page"]);
            return string.Format(CultureInfo.InvariantCulture, world.Texts["copy"], page,
                Time(world, repair.Restored) ?? world.Texts["no copy"]);
        }
    }

    private static IEnumerable<Player> Characters(World world) => world.Players.All.Where(player => player.HasCharacter);

    private static string? Time(World world, DateTimeOffset? copy) => copy?.ToOffset(TimeSpan.FromHours(ServerClock.Zone(world)))
        .ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
}
