using Xunit;

namespace Workshop.Tests.build;

public class RepeatabilityTests
{
    /// <summary>
    /// One asset of each kind from each of the real makers.
    /// The benchmark "cold" compares all of them with another program's run.
    /// </summary>
    [Fact]
    public void EveryMakerGivesTheSameBytesAgain()
    {
        // Painted grounds and atlases take many seconds each.
        var makers = Found.All<IAssetMaker>().Where(maker => maker is not (AtlasMaker or LandMaker or TownMaker));
        foreach (var maker in makers)
        {
            List<Asset> Samples() => [.. maker.Assets().DistinctBy(asset => Path.GetExtension(asset.Path))];
            Assert.All(Samples().Zip(Samples()),
                pair => Assert.True(pair.First.Make().AsSpan().SequenceEqual(pair.Second.Make()), pair.First.Path));
        }
    }
}
