using Shared;
using velmorprotocol;

namespace Server;

/// <param name="Rows">Everybody who is listed, best first.</param>
/// <param name="OwnId">The id in the asker's row.</param>
internal sealed record Ranking(Func<Turn, IEnumerable<SCTopItem>> Rows, Func<Turn, int> OwnId)
{
    // The list's content when it was last sent, and since when it has been like that.
    private int _content;
    private long _date;

    /// <summary>
    /// From when on the game shows a list that it hides until then; it orders such lists by this date, too. Since the date stays
    /// the same, they are sent again each time.
    /// </summary>
    public Func<Turn, long>? Opens { get; init; }

    /// <summary>The weeks or seasons after which the list starts over; null for one that goes on for ever.</summary>
    public Func<World, Calendar>? Seasons { get; init; }

    /// <summary>The second in which the list starts over; 0 for never.</summary>
    public long NextReset(Turn turn) =>
        Seasons?.Invoke(turn.World) is { } seasons ? seasons.StartOf(seasons.At(turn.Now).Cycle + 1) : 0;

    public static Ranking OfPlayers(Func<Turn, Player, long> score) => new(
        turn => from player in turn.World.Players.All
                where Reserved.Competes(player)
                let points = score(turn, player)
                where points > 0
                orderby points descending
                select Row(turn, player, points),
        turn => turn.Player.Id);

    public static SCTopItem Row(Turn turn, Player player, long score) => new()
    {
        playerID = player.Id,
        playername = player.Face.playername,
        score = score,
        param2 = Power.Of(player),
        guildName = Guilds.NameFor(turn.World, player),
        avatarID = Cards.Shown(player)?.cardID ?? 0,
        serverID = turn.World.Options.ServerId,
        avatarInfo = player.Face.avatarInfo,
    };

    /// <summary>The second in which the list became what it is: two lists never have the same.</summary>
    public int DateOf(Turn turn, List<SCTopItem> rows)
    {
        var content = default(HashCode);
        content.Add(NextReset(turn));
        foreach (var row in rows)
        {
            content.Add((row.playerID, row.playername, row.score, row.param1, row.param2, row.guildName,
                row.avatarInfo?.iAvatarIcon, row.avatarInfo?.iAvatarFrame));
        }

        if (_date == 0 || _content != content.ToHashCode())
        {
            (_content, _date) = (content.ToHashCode(), Math.Max(turn.Now, _date + 1));
        }

        return (int)_date;
    }
}

/// <summary>The lists of who is ahead. The features fill them.</summary>
internal static class Rankings
{
    private const int Rows = 100;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_TOPLIST_QUERY, SendList);
        routes.Ranks(ERankType.ERT_WorldZhanli, static (turn, player) => OpenServer.PowerOf(turn.World, player));
        routes.On(ProtocolType.CS_ANNIVERSARY_TEAM_RANK,
            static turn => turn.Send(ProtocolType.SC_ANNIVERSARY_TEAM_RANK, new AnniversaryTeamRank()));
    }

    private static void SendList(Turn turn, GameEvent request)
    {
        var (kind, known) = (request.Number(0), request.intparam?.ElementAtOrDefault(1) ?? 0);
        if (turn.World.Routes.Rankings.GetValueOrDefault(kind) is not { } ranking)
        {
            // The rows of these two are lists of their own, which must have come when the answer is drawn.
            Action<Turn>? rowsOf = (ERankType)kind switch
            {
                ERankType.ERT_Guild => Joining.SendList,
                ERankType.ERT_Arena => Arena.SendRanking,
                _ => null,
            };
            rowsOf?.Invoke(turn);
            turn.Send(ProtocolType.SC_TOPLIST_REP, new SCTopList { topCsvID = kind, changed = true, updateDate = (int)turn.Now });
            return;
        }

        var rows = ranking.Rows(turn).ToList();
        var date = (int?)ranking.Opens?.Invoke(turn) ?? ranking.DateOf(turn, rows);
        if (date == known && ranking.Opens is null)
        {
            turn.Send(ProtocolType.SC_TOPLIST_REP, new SCTopList { topCsvID = kind });
            return;
        }

        foreach (var (index, row) in rows.Index())
        {
            // The fastest of the masters has a place above the first.
            row.rank = index == 0 && kind == (int)ERankType.ERT_SpeedLevel ? 0 : index + 1;
        }

        var ownId = ranking.OwnId(turn);
        var own = rows.FindIndex(row => row.playerID == ownId);
        turn.Send(ProtocolType.SC_TOPLIST_REP, new SCTopList
        {
            topCsvID = kind,
            changed = true,
            updateDate = date,
            nextResetDate = (int)ranking.NextReset(turn),
            topItems = [.. rows.Take(Rows)],
            selfScore = own < 0 ? 0 : rows[own].score,
            selfParam = own + 1,
        });
        Crown(turn, kind, rows.FirstOrDefault()?.playerID ?? 0);
    }

    /// <summary>Tells everybody when a player has taken the first place.</summary>
    private static void Crown(Turn turn, int kind, int first)
    {
        var champions = turn.World.Shared.Part<Champions>().byKind;
        var before = champions.GetValueOrDefault(kind);
        champions[kind] = first;
        if (before != 0 && before != first && CSVTopList.Instance().GetItem(kind) is not null
            && turn.World.Players.Find(first) is { IsBot: false } champion)
        {
            News.Tell(turn, champion, EBroadcastType.EB_Toplist_Champion, kind);
        }
    }

    private sealed class Champions
    {
        public Dictionary<int, int> byKind = [];
    }
}
