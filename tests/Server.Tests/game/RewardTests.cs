using Shared;
using Xunit;

namespace Server.Tests.game;

public sealed class RewardTests : DemoTest
{
    /// <summary>A window that waits for a tap is kept for what is worth it.</summary>
    [Theory]
    [InlineData("give 5 0 30", true)]
    [InlineData("give 5 0 3000", false)]
    [InlineData("give 26 0 1", false)]
    public void ATrifleIsToldInPassing(string command, bool inPassing)
    {
        _demo.CatchUp();
        _demo.Received.Clear();
        Do(command);
        Assert.Equal(1, _demo.CountRewards());
        Assert.Equal(inPassing, !_demo.Received.Exists(static message => message.Id == ProtocolType.SC_NORMAL_REWARD_INFO));
    }
}
