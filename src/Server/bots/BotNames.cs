using System.Globalization;
using System.Text;
using Shared;

namespace Server;

/// <summary>The names of bots and of their guilds, in the language that the world speaks.</summary>
internal static class BotNames
{
    private const string Table = "CSVName.csv";
    private const int HeadingLines = 4;

    /// <summary>Gives bots that were named in another language the corresponding names in this one.</summary>
    public static void Translate(Turn turn)
    {
        var (texts, tongue) = (turn.World.Texts, turn.World.Shared.Part<Tongue>());
        if (tongue.language == texts.Language)
        {
            return;
        }

        tongue.language = texts.Language;
        if (!turn.World.Players.Bots.Any())
        {
            return;
        }

        foreach (var before in texts.Languages.Where(language => language != texts.Language).Select(static one => new Texts(one)))
        {
            Dictionary<string, string> renamed = [];
            var guilds = before.All("guild");
            for (var id = 1; id <= guilds.Length; id++)
            {
                var (old, now) = (guilds[id - 1].Split('|'), texts.All("guild")[id - 1].Split('|'));
                renamed[old[0]] = now[0];
                if (Guilds.Find(turn.World, id) is { } guild)
                {
                    Translate(guild, old, now);
                }
            }

            var names = Pairs(before).Zip(Pairs(texts)).DistinctBy(static pair => pair.First)
                .ToDictionary(static pair => pair.First, static pair => pair.Second);
            var taken = turn.World.Players.All.Select(static player => player.Face.playername ?? "")
                .ToHashSet(StringComparer.OrdinalIgnoreCase);
            foreach (var bot in turn.World.Players.Bots.ToList())
            {
                if (bot.Face.playername is { } old && names.TryGetValue(old, out var name) && taken.Add(name))
                {
                    bot.User.playername = renamed[old] = name;
                }
            }

            // The news of all guilds, to be changed.
            var guildIds = Guilds.All(turn.World).Select(static guild => guild.id).ToList();
            foreach (var entry in guildIds.SelectMany(id => Guilds.Find(turn.World, id)!.news ?? []))
            {
                entry.op_name = renamed.GetValueOrDefault(entry.op_name ?? "", entry.op_name!);
                entry.char_name = renamed.GetValueOrDefault(entry.char_name ?? "", entry.char_name!);
            }
        }

        Chat.ForgetBots(turn.World);
        WorldBoss.Mode.ForgetBots(turn);
        Gossip.Begin(turn);
    }

    /// <summary>The language in which the bots are named; null in a world of an earlier build.</summary>
    private sealed class Tongue
    {
        public string? language;
    }

    private static void Translate(Guild guild, string[] before, string[] now)
    {
        // A human leader may have rewritten some of it.
        guild.name = guild.name == before[0] ? now[0] : guild.name;
        guild.description = guild.description == before[1] ? now[1] : guild.description;
        guild.notice = guild.notice == before[2] ? now[2] : guild.notice;
        guild.message = guild.message == before[3] ? now[3] : guild.message;
    }

    // Every surname with every name, in the order of the table, which all languages share.
    private static IEnumerable<string> Pairs(Texts texts)
    {
        var rows = Encoding.UTF8.GetString(ServerTables.In(texts.Language)(Table)!).Split('\n').Skip(HeadingLines)
            .Select(static line => CSVReader.SplitCsvLine(line.TrimEnd('\r'))).Where(static row => row.Length > 3).ToList();
        return from surname in rows
               from name in rows
               from column in Enumerable.Range(2, 2)
               select string.Format(CultureInfo.InvariantCulture, texts["name"], surname[1], name[column]);
    }
}
