using Shared;

namespace Server;

/// <summary>The demo account masters the first guild, so that a newly made account takes over what the last one left.</summary>
internal static class DemoGuild
{
    private const int GuildMembers = 20;
    private const int GuildApplicants = 3;
    private const int AlreadyInTheBowl = 6;

    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Company, Fill);

    private static void Fill(Turn turn)
    {
        if (Guilds.Find(turn.World, BotGuilds.Demos)
            ?.members?.Exists(member =>
                turn.World.Players.Find((int)member.uid) is { IsBot: false, Face.uiUID: not Account.Nobodys }) == true)
        {
            // Another account has it, and may ask this one in.
            return;
        }

        var bots = turn.World.Players.Bots.ToList();
        var guild = BotGuilds.Found(turn, BotGuilds.Demos, [turn.Player, .. bots.Take(GuildMembers - 1)]);
        guild.applicants = [.. bots.TakeLast(GuildApplicants).Where(bot => Guilds.Of(turn.World, bot) is null)
            .Select(bot => bot.Id)];

        // A share of yesterday's bowl waits for him.
        var today = ServerClock.Day(turn.World);
        List<int> members = [.. guild.members!.Select(static member => (int)member.uid)];
        guild.fullBowl = new Bowl { day = today - 1, members = members, paid = [] };
        guild.bowl = new Bowl { day = today, members = [.. members.Skip(1).Take(AlreadyInTheBowl)], paid = [] };
    }
}
