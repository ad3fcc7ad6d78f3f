using System.Net;
using System.Text.Json.Nodes;
using Client.Tests.net;
using Client.Tests.ui;
using Engine;
using Shared;
using TVG;
using Xunit;

namespace Client.Tests.activity;

public sealed class AnniversaryTests : WindowTest
{
    private readonly WebAnswers _web = new();

    public AnniversaryTests()
    {
        WebCall.Handler = _web;
        CSVSystemLimit.Instance().GetItem((int)ELimitIndex.LI_Anniversary)!.bOpen = 1;
        UT_IniConfigSystem.Instance().Set("Anniversary", "EntryKey", "grain");
        UT_IniConfigSystem.Instance().Set("Url", "AnniversaryUrl", "http://page.example/?");
    }

    public override void Dispose()
    {
        WebCall.Handler = null;
        _web.Dispose();
        base.Dispose();
    }

    [Fact]
    public void ThePageIsSignedForItsPlayerAndTheLogKeepsNoSignature()
    {
        var (server, player) = (SYSServerSystem.Instance().GetRealServerID(), PlayerData.Instance().GetPlayerID());
        var sign = Client.Md5Sum.Calc($"{server}|{player}|grain");
        SYSAnniversary.Instance().OpenAnniversaryUrl();
        var address = SYSAnniversary.Instance().GetPageAddress();
        Assert.StartsWith($"http://page.example/?platform_id=0&server_id={server}&role_id={player}&server_name=", address,
            StringComparison.Ordinal);
        Assert.EndsWith("&sign=" + sign, address, StringComparison.Ordinal);
        Assert.DoesNotContain(Logs, line => line.Contains(sign, StringComparison.Ordinal));
    }

    /// <summary>What is settled needs no dot. What can't be read changes nothing, and without an answer there is none.</summary>
    [Theory]
    [InlineData("""{"data":{"state":false}}""", false, true)]
    [InlineData("""{"data":{"state":true}}""", true, false)]
    [InlineData("<html>", true, true)]
    [InlineData("""{"data":{"state":1}}""", true, true)]
    [InlineData("", true, false)]
    public void TheDotFollowsThePage(string answer, bool before, bool after)
    {
        Errors.Expect("--no receive data");
        SYSAnniversary.Instance().ShowTip = before;
        _web.Add(HttpStatusCode.OK, answer);
        SYSAnniversary.Instance().ReqAnniversaryCheckState();
        Assert.True(Within(5, () => _web.Asked.Count == 1));
        Tick(10, 0.05f);
        Assert.Equal(after, SYSAnniversary.Instance().ShowTip);
        Assert.Equal(["platform_id", "role_id", "sign"],
            JsonNode.Parse(_web.Asked[0])!.AsObject().Select(static field => field.Key));
    }

    /// <summary>The first row that reaches down to a place counts, not the nearest.</summary>
    [Theory]
    [InlineData(5, 10, 3, 10, 20)]
    [InlineData(5, 20, 20, 10)]
    [InlineData(21, 0, 3, 10, 20)]
    public void APlaceHasTheAwardOfTheFirstRowThatCoversIt(int place, int award, params int[] bounds)
    {
        var rows = CSVAnniverSaryTeamAward.Instance().m_kItems;
        foreach (var (id, bound) in bounds.Index())
        {
            rows[id + 1] = new CSVAnniverSaryTeamAward.Item
            {
                id = id + 1,
                nAnniverSaryTeamId = 7,
                nType = 1,
                nParam1 = bound,
                nAwardMail = bound,
            };
        }

        SYSBanditSystem.Instance().SetAnniverBanditIdAndGetRankData(7);
        Assert.Equal(award, SYSBanditSystem.Instance().GetAnniverRankAwardMail(place));
    }
}
