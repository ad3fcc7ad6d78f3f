using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.net;

public sealed class HostileClientTests
{
    private static readonly velmorSerializer _serializer = new();

    private static byte[] Login => FrameCodec.Encode((int)ProtocolType.N_CS_LOGIN, 0, _serializer.Serialize(new NCSLogin { serverid = 1, vesionid = 0x4E06AC05, strAID = "new" }));

    public static TheoryData<string, byte[]> Attacks => new()
    {
        { "a length shorter than the header", [0, 9, 0, 0, 0, 0] },
        { "a body beyond the limit", [0xFF, 0xFF, 0, 0, 0, 7, .. new byte[0xFFF9]] },
        { "bodies that nobody can read", [.. Enumerable.Repeat(FrameCodec.Encode((int)ProtocolType.N_CS_LOGIN, 0, [0x08]), 30).SelectMany(frame => frame)] },
        { "a flood", [.. Enumerable.Repeat(FrameCodec.Encode((int)ProtocolType.CS_HEART_BEAT, 0, []), 1000).SelectMany(frame => frame)] },
        { "a flood behind a login", [.. Login, .. Enumerable.Repeat(FrameCodec.Encode((int)ProtocolType.CS_TIME_SYNC, 0, []), 1000).SelectMany(frame => frame)] },
    };

    [Theory]
    [MemberData(nameof(Attacks))]
    public void IsClosedAndHarmsNobodyElse(string attack, byte[] bytes)
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var honest = GameClient.Enter(host, "demo");
        using var hostile = new GameClient(host.GamePort);

        hostile.SendBytes(bytes);

        hostile.ReadToEnd();
        honest.Send(ProtocolType.CS_TIME_SYNC);
        Assert.True(honest.Wait(EGameEvent.GE_ServerTime) is not null, attack);
    }

    [Fact]
    public void OneThatNeverLogsInIsClosed()
    {
        using var host = TestHost.Start(options => options with { Bots = 0, Limits = options.Limits with { ToLogIn = TimeSpan.FromMilliseconds(100) } });
        using var silent = new GameClient(host.GamePort);

        Assert.Empty(silent.ReadToEnd());
    }

    [Fact]
    public void TooManyAreTurnedAway()
    {
        using var host = TestHost.Start(options => options with { Bots = 0, Limits = options.Limits with { SessionsPerAddress = 1 } });
        using var first = GameClient.Enter(host, "demo");
        using var second = new GameClient(host.GamePort);

        Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], second.ReadToEnd());
    }
}
