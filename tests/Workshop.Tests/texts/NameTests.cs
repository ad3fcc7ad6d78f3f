using Xunit;

namespace Workshop.Tests.texts;

public sealed class NameTests
{
    private static readonly NameCheck _names = new();

    /// <summary>A line here names a text that calls something otherwise than content/texts/glossary.tsv does.</summary>
    [Fact]
    public void EverythingHasOneName() => Assert.Empty(_names.Problems());

    [Theory]
    [InlineData("Legacy", "传承", 0)]
    [InlineData("Inheritance", "传承", 2)]
    [InlineData("[f0c060]Storehouse[-]:", "仓库：", 0)]
    [InlineData("Stock", "仓库", 1)]
    [InlineData("Look into the stock", "看看仓库", 0)]
    [InlineData("Fight on the Rune Road", "在兵符之路出战", 0)]
    [InlineData("Fight on the Rune Road", "在符路出战", 1)]
    [InlineData("Scout Swift has seen it.", "斥候小燕看见了。", 0)]
    [InlineData("Scout Swift has seen it.", "斥候燕子看见了。", 1)]
    [InlineData("Dulled Wits", "迷心", 0)]
    [InlineData("Wit +8", "增智8", 1)]
    [InlineData("Renown", "名望", 1)]
    public void ASecondNameIsFound(string english, string chinese, int faults) =>
        Assert.Equal(faults, _names.Faults(english, chinese).Count());
}
