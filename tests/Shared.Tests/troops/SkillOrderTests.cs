using Xunit;

namespace Shared.Tests.troops;

public sealed class SkillOrderTests
{
    /// <summary>Generals of one quality and level are equally strong.</summary>
    [Fact]
    public void EachOfEqualCommandersGetsAGroupOfHisOwn() => Assert.Equal(
        [SkillOrder.FirstOfGroup(2), SkillOrder.FirstOfGroup(0), 0, SkillOrder.FirstOfGroup(3), SkillOrder.FirstOfGroup(1)],
        SkillOrder.Recommended([900, 1200, 0, 700, 1200]));
}
