using System.Diagnostics;
using System.Globalization;
using Shared;
using velmorprotocol;
using Xunit;
using Path = System.IO.Path;

namespace Server.Tests.store;

public sealed class StoreTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server-test").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void AKillLosesNoAnsweredChange()
    {
        var guides = 0;
        for (var kill = 0; kill < 3; kill++)
        {
            using var server = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Server"), ["--port", "0", "--web", "0", "--bots", "0", "--data", _folder]) { RedirectStandardOutput = true })!;
            try
            {
                using var player = GameClient.Enter(PortOf(server), "new");
                Assert.Equal(guides, player.Read<SCDataGuide>(player.Received.Last(message => message.Id == ProtocolType.SC_DATA_GUIDE).Body).nGuideData);
                for (var guide = 0; guide < 5; guide++)
                {
                    player.Send(ProtocolType.CS_FINISH_GUIDE, new CSFinishGuide { eGuideType = (kill * 5) + guide });
                    guides = player.Wait<SCDataGuide>(ProtocolType.SC_DATA_GUIDE).nGuideData;
                }
            }
            finally
            {
                server.Kill();
                server.WaitForExit();
            }
        }

        Assert.Equal(0x7FFF, guides);
    }

    [Fact]
    public void AFailedTurnLeavesNothingBehind()
    {
        using var database = new Database(null);
        var documents = new Documents(database);
        var document = documents.Get("player:30");
        document.Part<LimitAsset>().IntFlag = [1];
        documents.Keep();

        document.Part<LimitAsset>().IntFlag!.Add(2);
        document.Part<SCDataGuide>().nGuideData = 7;
        documents.Undo();

        Assert.Equal([1], document.Part<LimitAsset>().IntFlag!);
        Assert.Equal(0, document.Part<SCDataGuide>().nGuideData);
        documents.Keep();
        documents.Save();
        Assert.Equal("""{"IntFlag":[1]}"""u8, database.Read("player:30", nameof(LimitAsset))!);
    }

    [Fact]
    public void ADamagedPlayerStaysOutAndTheOthersPlay()
    {
        using (var host = TestHost.Start(options => options with { DataFolder = _folder, Bots = 0 }))
        {
            using var demo = GameClient.Enter(host, "demo");
        }

        using (var database = new Database(_folder))
        {
            database.Save([new Row("player:30", nameof(SCDataUser), "{"u8.ToArray())]);
        }

        using var again = TestHost.Start(options => options with { DataFolder = _folder, Bots = 0 });
        using var early = GameClient.Enter(again, "early");
        using var damaged = new GameClient(again.GamePort);
        damaged.Send(ProtocolType.N_CS_LOGIN, new NCSLogin { serverid = 1, vesionid = 0x4E06AC05, strAID = "demo" });
        damaged.Wait(EGameEvent.GE_PopMessageBox);
    }

    private static int PortOf(Process server)
    {
        var line = server.StandardOutput.ReadLine()!;
        return int.Parse(line.Split(' ', ',').First(word => word.Length > 0 && char.IsDigit(word[0])), CultureInfo.InvariantCulture);
    }
}
