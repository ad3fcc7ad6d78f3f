using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.city;

public sealed class AvatarTests
{
    private const int Mask = 102;
    private const int LampFrame = 206;

    [Fact]
    public void APortraitThatIsOwnedAlreadyBecomesDiamondsAndAFrameForSomeDaysLastsLonger()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = GameClient.Enter(host, "early");
        var diamonds = early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).money;
        var (mask, frame) = TestTables.With(static () =>
            (CSVAvatar.Instance().GetItem(Mask)!, CSVAvatar.Instance().GetItem(LampFrame)!));
        Assert.True(Reward.TryParse(mask.strDecomposeReward, out var worth) && worth.Kind == ERewardType.RT_Money);

        early.Command($"give {(int)ERewardType.RT_Avatar} {Mask} 3");
        Assert.Equal([Mask], early.Wait(EGameEvent.GE_AVATAR_ADD).intparam);
        Assert.Equal([Mask], early.Wait(EGameEvent.GE_AVATAR_DECOMPOSE).intparam);
        early.CatchUp();
        Assert.Equal(diamonds + (2 * worth.Count), early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).money);

        early.Command($"give {(int)ERewardType.RT_Avatar} {LampFrame} 1");
        var end = Ends();
        early.Command($"give {(int)ERewardType.RT_Avatar} {LampFrame} 1");
        Assert.Equal(end + (int)(frame.nDurationTime * TimeSpan.SecondsPerDay), Ends());

        int Ends() => early.Wait<SCAvatarInfo>(ProtocolType.SC_AVATAR_INFO).arrExpiredTime![1];
    }
}
