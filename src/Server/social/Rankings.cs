using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The lists of who is ahead.</summary>
internal static class Rankings
{
    private const int Rows = 100;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_TOPLIST_QUERY, SendList);

        // Rewards of the opening weeks; an end in the past hides them.
        routes.On<GameEvent>(ProtocolType.CS_TOPLIST_SHOW_REWARD, (turn, request) => turn.Send(ProtocolType.SC_TOPLIST_SHOW_REWARD, new SCTopListReward { toptype = request.Number(0), endtime = 1 }));
    }

    private static void SendList(Turn turn, GameEvent request)
    {
        var kind = request.Number(0);
        var ranked = kind == (int)ERankType.ERT_Zhanli
            ? turn.World.Players.All.Where(player => player.HasCharacter).OrderByDescending(Power.Of).ToList()
            : [];
        turn.Send(ProtocolType.SC_TOPLIST_REP, new SCTopList
        {
            topCsvID = kind,
            changed = true,
            updateDate = (int)turn.Now,
            topItems = [.. ranked.Take(Rows).Select((player, index) => new SCTopItem
            {
                rank = index + 1,
                playerID = player.Id,
                playername = player.Face.playername,
                score = Power.Of(player),
                guildName = Guilds.NameFor(turn.World, player),
                avatarID = player.Face.avatarmodel,
                serverID = turn.World.Options.ServerId,
                avatarInfo = player.Face.avatarInfo,
            })],
            selfScore = Power.Of(turn.Player),
            selfParam = ranked.IndexOf(turn.Player) + 1,
        });
    }
}
