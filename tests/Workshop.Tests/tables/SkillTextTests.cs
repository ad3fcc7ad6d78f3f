using Shared;
using Xunit;

namespace Workshop.Tests.tables;

/// <summary>What the content check finds once a table and its texts no longer agree.</summary>
public sealed class SkillTextTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("skills").FullName;

    public SkillTextTests()
    {
        foreach (var file in TableSource.AllFiles().Select(Checkout.File))
        {
            File.Copy(file, Path.Combine(_folder, Path.GetFileName(file)));
        }
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData(nameof(CSVSkill), "stuns it for [seconds1] seconds", "stuns it for 3 seconds", "leaves out [seconds1]")]
    [InlineData(nameof(CSVSkill), "stuns it for [seconds1] seconds", "stuns it for [speed1] seconds", "names [speed1]")]
    [InlineData(nameof(CSVSkill), "Strikes the farthest enemy,", "Strikes 2 enemies,", "has a number of its own")]
    [InlineData(nameof(CSVPassiveSkill), "Deals 12% more damage to spearmen", "Deals 13% more damage to spearmen", "says 13")]
    [InlineData(nameof(CSVPassiveSkill), "对枪兵伤害提升12%", "对枪兵伤害提升", "leaves out 12")]
    [InlineData(nameof(CSVPassiveSkill), "\n23104,", "\n990000,", "can reach level 14")]
    [InlineData(nameof(CSVMagicWeaponFormula), "10|10|10|10,10|14|10|14,1|1|1|1,Plain Ledger", "10|10|10|10,14|10|10|14,1|1|1|1,Plain Ledger", "has no talent of kind 14")]
    [InlineData(nameof(CSVCardJuexingTalent), "21193,24113", "21193,24043", "Wide Swing III does nothing for")]
    public void ATextThatDoesNotTellTheRuleIsFound(string table, string text, string changed, string problem)
    {
        Assert.Empty(new SkillTextCheck(_folder).Problems());

        var file = Path.Combine(_folder, $"{table}.csv");
        File.WriteAllText(file, File.ReadAllText(file).Replace(text, changed));

        Assert.Contains(new SkillTextCheck(_folder).Problems(), fault => fault.Contains(problem));
    }
}
