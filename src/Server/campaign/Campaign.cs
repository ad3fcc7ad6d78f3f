using Shared;
using velmorprotocol;
using static Shared.EGuanQiaType;

namespace Server;

/// <summary>How far a player has come in the normal, the hell and the holiday campaign.</summary>
internal static class Campaign
{
    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Progress, Send);
        routes.Command("level WON", (turn, words) =>
        {
            WinFirst(turn.Player, words.Number(0), _ => CampaignLevels.AllStars);
            Story.CatchUp(turn.Player);
            Send(turn);
            Story.SendAll(turn);
            Limits.OpenDue(turn);
        });
    }

    /// <summary>
    /// All lists are as long as the longest campaign, since news about a level names its place in each of them.
    /// </summary>
    public static SCDataLevels Of(Player player)
    {
        var levels = player.Part(() => new SCDataLevels { prototype = (int)ProtocolType.SC_DATALEVELS, normalopen = [1] });
        var length = CSVLevel.Instance().m_kItems.Values.Count(level => level.nType == (int)GQ_Normal) + 1;
        List<int>[] lists =
            [
                levels.normalopen!, levels.normalstars ??= [], levels.hellstars ??= [],
                levels.holidaystars ??= [], levels.banditstars ??= [],
            ];
        Array.ForEach(lists, list => list.Lengthen(length));
        return levels;
    }

    /// <summary>A list that was saved when the game had fewer levels grows with it.</summary>
    public static List<T> Lengthen<T>(this List<T> list, int length)
        where T : struct
    {
        list.AddRange(new T[Math.Max(0, length - list.Count)]);
        return list;
    }

    /// <summary>Each kind of campaign has its bit in the list of open levels.</summary>
    public static bool IsOpen(Player player, int level, EGuanQiaType kind = GQ_Normal) =>
        level == 0 || ((player.Look<SCDataLevels>().normalopen?.ElementAtOrDefault(level) >> (int)kind) & 1) == 1;

    public static List<int> Stars(Player player, EGuanQiaType kind) => kind switch
    {
        GQ_Normal => Of(player).normalstars!,
        GQ_Hell => Of(player).hellstars!,
        CQ_Holiday => Of(player).holidaystars!,
        GQ_Master => MasterLevels.Of(player).nLevelStars!,
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, "These levels keep no stars here."),
    };

    public static int Stars(Player player, CSVLevel.Item level) => Stars(player, (EGuanQiaType)level.nType)[level.nSectionID];

    /// <summary>Counts the first levels of a campaign as won, without telling the player.</summary>
    public static void WinFirst(Player player, int count, Func<int, int> stars, EGuanQiaType kind = GQ_Normal)
    {
        var all = CSVLevel.Instance().m_kItems.Values.Count(level => level.nType == (int)kind);
        for (var place = 0; place < Math.Min(count, all); place++)
        {
            Note(player, kind, place, stars(place));
        }
    }

    /// <summary>
    /// Keeps the best stars, opens the next level, and tells the player.
    /// Everybody hears of a finished chapter.
    /// </summary>
    public static void Win(Turn turn, CSVLevel.Item level, int stars)
    {
        var (kind, place) = ((EGuanQiaType)level.nType, level.nSectionID);
        if (Stars(turn.Player, level) == 0 && kind != CQ_Holiday && (place + 1) % CampaignLevels.PerChapter == 0)
        {
            News.Tell(turn, EBroadcastType.EB_Level, level.nMap);
        }

        Note(turn.Player, kind, place, stars);
        Tell(turn, place);
        Tell(turn, place + 1);
        Story.KeepUp(turn, place);
        Limits.OpenDue(turn);
    }

    public static void Tell(Turn turn, int place)
    {
        var levels = Of(turn.Player);
        turn.Event(
            EGameEvent.GE_Level, place, levels.normalopen![place], levels.normalstars![place], levels.hellstars![place],
            levels.holidaystars![place], HolidayLevels.Attempts.Left(turn), levels.banditstars![place]);
    }

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_DATALEVELS, Of(turn.Player));

    private static void Note(Player player, EGuanQiaType kind, int place, int stars)
    {
        var best = Stars(player, kind);
        best[place] = Math.Max(best[place], stars);
        Of(player).normalopen![place + 1] |= 1 << (int)kind;
    }
}
