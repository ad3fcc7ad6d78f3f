using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.city;

public sealed class PlayerInfoTests : MainScreenTest
{
    private static SYSPlayerAvatarIconSystem Avatars => SYSPlayerAvatarIconSystem.Instance();

    [Fact]
    public void AGeneralsPortraitIsChosenAndWorn()
    {
        Play("demo");
        Tap(nameof(UIMain.m_kBtnHead));
        Settle();
        Assert.Contains("Demo", Window<UICharacterInfo>(FULLSCREENUI.UI_CHAR_INFO).m_kLabName.text);
        Tap(nameof(UICharacterInfo.m_kBtnChangeHead));
        Settle();
        UIPlayerAvatarConfig window = Window<UIPlayerAvatarConfig>(FULLSCREENUI.UI_Player_Avatar_Config);
        Assert.Equal("Yours for good", window.m_kLabState.text);

        List<UIPlayerAvatarIcon.PlayerAvatarIconData> icons = Avatars.GetAllAvatarIconUIData();
        int general = icons.FindIndex(static icon => icon.nIconType == (int)EAvatarIconType.EAIT_CARD);
        window.m_kList.FindRealItem(general)!.Name = "General";
        Tap("General");
        Assert.Equal("Wear", window.m_kLabUse.text);
        Tap(nameof(UIPlayerAvatarConfig.m_kBtnUse));
        Assert.True(Within(5, () => window.m_kLabUse.text == "Worn"));
        Assert.Equal($"{icons[general].nIconCsvId}|2|201", Avatars.ParseSelfAvatarForPhp(Avatars.GetSelfAvatarData()));

        // The server doesn't let him wear a frame that he hasn't won.
        int changes = Avatars.GetSelfAvatarDirtyFlag();
        Avatars.RequestChangeAvatar(Avatars.FillSelfAvatar(1, 1, Avatars.GetAllAvatarFrameUIData()[^1].nFrameCsvId)!);
        Assert.True(Within(5, () => Avatars.GetSelfAvatarDirtyFlag() > changes));
        Assert.Equal(201, Avatars.GetSelfAvatarData().iAvatarFrame);
    }

    [Fact]
    public void KeysDontReachTheNameUnderTheQuestion()
    {
        Play("demo");
        Tap(nameof(UIMain.m_kBtnHead));
        Settle();
        Window<UICharacterInfo>(FULLSCREENUI.UI_CHAR_INFO).OnBtnChangeName();
        Settle();
        Tap(nameof(UIMessageBoxInput.m_kBtnInput));
        Widgets.UITextInput name = Scenes.All<UIMessageBoxInput>().Single().m_kBtnInput;
        GameLoop.Input.Type("Reed");
        foreach (int _ in new int[2])
        {
            GameLoop.Input.KeyDown(Key.Enter);
            GameLoop.Input.KeyUp(Key.Enter);
            Tick(5, 0.02f);
        }

        GameLoop.Input.Type("x");
        Settle();
        Assert.Equal(("Reed", 1), (name.value, Scenes.All<UIMessageBoxConfirm>().Length));

        // The field still has the focus when the question has gone.
        Scenes.Destroy(Scenes.All<UIMessageBoxConfirm>().Single().Owner);
        Settle();
        GameLoop.Input.Type("s");
        Settle();
        Assert.Equal("Reeds", name.value);
    }

    [Fact]
    public void TheSkillOrderBecomesThatOfTheTroops()
    {
        Play("demo");
        Tap(nameof(UIMain.m_kBtnHead));
        Settle();
        UICharacterInfo window = Window<UICharacterInfo>(FULLSCREENUI.UI_CHAR_INFO);
        window.OnSkillOrder();
        Settle();
        Assert.Equal(5, window.m_kSkillPanel.m_kWujianItems.Count);
        window.m_kSkillPanel.OnDefaultFight();
        Assert.True(Within(5, static () => PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)!.troops!
            .Select(static troop => troop.SkillPriority).SequenceEqual([1, 1 << 3, 1 << 6, 1 << 9, 1 << 12])));
    }

    [Theory]
    [InlineData("2", 1, "3|1|201")]
    [InlineData(" 214", 2, "214|2|201")]
    [InlineData("101|3|204|9", 1, "101|3|204")]
    [InlineData("101|5|204", 1, "")]
    [InlineData("101|3", 1, "")]
    [InlineData("a|3|204", 1, "")]
    public void AnAvatarIsReadFromItsText(string text, int kind, string read)
    {
        Errors.Expect("error FillSelfAvatarForPhp");
        Assert.Equal(read, Avatars.ParseSelfAvatarForPhp(Avatars.FillSelfAvatarForPhp(text, kind)));
    }

    [Fact]
    public void ANewFrameIsNewUntilItIsLookedAt()
    {
        Errors.Expect("207 has no time");
        Receive(ProtocolType.SC_AVATAR_INFO,
            new SCAvatarInfo { arrAvatarIcon = [0], arrAvatarFrame = [0], arrExpiredTime = [206, 500, 207] });
        Receive(ProtocolType.SC_GAME_EVENT, new GameEvent { eventtype = (int)EGameEvent.GE_AVATAR_ADD, intparam = [206] });
        Assert.True(
            Avatars.GetAllAvatarFrameUIData()[0] is { nFrameCsvId: 206, bNew: true, bCollected: true, nOutDateTime: 500 });
        Avatars.ResetNewFlag(EAvatarInfoType.EAST_AVATAR_FRAME);
        Assert.True(Avatars.GetNewAvatarFrameFlag());
        Avatars.SetCollectArray(206);
        Assert.False(Avatars.GetNewAvatarFrameFlag());
        Assert.True(Avatars.IsCollected(206));
    }
}
