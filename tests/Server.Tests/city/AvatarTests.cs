using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.city;

public sealed class AvatarTests
{
    private const int Mask = 102;
    private const int LampFrame = 206, PlainFrame = 201;

    [Fact]
    public void AFrameThatRunsOutLeavesThePictureAlone()
    {
        const int Icon = 105;
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Bots = 0, Clock = clock });
        using (var early = GameClient.Enter(host, "early"))
        {
            early.Command($"give {(int)ERewardType.RT_Avatar} {Mask} 1");
            early.Command($"give {(int)ERewardType.RT_Avatar} {Icon} 1");
            early.Command($"give {(int)ERewardType.RT_Avatar} {LampFrame} 1");
            Assert.Equal((Mask, LampFrame), Wear(early, Mask, LampFrame));
            clock.Now += TimeSpan.FromDays(31);
            Assert.Equal((Mask, PlainFrame), Worn(early.Wait<SelfAvatar>(ProtocolType.SC_SELF_AVATAR)));

            // One from before frames were taken off in time: the game still sends it with another picture.
            host.As(early, static turn => turn.Player.User.avatarInfo!.iAvatarFrame = LampFrame);
            Assert.Equal((Icon, PlainFrame), Wear(early, Icon, LampFrame));
            host.As(early, static turn => turn.Player.User.avatarInfo!.iAvatarFrame = LampFrame);
        }

        using var back = GameClient.Enter(host, "early");
        back.CatchUp();
        host.As(back, static turn => Assert.Equal((Icon, PlainFrame), Worn(turn.Player.User.avatarInfo!)));

        static (int, int) Wear(GameClient client, int icon, int frame)
        {
            client.CatchUp();
            client.Send(ProtocolType.CS_CHANGE_SELF_AVATAR, new SelfAvatar
            {
                iAvatarIcon = icon,
                iAvatarIconType = (int)EAvatarIconType.EAIT_NORMAL,
                iAvatarFrame = frame,
            });
            return Worn(client.Wait<SelfAvatar>(ProtocolType.SC_SELF_AVATAR));
        }

        static (int, int) Worn(SelfAvatar avatar) => (avatar.iAvatarIcon, avatar.iAvatarFrame);
    }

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
