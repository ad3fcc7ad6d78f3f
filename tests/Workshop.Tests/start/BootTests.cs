using System.Net;
using System.Text.Json;
using Client;
using Engine;
using TVG.Game;
using Widgets;
using Xunit;

namespace Workshop.Tests.start;

/// <summary>The boot against a web side that is slow, wrong or gone.</summary>
public sealed class BootTests : RoadTest
{
    // What the boot says of a spoilt web side.
    public BootTests() => Errors.Expect(
        "game initialize failed", "http request fail", "/entrance?", "Second Try Entrance Failed",
        "The server information can't be read", "JsonReaderException");

    [Theory]
    [InlineData(0, "")]
    [InlineData(503, "busy")]
    [InlineData(200, "")]
    [InlineData(200, """{"ServerGroupList":{"Array":[],"ServerNames":""")]
    public void AnEntranceWithoutAUsableAnswerIsToldAndTheRetryWorks(int status, string text)
    {
        Web = _ => status == 0 ? throw new HttpRequestException("nobody there") : Answer(text, (HttpStatusCode)status);
        Start();
        Read("Code: 1001");
        Assert.False(Milestones.Has("login"));

        Web = _ => null;
        Tap("m_confirmBtn");
        EnterCity();
    }

    [Fact]
    public void TheUiCameraIsFoundByTheNameThatBackgroundsLookFor()
    {
        Start();
        PassAnnouncement();
        Assert.NotNull(Scenes.Find("UI_CAMERA_Prefab")?.Get<UISingleCamera>()?.m_kCam);
    }

    [Fact]
    public void ASlowEntranceKeepsTheStartScreenUpAndNothingElseIsWaitedFor()
    {
        var (entrance, never) =
            (new TaskCompletionSource<HttpResponseMessage?>(), new TaskCompletionSource<HttpResponseMessage?>());
        Web = path => path == "/entrance" ? entrance.Task : never.Task;
        Start();
        Read("99%");
        Assert.Equal(CLIENT_INIT_STATE.GetServerInfo, Game.GetInitializer()!.State);

        entrance.SetResult(null);
        EnterCity();
    }

    [Fact]
    public void NonsenseFromEverythingButTheEntranceKeepsNobodyOut()
    {
        Web = path => path == "/entrance" ? null : Answer("<html>Welcome to the inn</html>");
        Start();
        EnterCity();
    }

    [Theory]
    [InlineData("1.3.0", CLIENT_INIT_ERROR_STATE.VersionOld, "GameUpdateGo")]
    [InlineData("1.1.5", CLIENT_INIT_ERROR_STATE.VersionNew, "VersionNew")]
    [InlineData("", CLIENT_INIT_ERROR_STATE.ZeroVersionInV, "Retry")]
    [InlineData("<html>", CLIENT_INIT_ERROR_STATE.FailedToAccessV, "Retry")]
    [InlineData("1.2.0", CLIENT_INIT_ERROR_STATE.FailedToDownLoadCodeList, "Retry")]
    public void VersionsAndListsThatDoNotFitAreTold(string version, CLIENT_INIT_ERROR_STATE error, string word)
    {
        Web = path => path.EndsWith("/V.txt", StringComparison.Ordinal) ? Answer(version)
            : path.StartsWith("/res", StringComparison.Ordinal) ? Answer("", HttpStatusCode.NotFound)
            : null;
        Start();
        Game.Data!.UpdateUab = true;
        Until("a dialog", () => UIManager.Instance().IsConfirmAskUIOpen());
        Assert.Equal(error, Game.GetInitializer()!.ErrorState);
        Assert.True(Says(ConstString.Lan(word)));
    }

    [Fact]
    public void TheSpareEntranceAnswersAndItsServersArePagedInTens()
    {
        var ids = Enumerable.Range(1, 25).ToList();
        var list = JsonSerializer.Serialize(new
        {
            ServerGroupList = new
            {
                Array = new[]
                {
                    new
                    {
                        GroupID = 1,
                        GameServer = ids.Select(id => new { ID = id }),
                        CMMServer = new[] { new { IP = "127.0.0.1", Port = 1, State = 0 } },
                    },
                },
            },
            ServerNames = ids.ToDictionary(id => id, id => $"Ford {id}"),
            ServerStates = ids.ToDictionary(id => id, id => id == 12 ? 3 : 0),
        });
        Web = path => Answer(path == "/spare" ? list : "");
        Start();
        PassAnnouncement();
        Read("Ford 25");

        Tap("m_kBtnSelectServer");
        Assert.Equal(["Servers 1-10", "Servers 11-20", "Servers 21-25"],
            Scenes.All<UIServerAreaItem>().Select(area => area.m_kLabName.text));
        Assert.Equal(["21", "22", "23", "24", "25"],
            Scenes.All<UIServerItem>().Select(row => row.m_kServerID).Distinct().Order());

        Tap("UIServerAreaItem[1].m_kLabName");
        UIFinger.Tap(Scenes.All<UIServerItem>().Single(row => row.m_kServerID == "12").Owner);
        Tap("m_kBtnLogin");
        Read(ConstString.Lan("NetMantainance"));
        Assert.False(Milestones.Has("entering"));
    }
}
