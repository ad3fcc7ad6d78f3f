using Xunit;

namespace Shared.Tests;

public sealed class WordFilterTests
{
    [Theory]
    [InlineData("Fine day", "Fine day")]
    [InlineData("BADbad b a d", "****** b a d")]
    [InlineData("a badger, 坏人", "a ***ger, **")]
    [InlineData("worse", "*****")]
    [InlineData("x marks", "* marks")]
    [InlineData("", "")]
    public void WordsAreMaskedWhateverTheirCase(string text, string shown)
    {
        // An earlier word hides those that overlap it.
        var filter = new WordFilter(["bad", "adge", "worse", "or", "坏人", "x", ""]);
        Assert.Equal((shown, shown != text), (filter.Mask(text), filter.Finds(text)));
    }

    [Fact]
    public void TheListCanEndAtAWord() =>
        Assert.Equal("*** worse", new WordFilter(["bad", "names", "worse"]).Mask("bad worse", "names"));
}
