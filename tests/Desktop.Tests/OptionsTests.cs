using Xunit;

namespace Desktop.Tests;

public class OptionsTests
{
    [Fact]
    public void WordsBecomeOptions()
    {
        var options = Options.Parse(["--offscreen", "--size", "1500x640", "--until", "city", "--shot", "out.png"]);
        Assert.Equal(new Options { Offscreen = true, Size = (1500, 640), Until = "city", Shot = "out.png" }, options);
    }

    [Fact]
    public void AnEditionIsMadeByTheCommandLineOrTheRoute()
    {
        var options = Options.Parse(["--launch", "Channel=1300", "--launch", "Locales=ja|en", "--route",
            "launch HasFacebook=true; enter"]);
        Assert.Equal([new("Channel", "1300"), new("Locales", "ja|en")], options.Launch);
        Assert.Equal([new("HasFacebook", "true")], options.Route!.Launch);
    }

    [Theory]
    [InlineData("enter", 1136, 640)]
    [InlineData("size 2560x1080; wait 1; in en size 1500 1200", 2560, 1200)]
    [InlineData("enter; typed", 3840, 2160)]
    public void AWindowHasRoomForAllSizesOfItsRoute(string steps, int width, int height) =>
        Assert.Equal((width, height), Route.Parse(steps).Room(1136, 640));

    [Fact]
    public void ARunWithoutAWindowAlwaysEnds() => Assert.Equal("title", Options.Parse(["--offscreen"]).Until);

    [Theory]
    [InlineData("--size", "wide")]
    [InlineData("--size", "0x640")]
    [InlineData("--frames", "-3")]
    [InlineData("--shot")]
    [InlineData("--colour", "red")]
    [InlineData("--launch", "Channel")]
    public void WrongWordsAreNamed(params string[] words) =>
        Assert.Contains(words[0], Assert.Throws<FormatException>(() => Options.Parse(words)).Message);
}
