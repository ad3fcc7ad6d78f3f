using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The season's rankings.</summary>
internal static class WarRankings
{
    private const int Merit = 1000;
    private const int Attack = 1001;
    private const int Defence = 1002;
    private const int Raids = 1003;
    private const int ForKing = 1004;
    private const int ForOffice = 1005;

    private const int Rows = 100;

    public static void Register(Routes routes) => CountryWar.On(routes, ProtocolType.CC_TOP_INFO, Send, CountryWar.Always);

    public static SCTopItem RowOf(Theatre war, Soldier soldier, long score)
    {
        var player = war.PlayerOf(soldier);
        return new SCTopItem
        {
            playerID = soldier.id,
            playername = player.Face.playername,
            score = score,
            param1 = soldier.country,
            serverID = Bots.HomeServer(war.Turn.World, player),
            avatarID = player.Face.avatarmodel,
            avatarInfo = player.Face.avatarInfo,
        };
    }

    private static void Send(Theatre war, GameEvent request)
    {
        var kind = request.Number(0);
        List<SCTopItem> rows = kind switch
        {
            Merit => Best(man => man.merit),
            Attack => Best(man => man.attack),
            Defence => Best(man => man.defence),
            Raids => Best(man => man.raided),
            ForKing => [.. Officers.Candidates(war, forKing: true)],
            ForOffice => [.. Officers.Candidates(war, forKing: false)],
            _ => throw new Refusal(Refusal.Malformed),
        };
        foreach (var (index, row) in rows.Index())
        {
            row.rank = index + 1;
        }

        war.Reply(ProtocolType.CC_TOP_INFO, new SCTopList
        {
            topCsvID = kind,
            topItems = rows,
            selfScore =
                kind switch { Attack => war.Me.attack, Defence => war.Me.defence, Raids => war.Me.raided, _ => war.Me.merit },
        });

        List<SCTopItem> Best(Func<Soldier, int> score) => [.. war.State.soldiers.Values.Where(man => score(man) > 0)
            .OrderByDescending(score).Take(Rows).Select(man => RowOf(war, man, score(man)))];
    }
}
