using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.game;

public sealed class GameSystemTests : MainScreenTest
{
    [Fact]
    public void AQuestionHoldsTheScreenUntilItsAnswerIsHeard()
    {
        Play("demo");
        SYSMsgWaitSystem.Release();
        Asker asker = new();
        asker.Init();
        asker.AskForAvatars();
        Assert.False(SYSMsgWaitSystem.Instance().CanShow());

        Assert.True(Within(5, () => asker.Heard is not null));
        Assert.NotEmpty(asker.Heard!.arrAvatarIcon!);
        Tick(3, 0.02f);
        Assert.Null(Scenes.Find("UI_BAFFLE_Prefab(Clone)"));
    }

    [Fact]
    public void ANewBootForgetsWhatASystemKnew()
    {
        Receive(ProtocolType.SC_GIFT_PACKAGE, new SCGiftPackgeAsset());
        Assert.NotNull(SYSGiftPackageSystem.Instance().GetGiftAsset());
        GameSystems.Release();
        Assert.Null(SYSGiftPackageSystem.Instance().GetGiftAsset());
    }

    /// <summary>The next one may have nothing to strengthen, and the bandits' season isn't open to everybody.</summary>
    [Fact]
    public void WhatWasFoundForAnAccountEndsWithIt()
    {
        Play("demo");
        Assert.True(UIMain.firstStrengthen);
        SYSBanditSystem.Instance().SetBanditInfoData(new BanditInfo { iTheme = 1 });
        Game.SYSClearData();
        Assert.Equal((false, null), (UIMain.firstStrengthen, SYSBanditSystem.Instance().GetBanditInfo()));
    }

    private sealed class Asker : GameSystem<Asker>
    {
        public SCAvatarInfo? Heard { get; private set; }

        public override void Init() => Listen<SCAvatarInfo>(ProtocolType.SC_AVATAR_INFO, info => Heard = info);

        public void AskForAvatars() => Ask(null, ProtocolType.CS_REQ_AVATAR_INFO, ProtocolType.SC_AVATAR_INFO);
    }
}
