using Xunit;

namespace Workshop.Tests.tables;

public sealed class HigherFormTests : ChangedTables
{
    [Theory]
    [InlineData("CSVTrainingWarriorInfo", "621,1,", "9621,1,", "id has 103, but not his higher form 621")]
    [InlineData("CSVMagicWeaponFormula", "102|326|601|606,", "102|326|606,", "arrTargets has 102, but not his higher form 601")]
    [InlineData("CSVCardMask", "601,102", "601,103", "601 doesn't count as 102")]
    public void WhatEndsWithAStarUpIsFound(string table, string right, string wrong, string expected) =>
        Assert.Contains(new HigherFormCheck(With(table, right, wrong)).Problems(),
            problem => problem.Contains(expected, StringComparison.Ordinal));
}
