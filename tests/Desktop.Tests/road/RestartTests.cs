/*
 * Plays three routes one after another through RouteRun.Play, with the same device folder, so that
 * a later run starts from what the earlier ones left there. The first two routes are the same in
 * both cases: one makes a player, the other leaves a battle before its end. The third comes from
 * the theory's data and either accepts or declines the offer to go on with that battle. A run has
 * to end with code 0 before the next one starts.
 */
using Desktop.Tests.everyRoute;
using Xunit;

namespace Desktop.Tests.road;

/// <summary>The program is closed in the middle of something, and started again on the same device.</summary>
public sealed class RestartTests : IDisposable
{
    private const string NewPlayer = """
        until login; tap UIAnn.m_kBtnClose; tap UILocalAccounts.m_kName; type reed; tap m_kBtnNew; tap m_kBtnLogin
        see m_kBtnChar[1]; wait 2; tap m_kBtnChar[1]; see m_kBtnNameInputOK; wait 1; clear m_kCharName; type Reed; key Enter
        until city; see m_kCloseBt; wait 4; tap m_kCloseBt; wait 20
        """;

    private const string FirstBattle = """
        enter reed; read The beam broke; tap m_kCloseBt; tap m_kBtnChar[0]; tap m_kBtnCharSelectOK
        tap m_kCloseBt; tap m_kGoBtn; see m_kCloseBt; wait 5; tap m_kCloseBt; tap UITuituItem[0].m_kLevelBtnBG; tap m_kBtnFight
        tap m_kCloseBt; tap m_kFullScreenBtn; tap m_kFullScreenBtn; tap m_kFightBtn; see m_kCloseBt; wait 3; tap m_kCloseBt; wait 5
        """;

    private const string TakenUp = """
        enter reed; see m_confirmBtn; read Your last battle is not finished; tap m_confirmBtn
        within 120 tap m_kFirstBtn; tap m_kSecondBtn; within 300 read It is wet; tap m_kCloseBt; tap m_kBtnOKWin; see CardBack2; wait 2; tap CardBack2; wait 4; back m_kExitButton; tap m_kExitButton
        until city; read There is room for a second troop
        """;

    private const string GivenUp = """
        enter reed; see m_confirmBtn; tap m_cancelBtn; gone m_confirmBtn; wait 6; tap m_kBtnTask; wait 3
        back UITuituItem[0].m_kLevelBtnBG; tap UITuituItem[0].m_kLevelBtnBG; tap m_kBtnFight; see m_kFightBtn
        """;

    /// <summary>
    /// xUnit makes a new instance for each case, so both cases begin with an empty device of their
    /// own.
    /// </summary>
    private readonly string _device = Directory.CreateTempSubdirectory("restart").FullName;

    public void Dispose() => Directory.Delete(_device, recursive: true);

    [Theory]
    [InlineData(TakenUp)]
    [InlineData(GivenUp)]
    public async Task ANewPlayerFindsHisStoryAndHisBattleWhereHeLeftThem(string after)
    {
        // Index gives 0, 1 and 2, so the runs are named restart0 to restart2 and start at the
        // hours 10, 11 and 12: the clock doesn't go back between them.
        foreach (var (hour, route) in new[] { NewPlayer, FirstBattle, after }.Index())
        {
            var run = await RouteRun.Play($"restart{hour}", "en", route, "--device", _device, "--hour", $"{hour + 10}");
            Assert.True(run.Code == 0, run.Complaint);
        }
    }
}
