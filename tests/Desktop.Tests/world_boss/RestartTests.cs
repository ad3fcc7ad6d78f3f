/*
 * Plays two routes on one device folder: the first leaves the program during an attack on the
 * world boss, the second starts it again, finishes the battle and collects the reward. The second
 * route depends on what the first left, so their order matters and the first has to succeed.
 */
using Desktop.Tests.everyRoute;
using Xunit;

namespace Desktop.Tests.world_boss;

/// <summary>The program is closed in the middle of an attack on the world boss, and started again on the same device.</summary>
public sealed class RestartTests : IDisposable
{
    private const string Attack = """
        enter; tap m_kBtnToolbarExpand; wait 1; tap m_kBtnGlobalBoss; see m_kRewardBt; wait 4
        tap City17; tap m_kChallengeBt; within 60 tap m_kFightBtn; wait 20
        """;

    /// <summary>
    /// The route reads 499/10 on the boss page after the battle, then claims the reward and waits
    /// until Claim101 is gone.
    /// </summary>
    private const string TakenUp = """
        enter demo; see m_confirmBtn; wait 1; tap m_confirmBtn; within 300 tap m_kBtnOKWin; within 60 see m_kBtnHead; wait 2
        tap m_kBtnToolbarExpand; wait 1; tap m_kBtnGlobalBoss; see m_kRewardBt; wait 4; see City17; wait 1; read 499/10; check map.png; tap m_kRewardBt; tap Claim101; wait 1; tap 568 480; gone Claim101
        """;

    private readonly string _device = Directory.CreateTempSubdirectory("boss").FullName;

    public void Dispose() => Directory.Delete(_device, recursive: true);

    [Fact]
    public async Task TheBattleIsTakenUpAndPaidOnce()
    {
        foreach (var (number, route) in new[] { Attack, TakenUp }.Index())
        {
            var run = await RouteRun.Play($"boss{number}", "en", route, "--device", _device);
            Assert.True(run.Code == 0, run.Complaint);
        }
    }
}
