using Xunit;

namespace Workshop.Tests.art;

public class ListTests
{
    [Fact]
    public void AllThatTheGameAsksForIsMade() => Assert.Empty(new AssetListCheck().Problems());

    [Theory]
    [InlineData("run", "man", .667f, null)]
    [InlineData("run", "man", .75f, "lasts")]
    [InlineData("down", "man", null, "has no clip")]
    [InlineData("open", "Scenes/siege", null, null)]
    [InlineData("close", "Scenes/siege", null, "nothing makes")]
    [InlineData("Clips/fold", "", null, "nothing makes")]
    public void AClipThatIsMissingOrOfAnotherLengthIsTold(string clip, string owner, float? seconds, string? told)
    {
        var fault = new WantedClip(clip, owner, seconds, "list:1")
            .Fault(new HashSet<string> { "Scenes/siege/open" },
                new Dictionary<string, FigureMotion[]> { ["man"] = Figures.Foot(Soldier.Spear, 1, atSiege: true) });
        Assert.Equal(told is null, fault is null);
        Assert.Contains(told ?? "", fault ?? "");
    }

    /// <summary>Blanks look like tabs in many editors.</summary>
    [Fact]
    public void AllLinesWithoutTheirTabsAreNamed() => Assert.Equal(["clips.tsv:7", "clips.tsv:9"],
        Assert.Throws<InvalidDataException>(() => Checkout.Cells(
                [("run man", "clips.tsv:7"), ("open\tScenes/siege", "clips.tsv:8"), ("fold", "clips.tsv:9")]))
            .Message.Split('\n').Select(static line => line.Split(": ")[0]));
}
