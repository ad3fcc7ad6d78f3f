using Shared;
using Xunit;

namespace Server.Tests.game;

public sealed class DayTests
{
    [Fact]
    public void ANewDayReachesWhoIsInTheGame()
    {
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Bots = 0, Clock = clock });
        using var demo = GameClient.Enter(host, "demo");
        var born = demo.Read<velmorprotocol.GameEvent>(demo.Received[1].Body).int64param![1];
        Assert.Equal(new DateTimeOffset(2030, 1, 1, 0, 0, 0, TimeSpan.FromHours(8)).ToUnixTimeSeconds(), born);
        demo.Wait(ProtocolType.SC_AVATAR_HINT);

        clock.Now += TimeSpan.FromHours(12);

        demo.Wait(ProtocolType.SC_CHALLENGE_ASSET);
        Assert.Equal(clock.Now.ToUnixTimeSeconds(), demo.Read<velmorprotocol.GameEvent>(demo.Received.Last(message => message.Id == ProtocolType.SC_GAME_EVENT).Body).int64param![0]);
    }
}
