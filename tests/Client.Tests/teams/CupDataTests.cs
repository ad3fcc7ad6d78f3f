using System.Net;
using System.Text;
using Client.Tests.ui;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;
using static Client.SYSTeamBattleSystem;

namespace Client.Tests.teams;

/// <summary>How the finals' web address is asked, and what is made of its answers.</summary>
public sealed class CupDataTests : WindowTest
{
    private readonly Address _address = new();

    public CupDataTests()
    {
        WebCall.Handler = _address;
        (Finals.m_nGroupID, Finals.m_nServerID, Finals.m_nSeasonid) = (0, 1, 0);
    }

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    public override void Dispose()
    {
        WebCall.Handler = null;
        _address.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void TeamsAreNamedAfterTheirServers()
    {
        var others = string.Join(',', Enumerable.Range(0, 3).Select(static _ => """[2,""]"""));
        Fetch(Finals.UpdateTeamInfo, $$"""
            {"seasonID":4,"roundID":5,"stageID":2,"teams":[
              [2,"",7,100,"3","Old+Boots",7,100,"3","Twice",8,50,"3","B"],[2,"Loud+Drum",7,9,"3","Again"],[0,"",9,10,"3","C"],{{others}}]}
            """);
        Assert.Equal("m=GETTEAMINFO&sid=1&seasonID=0&teamname=1", _address.Asked);
        var server = SYSInfoSystem.Instance().GetAllRegionServerName(2);
        Assert.Equal([$"{server}-T1", $"{server}-Loud Drum", "", $"{server}-T3", $"{server}-T4", server],
            Enumerable.Range(0, 6).Select(Finals.GetTeamName));
        Assert.Equal((150, 0, -1, 2),
            (Finals.GetTeamInfo(0)!.zhanli, Finals.GetTeamByPID(7), Finals.GetTeamInfo(2)!.teamid, Finals.GetTeamByPID(9)));
        Assert.Equal(("Old Boots", 0), (Finals.GetMemberInfo(7)!.name, Finals.GetMemberInfo(7)!.teamid));
        Assert.Equal((3, true, true), (Finals.GetRound(), Finals.CanFight(), Finals.CanBuzhen()));

        Fetch(Finals.UpdateTeamInfo, "none");
        Assert.Equal((-1, 1), (Finals.GetSeasonid(), Finals.GetDataVersion(DataVersion.Team)));
        Fetch(Finals.UpdateBetsInfo, "[]");
        Assert.Equal(0, Finals.GetDataVersion(DataVersion.MyBet));
    }

    [Fact]
    public void ARoundThatIsOpenHasThoseWhoAreLeft()
    {
        Fetch(Finals.UpdateTeamInfo, """{"seasonID":1,"roundID":1,"stageID":1,"teams":[[1,""],[1,""],[1,""],[1,""]]}""");
        Fetch(Finals.UpdateWinnerInfo, """{"mask":[5,0,0],"list":[[0,1,2,3,0,9],[2,0],[]]}""");
        Assert.Equal([true, false, true, false], Enumerable.Range(0, 4).Select(static team => Finals.GetTeamAlive(1, team)));
        Assert.Equal([(0, 1), (2, 3)], Finals.GetRoundTeamPairs(0)!);
        Assert.Equal(((2, 0), (-1, -1)), (Finals.GetRoundTeamPair(1, 0), Finals.GetRoundTeamPair(1, 3)));
        Fetch(Finals.UpdateWinnerInfo, "[]");
        Assert.Equal(1, Finals.GetDataVersion(DataVersion.Winner));
    }

    [Fact]
    public void BetsChallengesAndTroopsAreReadRowByRow()
    {
        Fetch(Finals.UpdateTeamInfo,
            """{"seasonID":1,"roundID":0,"stageID":1,"teams":[[1,"",7,1,"1","A",8,1,"1","B",9,1,"1","C"]]}""");
        Fetch(Finals.UpdateBetsInfo, "[[0,5,1000,2,0,0],[4,5,1,1,1,1],[1,2,3]]");
        Assert.Equal((5, 1), (Finals.GetOwnBet()!.teamid, Finals.GetOwnHistoryBets().Count));
        Fetch(Finals.UpdateBetsInfo, "[]");
        Assert.Empty(Finals.GetOwnHistoryBets());

        Fetch(static () => Finals.UpdateChallengeInfo(0), "[[7,1,0,1,4000000000,9],[8,0,3,3,0],[9,1,1,1]]");
        Assert.Equal("m=GETCHALLTIMES&sid=1&seasonID=1&rid=0", _address.Asked);
        Assert.Equal((4_000_000_000, 9, 2 + 0 + 3),
            (Finals.GetChallenge(0, 7)!.nextCanAttackTime, Finals.GetChallenge(0, 7)!.attackhis[0], Finals.GetTeamGoal(0, 0)));
        Assert.NotSame(Finals.GetChallenge(0, 9), Finals.GetChallenge(0, 9));

        Fetch(static () => Finals.UpdateMemberInfo([7, 8]),
            """[{"playerid":7,"csvids":"101 102 103","skinids":"5"},{"playerid":99,"csvids":"1"}]""");
        Assert.Equal("m=GETTROOP&pid=7+8+", _address.Asked);
        Assert.Equal([101, 102, 103], Finals.GetMemberWarriors(7)!);
        Assert.Equal([5, 0, 0], Finals.GetMemberWarriorsSkin(7)!);

        Fetch(static () => Finals.UpdateTeamBetInfo(0, 3, 4), """{"3":12}""");
        Assert.Equal((12, 0), (Finals.GetTeamPrice(0, 3), Finals.GetTeamPrice(0, 4)));
        Fetch(static () => Finals.UpdateRecordsInfo(0, 3, 4),
            """[{"id":"5:6","aname":"A%20B","ahead":"1","dname":"C","dhead":"1","win":1}]""");
        Assert.Equal("A B", Assert.Single(Finals.GetRecord(0, 9, 3)!).attackname);
        Assert.Null(Finals.GetRecord(1, 3, 4));
    }

    [Fact]
    public void AnAttackIsToldOnlyWithBothNames()
    {
        _address.Reply = "[]";
        Finals.m_nCurRound = 9;
        Receive(ProtocolType.CS_CUP_TEAM_BE_ATTACKED, new GameEvent { strparam = ["Ours"] });
        Tick(5, 0.02f);
        Assert.Equal("", _address.Asked);
        Receive(ProtocolType.CS_CUP_TEAM_BE_ATTACKED, new GameEvent { strparam = ["Ours", "Demo"] });
        Assert.True(Within(5, () => _address.Asked.EndsWith("rid=3", StringComparison.Ordinal)));
    }

    private void Fetch(Action ask, string reply)
    {
        _address.Reply = reply;
        ask();
        Tick(2, 0.001f);
        Assert.True(Within(5, static () => !WebCall.AnyUnderWay));
        Tick(3, 0.001f);
    }

    private sealed class Address : HttpMessageHandler
    {
        public string Reply { get; set; } = "";

        public string Asked { get; private set; } = "";

        protected override async Task<HttpResponseMessage> SendAsync(
            HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Asked = await request.Content!.ReadAsStringAsync(cancellationToken);
            return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(Reply, Encoding.UTF8) };
        }
    }
}
