/*
 * Checks the search for the shortest road and the nightly watch. A PathFinder needs MakeGraph
 * before Search, which fills the list with the places after the start.
 */
using Shared;
using Xunit;

namespace Client.Tests.country_war;

public sealed class RoadTests
{
    /// <summary>Places 0, 1 and 2 in a row, ten apart, and a road from end to end.</summary>
    [Theory]
    [InlineData(25, new[] { 1, 2 })]
    [InlineData(20, new[] { 2 })]
    [InlineData(10000, new[] { 1, 2 })]
    public void TheShortestWayIsTakenAndTheDirectRoadIfItIsAsShort(int direct, int[] way)
    {
        var finder = new PathFinder();
        Assert.True(finder.MakeGraph(0, 3, [new(0, 1, 10), new(1, 2, 10), new(0, 2, direct)]));
        List<int> found = [];
        Assert.True(finder.Search(0, 2, found));
        Assert.Equal(way, found);
        // Place 3 lies outside the graph, so the search fails.
        Assert.False(finder.Search(0, 3, found));
        Assert.False(finder.MakeGraph(0, 100, []));
    }

    /// <summary>
    /// From 22 o'clock, 480 minutes run from second 79200 to 21600 of the next day, the start
    /// included and the end left out. No minutes mean no watch.
    /// </summary>
    [Theory]
    [InlineData(22, 480, 79199, false)]
    [InlineData(22, 480, 82800, true)]
    [InlineData(22, 480, 21599, true)]
    [InlineData(22, 480, 21600, false)]
    [InlineData(20, 240, 86399, true)]
    [InlineData(20, 240, 0, false)]
    [InlineData(1, 300, 3600, true)]
    [InlineData(1, 0, 3600, false)]
    public void SmallCountriesAreSafeInTheWatchAlsoPastMidnight(int hour, int minutes, int second, bool isSafe) =>
        Assert.Equal(isSafe, new CountryWarRules.NightWatch(hour * 3600, minutes * 60).Includes(86400 + second, 0));
}
