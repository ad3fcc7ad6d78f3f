using Shared;
using velmorprotocol;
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
        var born = demo.Read<GameEvent>(demo.Received[1].Body).int64param![1];
        Assert.Equal(new DateTimeOffset(2030, 1, 1, 0, 0, 0, TimeSpan.FromHours(8)).ToUnixTimeSeconds(), born);
        demo.Wait(ProtocolType.SC_AVATAR_HINT);

        clock.Now += TimeSpan.FromHours(12);

        demo.Wait(ProtocolType.SC_CHALLENGE_ASSET);
        Assert.Equal(clock.Now.ToUnixTimeSeconds(), demo.Last<GameEvent>(ProtocolType.SC_GAME_EVENT).int64param![0]);
    }

    [Fact]
    public void OrdersComeBackUpToTheLimitOfTheRank()
    {
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Bots = 0, Clock = clock });
        using var demo = GameClient.Enter(host, "demo");
        var orders = demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder;
        var power = demo.Last<ReservedDataAsset>(ProtocolType.SC_RESERVED_ASSET).Int32Data![0];

        clock.Now += TimeSpan.FromMinutes(17);
        Assert.Equal(orders + 2, demo.Wait<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder);
        Assert.Equal(clock.Now.ToUnixTimeSeconds() - 60, demo.Wait(EGameEvent.GE_JUNLING_LAST_REWARD_TIME).int64param![0]);

        clock.Now += TimeSpan.FromDays(3);

        // The new day sends the assets too, and may come first.
        demo.Wait(EGameEvent.GE_JUNLING_LAST_REWARD_TIME);
        Assert.Equal(
            TestTables.With(() => CSVZhanliLevel.Instance().PassedBy(power + 1)!.nOrderLimit),
            demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder);
    }
}
