using Xunit;

namespace Workshop.Tests.tables;

public sealed class HigherFormTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("forms").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("CSVTrainingWarriorInfo", "621,1,", "9621,1,", "id has 103, but not his higher form 621")]
    [InlineData("CSVMagicWeaponFormula", "102|326|601|606,", "102|326|606,", "arrTargets has 102, but not his higher form 601")]
    [InlineData("CSVCardMask", "601,102", "601,103", "601 doesn't count as 102")]
    public void WhatEndsWithAStarUpIsFound(string table, string right, string wrong, string expected)
    {
        var original = TableSource.AllFiles().Single(file => Path.GetFileNameWithoutExtension(file) == table);
        var changed = Path.Combine(_folder, $"{table}.csv");
        File.WriteAllText(changed, File.ReadAllText(Checkout.File(original)).Replace(right, wrong, StringComparison.Ordinal));

        var problems = new HigherFormCheck(new TableSet([.. TableSource.AllFiles().Where(file => file != original), changed])).Problems();

        Assert.Contains(problems, problem => problem.Contains(expected, StringComparison.Ordinal));
    }
}
