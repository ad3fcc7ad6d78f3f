using Client.Tests.city;
using Engine;
using Xunit;

namespace Client.Tests.game;

public sealed class RehearsalTests : MainScreenTest
{
    [Fact]
    public void NothingOfTheRehearsalIsSeenOrStays()
    {
        Play("demo");
        Settle();
        var (parts, texts) = (Scenes.All<Component>().Length, Texts());

        Assert.True(Rehearsal.Play());
        Tick(1, 0.02f);

        Assert.Equal(texts, Texts());
        Assert.Equal(parts, Scenes.All<Component>().Length);
    }
}
