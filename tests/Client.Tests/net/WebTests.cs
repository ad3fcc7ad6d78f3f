using System.Net;
using Engine;
using TVG;
using Xunit;

namespace Client.Tests.net;

public sealed class WebTests : ClientTest
{
    private readonly WebAnswers _answers = new();

    public WebTests() => WebCall.Handler = _answers;

    [Fact]
    public void TriesThreeTimes()
    {
        Errors.Expect("http request fail");
        _answers.Add(HttpStatusCode.BadGateway, "").Add(HttpStatusCode.OK, "hello");
        using HttpRequest request = new("http://server.example/a", HttpRequest.RequestMethod.POST, "text & more", 5);
        Game.RunRoutine(request.Send());
        Assert.True(Ends(request));
        Assert.Equal((true, "hello", 2), (request.Success, request.Text, _answers.Asked.Count));

        using HttpRequest lost = new("http://server.example/b", HttpRequest.RequestMethod.GET, null, 5);
        Game.RunRoutine(lost.Send());
        Assert.True(Ends(lost));
        Assert.Equal((false, 5), (lost.Success, _answers.Asked.Count));
    }

    [Fact]
    public void FetchesTheAccountsCharacters()
    {
        Errors.Expect("the same serverid", "JsonReaderException");
        SdkInterface sdk = new() { Data = new(1) };
        sdk.Data.SdkUId = "u1";
        Game.Use(sdk);
        Game.Data!.GetCharList = "http://server.example/characters";
        UT_IniConfigSystem.Instance().Set("Characters", "Salt", "grain");
        SYSServerSystem servers = SYSServerSystem.Instance();

        _answers.Add(HttpStatusCode.OK, """[["p","3","Ann",50],["p","3","Bea","70"],["p","4","Cy",0],["p","5","Di","?"]]""");
        servers.GenServerCharDetailInfo();
        Assert.True(Within(5, () => servers.GetServerCharDetailDirtyFlag() == 1));
        SYSServerSystem.ServerCharDetail character = Assert.Single(servers.GetServerCharDetail()).Value;
        Assert.Equal(("3", "Bea", 70), (character.ServerId, character.CharName, character.ZhanLi));

        string sign = Client.Md5Sum.Calc("u11grain");
        Assert.Equal($$"""{"userid":"u1","channelid":"1","sign":"{{sign}}"}""", Assert.Single(_answers.Asked));
        Assert.DoesNotContain(Logs, l => l.Contains(sign));

        _answers.Add(HttpStatusCode.OK, "<html>");
        servers.GenServerCharDetailInfo();
        Assert.True(Within(5, () => servers.GetServerCharDetail().Count == 0));

        // Somebody else has logged in before the answer comes.
        _answers.Add(HttpStatusCode.OK, """[["p","3","Ann",50]]""");
        servers.GenServerCharDetailInfo();
        sdk.Data.SdkUId = "u2";
        Assert.True(Within(5, () => _answers.Asked.Count == 3 && !WebCall.AnyUnderWay));
        Tick(3, 0.02f);
        Assert.Equal((0, 1), (servers.GetServerCharDetail().Count, servers.GetServerCharDetailDirtyFlag()));

        // The next one doesn't see the characters of the last while his own are on the way.
        _answers.Add(HttpStatusCode.OK, """[["p","3","Ann",50]]""").Add(HttpStatusCode.OK, "[]");
        servers.GenServerCharDetailInfo();
        Assert.True(Within(5, () => servers.GetServerCharDetail().Count == 1));
        sdk.Data.SdkUId = "u3";
        servers.GenServerCharDetailInfo();
        Assert.Empty(servers.GetServerCharDetail());
    }

    [Fact]
    public void ReportsTheBootStepsSigned()
    {
        TVG.Game.WrappedDataSDK.CheckVersion(false);
        Assert.Empty(Logs);

        Game.Data!.ClientLogUrl = "http://server.example/report";
        UT_IniConfigSystem.Instance().Set("Statistics", "Salt", "grain");
        _answers.Add(HttpStatusCode.OK, "");
        TVG.Game.WrappedDataSDK.Tick();
        Tick(18, 0.25f);
        TVG.Game.WrappedDataSDK.CheckVersion(false);
        Assert.True(Within(5, () => _answers.Asked.Count == 1));
        string query = Assert.Single(_answers.Urls)[Game.Data.ClientLogUrl.Length..];
        Assert.StartsWith("?stat_type=1&platform=1&uid=0&pid=0&svrid=0&time=", query);
        Assert.Contains("&state_info=6|0||4.5&ver=0&hid=&localid=&ticket=&sign=", Uri.UnescapeDataString(query));
        int sign = query.IndexOf("&sign=", StringComparison.Ordinal);
        Assert.Equal(Client.Md5Sum.Calc(Uri.UnescapeDataString(query[..sign]) + "grain"), query[(sign + 6)..]);
    }

    public override void Dispose()
    {
        WebCall.Handler = null;
        _answers.Dispose();
        base.Dispose();
    }

    /// <summary>Lets the pauses between the tries pass quickly.</summary>
    private static bool Ends(HttpRequest request) => Within(10, () =>
    {
        Tick();
        return request.isDone;
    });
}
