/*
 * Checks the route player itself, by routes that have to fail and one about the clock. A test
 * reads the code and the complaint that RouteRun.Play returns: 1 with a telling text for failure,
 * 0 for success.
 */
using Desktop.Tests.everyRoute;
using Xunit;

namespace Desktop.Tests.road;

public class RoutePlayerTests
{
    [Theory]
    [InlineData("wait 0; hop", "line 1, \"hop\": the steps are")]
    [InlineData("until login\n# a remark\ndrag 1 2", "line 3, \"drag 1 2\": it needs 4 numbers")]
    [InlineData("until login; see UIAnn.m_kBtnClose; back m_kBtnLogin; key Escape; tap m_confirmBtn; see m_kBtnLogin", "the game has ended")]
    public async Task ARouteThatCannotBeFollowedFailsAndSaysWhere(string route, string complaint)
    {
        var run = await RouteRun.Play("trials", "en", route);
        Assert.Equal(1, run.Code);
        Assert.Contains(complaint, run.Complaint);
    }

    [Fact]
    public async Task ErrorsThatWereNotAnnouncedFailARouteThatReachesItsEnd()
    {
        // Only "meant" is announced by expect. The failed require of "planted" and the unknown
        // command remain, and both have to appear in the complaint.
        const string Route = "enter; expect meant; lua pcall(require, 'meant'); lua pcall(require, 'planted'); command hop";
        var run = await RouteRun.Play("trials", "en", Route);
        Assert.Equal(1, run.Code);
        Assert.Contains("planted.lua", run.Complaint);
        Assert.Contains("A command was not understood", run.Complaint);
        Assert.DoesNotContain("meant", run.Complaint);
    }

    [Fact]
    public async Task TheClockMovesByCommandsAndSteps()
    {
        // Three hours after 10:46 it is 13:46, and 90 seconds more are enough to reach 13:47.
        var run = await RouteRun.Play("trials", "en", "enter; read 10:46; command time 3; read 13:46; wait 90; read 13:47");
        Assert.True(run.Code == 0, run.Complaint);
    }
}
