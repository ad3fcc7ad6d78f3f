using System.Text;
using Shared;
using Xunit;

namespace Workshop.Tests.texts;

public sealed class TextTests
{
    /// <summary>A line here names the file that asks for a text; add the text to a file in content/texts.</summary>
    [Fact]
    public void EveryTextThatIsAskedForExists() => Assert.Empty(new TextCheck().Problems());

    [Theory]
    [InlineData("[CampaignLevels.AllStars] stars[-]", "5 stars[-]")]
    [InlineData("[Estates.Storage/60] hours, [KungfuRules.LossesAllowed+1] losses", "8 hours, 3 losses")]
    [InlineData("[CSVPhaseReward.2.nLimit], [CSVPhaseReward.2.sReward1.3]", "40, 40")]
    [InlineData("[f0c060]a[-] [force] [SoldierTechs.ResetSouls]", "[f0c060]a[-] [force] 100,000")]
    public void NumbersOfTheRulesStandInTexts(string text, string filled) => Assert.Equal(filled, TextFacts.Fill(text));

    [Fact]
    public void ANumberThatNoRuleHasIsFound() =>
        Assert.Equal(["[CampaignLevels.Moons]", "[CSVPhaseReward.2.nMoons]"],
            TextFacts.Unknown("[CampaignLevels.Moons] [CSVPhaseReward.2.nLimit] [CSVPhaseReward.2.nMoons]"));

    [Theory]
    [InlineData("Strings_en.txt", "en")]
    [InlineData("Strings_zh_CN.txt", "zh_CN")]
    [InlineData("Strings_zh_TW.txt", "zh_CN")]
    [InlineData("Strings_ko.txt", "en")]
    public void AStringTableGivesBackItsTexts(string file, string column)
    {
        var table = new StringTables().Assets().Single(asset => asset.Path.EndsWith(file, StringComparison.Ordinal)).Make();
        var rows = Encoding.UTF8.GetString(table).Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(3)
            .Select(CSVReader.SplitCsvLine).ToList();

        Assert.Equal(TextSources.Read().Select(line => (line.Key, line.Texts[column].Replace("\\n", "\n"))),
            rows.Select(row => (row[1], row[2])));
        Assert.Equal("LOCAL_END", rows.Single(row => row[0].Length > 0)[0]);
    }
}
