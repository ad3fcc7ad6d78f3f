using Xunit;

namespace Shared.Tests;

public sealed class RewardTextTests
{
    [Theory]
    [InlineData("5|1|2000", 5, "1 0", 2000)]
    [InlineData("5|2000|1", 5, "1 0", 2000)]
    [InlineData("5|3|4", 5, "1 0", 4)]
    [InlineData("5|0|1", 5, "1 0", 1)]
    [InlineData("5|100", 5, "", 0)]
    [InlineData("1|1001|3", 1, "1001 0", 3)]
    [InlineData("1|1001 5 2|1|9", 1, "1001 5 2", 1)]
    [InlineData("x|7|1", 0, "0 0 7 0", 1)]
    [InlineData("", 0, "0 0", 0)]
    public void ReadsKindParametersAndCount(string text, int kind, string parameters, int count)
    {
        var read = RewardText.Read(text);

        Assert.Equal(((ERewardType)kind, parameters, count), (read.Kind, string.Join(' ', read.Parameters), read.Count));
        Assert.True(!Reward.TryParse(text, out var reward) || reward.Count == count, "both readers agree");
    }

    [Theory]
    [InlineData("5|1|many")]
    [InlineData("1||1")]
    public void ABrokenTextIsAnError(string text) => Assert.Throws<FormatException>(() => RewardText.Read(text));
}
