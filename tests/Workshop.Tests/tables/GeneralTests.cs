using Xunit;

namespace Workshop.Tests.tables;

public sealed class GeneralTests : ChangedTables
{
    [Theory]
    [InlineData("CSVCard", ",420,0,0,0,0,4,1,", ",419,0,0,0,0,4,1,", "Salt Ren already has nIndex 419")]
    [InlineData("CSVCard", ",520|0|0|0|0,", ",519|0|0|0|0,", "arrTroopID must begin with 520")]
    [InlineData("CSVCardRecommend", "\n1,214,", "\n1,216,", "Emperor Xu is missing in content/tables/CSVCardRecommend.csv")]
    [InlineData("CSVTrainingWarriorInfo", "\n214,", "\n216,", "Emperor Xu is missing in content/tables/CSVTrainingWarriorInfo.csv")]
    [InlineData("CSVKungfuWarriorCard", "|520", "", "Ah Ying is missing in content/tables/CSVKungfuWarriorCard.csv")]
    public void WhatAGeneralLacksIsFound(string table, string right, string wrong, string expected) =>
        Assert.Contains(expected, Assert.Single(new GeneralCheck(With(table, right, wrong)).Problems()));

    [Fact]
    public void AMissingPictureLeadsToTheRoster() =>
        Assert.EndsWith("pcard999: content/art/roster.tsv needs a row 999 of the kind card or form",
            Assert.Single(new TableCheck(new TableSet([]), []).Faults("picture", "Character/Card/pcard999")));
}
