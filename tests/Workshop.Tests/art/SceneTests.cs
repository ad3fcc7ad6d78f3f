using System.Globalization;
using System.Numerics;
using Engine;
using Xunit;

namespace Workshop.Tests.art;

public class SceneTests
{
    /// <summary>The scenes of the maps that people of the tables stand in.</summary>
    [Theory]
    [InlineData(2, "02Village_day_6_year")]
    [InlineData(3, "03Capital_day_6_year")]
    [InlineData(4, "04Desert_day_6_year")]
    public void EverybodyInACityCanBeReached(int map, string scene)
    {
        var solids = new SceneSolids(SceneText.All().SelectMany(text => text.Variants).First(variant => variant.Name == scene));
        var walk = new WalkMap([new(-30, -30), new(30, -30), new(30, 30), new(-30, 30)], solids.Blocks);
        var entrance = new Vector2(0, -24);
        Assert.True(walk.IsOpen(entrance));

        var people = new TableSource("content/tables/CSVNPC.csv");
        foreach (var row in people.Rows.Where(row => (int)people.ValueOf(row, "iMapID") == map))
        {
            // Walkers go to the spot before a person.
            var spot = new Vector2((float)people.ValueOf(row, "fX"), (float)people.ValueOf(row, "fZ"));
            Assert.True(walk.IsOpen(spot) && walk.FindWay(entrance, spot, []), string.Create(CultureInfo.InvariantCulture, $"{row.Cells[0]} at {spot}"));
        }
    }

    [Fact]
    public void AThingMarkedOnBothSidesStandsOnBothSides()
    {
        var capital = SceneText.All().SelectMany(text => text.Variants).First(variant => variant.Name == "03Capital_night");
        var pagodas = new SceneSolids(capital).Large.Where(thing => thing.Words.Name == "pagoda").Select(thing => thing.Spot.X).ToList();
        Assert.Contains(24, pagodas);
        Assert.Contains(-24, pagodas);
        Assert.DoesNotContain(capital.Lines, line => line.When is "day" or "festive");
    }
}
