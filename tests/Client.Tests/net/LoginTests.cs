using Server;
using Xunit;

namespace Client.Tests.net;

/// <summary>The client's network against the real server.</summary>
public sealed class LoginTests : ServerTest
{
    [Fact]
    public void LogsInLosesTheServerAndComesBack()
    {
        Errors.Expect("server closed");
        Host host = Start();
        Enter();
        host.Dispose();
        Assert.True(Within(5, () => Game._resetRequested));
        Assert.False(SYSServerSystem.Instance().ConnectServer());

        Game._resetRequested = false;
        using Host second = Start();
        Enter();
        Game.Disconnect();

        // Gone between the question and its answer.
        Assert.True(SYSServerSystem.Instance().ConnectServer());
        Ask();
        Game.m_kConnector!.Disconnect();
        Enter();
        Assert.False(Game._resetRequested);
    }
}
