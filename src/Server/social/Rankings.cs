using Shared;
using velmorprotocol;

namespace Server;

/// <param name="Rows">Everybody who is listed, best first.</param>
/// <param name="OwnId">The id in the asker's row.</param>
internal sealed record Ranking(Func<Turn, IEnumerable<SCTopItem>> Rows, Func<Turn, int> OwnId)
{
    public static Ranking OfPlayers(Func<Turn, Player, long> score) => new(
        turn => from player in turn.World.Players.All
                where player.HasCharacter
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
        guildName = Guilds.NameFor(turn.World, player),
        avatarID = player.Face.avatarmodel,
        serverID = turn.World.Options.ServerId,
        avatarInfo = player.Face.avatarInfo,
    };
}

/// <summary>The lists of who is ahead. The features fill them.</summary>
internal static class Rankings
{
    private const int Rows = 100;

    public static void Register(Routes routes) => routes.On<GameEvent>(ProtocolType.CS_TOPLIST_QUERY, SendList);

    private static void SendList(Turn turn, GameEvent request)
    {
        var kind = request.Number(0);
        var ranking = turn.World.Routes.Rankings.GetValueOrDefault(kind);
        var rows = ranking?.Rows(turn).ToList() ?? [];
        foreach (var (index, row) in rows.Index())
        {
            row.rank = index + 1;
        }

        var ownId = ranking?.OwnId(turn);
        var own = rows.Find(row => row.playerID == ownId);
        turn.Send(ProtocolType.SC_TOPLIST_REP, new SCTopList
        {
            topCsvID = kind,
            changed = true,
            updateDate = (int)turn.Now,
            topItems = [.. rows.Take(Rows)],
            selfScore = own?.score ?? 0,
            selfParam = own?.rank ?? 0,
        });
    }
}
