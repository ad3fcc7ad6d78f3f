/*
 * Runs two games at once on one device folder and lets their players duel. The first is started
 * alone until its server has written its port file, and only then does the second start, so that
 * it joins that server. The first route ends in the fight, while the second goes on to see the
 * city again after the connection is lost. Both runs have to end with code 0.
 */
using Desktop.Tests.everyRoute;
using Xunit;

namespace Desktop.Tests.teams;

/// <summary>
/// A second game on the same machine: its player meets the first one's,
/// and keeps the world when that game closes.
/// </summary>
public sealed class TwoGamesTests : IDisposable
{
    private const string First = """
        within 100 enter demo; lua cs.CreateInstance('UIManager'):ShowUI(144, 0, 0)
        see FightDuel; wait 1; tap m_kInputRoom; type 128; tap 568 130; wait 1; tap FightDuel; within 200 read Rival; shot 1-room.png; tap DuelReady
        within 200 see m_kBtnComment; read Rival; wait 10; shot 2-fight.png
        """;

    /// <summary>
    /// Both routes type room 128, which is how the players meet. The two expect steps announce the
    /// errors that come when the first game closes, as they would otherwise fail the route.
    /// </summary>
    private const string Second = """
        until login; wait 2; back UILocalAccountItem[3].m_kLabName; tap UILocalAccountItem[3].m_kLabName; tap m_kBtnLogin
        within 100 until city; lua cs.CreateInstance('UIManager'):ShowUI(144, 0, 0)
        see FightDuel; wait 1; tap m_kInputRoom; type 128; tap 568 130; wait 1; tap FightDuel; within 100 read Demo; shot 1-room.png; tap DuelReady
        within 200 see m_kBtnComment; read Demo; shot 2-fight.png
        expect server closed; expect The connection to the game server is lost; within 200 until city; see FightDuel; shot 3-heir.png
        """;

    private readonly string _device = Directory.CreateTempSubdirectory("together").FullName;

    public void Dispose() => Directory.Delete(_device, recursive: true);

    [Fact]
    public async Task TheirPlayersDuelAndTheWorldOutlivesTheFirst()
    {
        var first = RouteRun.Play("together1", "en", First, "--together", "--hour", "10", "--device", _device);

        // Whoever comes first has the server.
        var word = Path.Combine(_device, "server", "web-port");
        // A first game that ends early may not have written the file, so its end also stops the
        // waiting and its complaint is reported below.
        while (!File.Exists(word) && !first.IsCompleted)
        {
            await Task.Delay(TimeSpan.FromSeconds(0.2), TestContext.Current.CancellationToken);
        }

        foreach (var run in await Task.WhenAll(first,
            RouteRun.Play("together2", "en", Second, "--together", "--hour", "10", "--device", _device)))
        {
            Assert.True(run.Code == 0, run.Complaint);
        }
    }
}
