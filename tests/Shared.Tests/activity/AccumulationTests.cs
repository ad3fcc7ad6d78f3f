using Xunit;

namespace Shared.Tests.activity;

public sealed class AccumulationTests
{
    [Theory]
    [InlineData(Accumulation.Repeated, 350, 2, 1, EActivityrRewardState.EABT_Enable)]
    [InlineData(Accumulation.Repeated, 350, 3, 0, EActivityrRewardState.EABT_Disable)]
    [InlineData(Accumulation.Once, 900, 0, 1, EActivityrRewardState.EABT_Enable)]
    [InlineData(Accumulation.Once, 900, 1, 0, EActivityrRewardState.EABT_Finish)]
    [InlineData(Accumulation.Once, 99, 0, 0, EActivityrRewardState.EABT_Disable)]
    public void ARepeatedRewardNeverEndsAndASingleOneIsDueOnce(
        int kind, int amount, int taken, int due, EActivityrRewardState state)
    {
        var row = new CSVActivity.Item { nParam1 = kind, nParam4 = 100 };

        Assert.Equal((due, state), (Accumulation.RewardsDue(row, amount, taken), Accumulation.State(row, 0, amount, taken, 0)));
    }

    [Fact]
    public void EachStepHasItsBit()
    {
        var row = new CSVActivity.Item { nParam1 = Accumulation.Steps, nParam4 = 1, nParam5 = 2, nParam6 = 3, nParam7 = 4 };

        Assert.Equal(
            [EActivityrRewardState.EABT_Finish, EActivityrRewardState.EABT_Enable, EActivityrRewardState.EABT_Finish,
                EActivityrRewardState.EABT_Disable],
            Enumerable.Range(0, 4).Select(step => Accumulation.State(row, step, 3, 0, 0b101)));
        Assert.Equal((4, 0), (Accumulation.Threshold(row, 3), Accumulation.Threshold(row, 14)));
    }
}
