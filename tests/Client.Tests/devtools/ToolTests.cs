using System.Net;
using System.Numerics;
using System.Text;
using Client.Tests.battle;
using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.devtools;

public sealed class ToolTests : FlowTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("cases").FullName;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AStoredBattleBecomesATestCase(bool hasSources)
    {
        Errors.Expect("ST Case LAN_URL_42 generate success!");
        BattleRecordDebugger.Root = _folder;
        if (hasSources)
        {
            var tables = Path.Combine(_folder, "Client", "Assets", "AssetResources", "ExternalResource", "_Dev", "CSV");
            Directory.CreateDirectory(tables);
            foreach (var table in Directory.GetFiles(Workshop.Checkout.File("content/tables")))
            {
                File.Copy(table, Path.Combine(tables, Path.GetFileName(table)));
            }

            File.WriteAllText(Path.Combine(tables, "CSVServerConfig.csv"), "");
        }

        var battle = NetReciever.Serializer.Serialize(Skirmish()).ToArray();
        var answers = new OneAnswer("{\"data\":{\"battledata\":\""
            + Convert.ToBase64String(battle).Replace("/", @"\/", StringComparison.Ordinal) + "\"}}");
        WebCall.Handler = answers;
        var debugger = new SceneObject("debugger").Add<BattleRecordDebugger>();
        debugger.m_URLDict[BattleRecordDebugger.BattleRecordURLRegion.LAN_URL] =
            "http://records.example/brecordcenter/get_brecord_body";
        debugger.m_RecordId = "42";
        debugger.OnGenerateSTGo();
        var folder = Path.Combine(_folder, "Bin", "ST", "LAN_URL_42");
        Assert.True(Within(20, () => File.Exists(Path.Combine(folder, "data", "CSVPreCond.csv"))));

        Assert.Equal("""{"id":42,"is_test":0}""", answers.Asked);
        Assert.Equal(battle, File.ReadAllBytes(Path.Combine(folder, "BattleData")));
        Assert.Equal(hasSources ? 15 : 14, Directory.GetFiles(Path.Combine(folder, "data")).Length);
        string[] lines = File.ReadAllLines(Path.Combine(folder, "CheckData"));
        Assert.Matches(@"^0 \d+\.\d{6} \d+\.\d{6}$", lines[0]);
        Assert.Matches(@"^\d+ -?\d+ \d+ \d+ \d+$", lines[1]);
    }

    [Fact]
    public void TheWhiteboardShowsValuesAsTheyAre()
    {
        var count = 0;
        RealTimeWhiteboard.Set("Gate", "open");
        RealTimeWhiteboard.SetByFunction("Frame", () => $"{++count}");
        Tick(2);
        RealTimeWhiteboard.Set("Gate", "shut");
        Tick();
        var lines = RealTimeWhiteboard.Instance.Owner.GetAllBelow<UILabel>();
        Assert.Equal((30, "DisplayContent_1", "[00ff00]Gate: [-]shut", $"[00ff00]Frame: [-]{count}"),
            (lines.Length, lines[0].Owner.Name, lines[0].text, lines[1].text));
    }

    [Fact]
    public void TheGroundIsWrittenAsFourModels()
    {
        var block = new SceneObject("block").Add<BoxCollider>();
        (block.Transform.Position, block.Size) = (new(10, 1, 10), new(20, 4, 20));
        var ground = new SceneObject("ground").Add<DividTerrain>();
        ground.initVertices();
        ground.hitTest();
        ground.divide();
        var lines = File.ReadAllLines(Path.Combine(Device.PersistentFolder, "obj", "01.obj"));
        Assert.Equal(["v 25 0 0", "vt 1 0", "f 1/1 32/32 33/33 2/2"], [lines[0], lines[961], lines[2 * 961]]);
        Assert.StartsWith("v 0 3 0", File.ReadAllText(Path.Combine(Device.PersistentFolder, "obj", "00.obj")));
    }

    [Fact]
    public void TheGroundIsSeenFromAboveTileByTile()
    {
        var camera = TVG.ResourceMgr.SyncLoadResource("Devtools/TileCamera", true, false)!;
        Tick(3);
        for (var tile = 0; tile < 17; tile++)
        {
            GameLoop.Input.KeyDown(Key.P);
            GameLoop.Input.KeyUp(Key.P);
            Tick(2);
            if (tile == 0)
            {
                Assert.Equal(new Vector3(6.25f, 20, 6.25f), camera.Transform.Position);
            }
        }

        Tick(1);
        Assert.Equal((new Vector3(43.75f, 20, 43.75f), 6.25f), (camera.Transform.Position, camera.Get<Camera>()!.FlatSize));
        Assert.Equal(-1, camera.Transform.Forward.Y, 3);
        Assert.Single(Logs, "finished!!!!");
        Assert.Equal(36, Directory.GetFiles(Path.Combine(Device.PersistentFolder, "png")).Length);
    }

    public override void Dispose()
    {
        WebCall.Handler = null;
        Directory.Delete(_folder, true);
        base.Dispose();
    }

    private sealed class OneAnswer(string text) : HttpMessageHandler
    {
        public string Asked { get; private set; } = "";

        protected override async Task<HttpResponseMessage> SendAsync(
            HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Asked = await request.Content!.ReadAsStringAsync(cancellationToken);
            return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(text, Encoding.UTF8) };
        }
    }
}
