using Shared;
using velmorprotocol;
using static Shared.ECupCountryTopType;

namespace Server;

/// <summary>The season's rankings.</summary>
internal static class WarRankings
{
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
        var kind = (ECupCountryTopType)request.Number(0);
        List<SCTopItem> rows = kind switch
        {
            TOP_T_CUPCOUNTRY => Best(man => man.merit),
            TOP_T_CC_ATTACK => Best(man => man.attack),
            TOP_T_CC_DEFENCE => Best(man => man.defence),
            TOP_T_CC_ZENGYI => Best(man => man.raided),
            TOP_T_CC_ELECT => [.. Officers.Candidates(war, forKing: true)],
            TOP_T_CC_OFFICE_CANDIDATE => [.. Officers.Candidates(war, forKing: false)],
            _ => throw new Refusal(Refusal.Malformed),
        };
        foreach (var (index, row) in rows.Index())
        {
            row.rank = index + 1;
        }

        war.Reply(ProtocolType.CC_TOP_INFO, new SCTopList
        {
            topCsvID = (int)kind,
            topItems = rows,
            selfScore = kind switch
            {
                TOP_T_CC_ATTACK => war.Me.attack,
                TOP_T_CC_DEFENCE => war.Me.defence,
                TOP_T_CC_ZENGYI => war.Me.raided,
                _ => war.Me.merit,
            },
        });

        List<SCTopItem> Best(Func<Soldier, int> score) => [.. war.State.soldiers.Values.Where(man => score(man) > 0)
            .OrderByDescending(score).Take(Rows).Select(man => RowOf(war, man, score(man)))];
    }
}
