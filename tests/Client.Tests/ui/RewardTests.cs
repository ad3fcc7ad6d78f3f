using System.Numerics;
using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.ui;

public sealed class RewardTests : WindowTest
{
    private readonly SceneObject _window;

    public RewardTests()
    {
        _window = new SceneObject("window") { Layer = Layers.NewUI };
        _window.Add<UIScreenRoot>();
        _window.Add<UIDrawPanel>();
    }

    [Theory]
    [InlineData(ERewardType.RT_Card, 1, "")]
    [InlineData(ERewardType.RT_Weapon, 1, "")]
    [InlineData(ERewardType.RT_Card, 3, "x3")]
    [InlineData(ERewardType.RT_CardSoul, 1, "x1")]
    [InlineData(ERewardType.RT_CardSoul, 0, "")]
    [InlineData(ERewardType.RG_Spirit, 5, "")]
    public void An_icon_tells_the_count_where_it_matters(ERewardType type, int count, string text)
    {
        var icon = UIIcons.Make(_window)!;
        icon.SetResData(new ResData { eType = type, kParam = [1, 0], nCount = count });
        Assert.Equal(text, icon.m_kLabResCount!.text);
    }

    [Fact]
    public void An_icon_answers_taps_only_when_its_owner_wants_it()
    {
        var icon = UIIcons.Make(_window)!;
        icon.SetResData(new ResData { eType = ERewardType.RT_CardSoul, nCount = 5 });
        Tick(2, 0.02f);
        Assert.NotNull(UIFinger.Tap(icon.Owner));

        icon.SetTip(1, ETipPosititon.ETC_Nomarl);
        Assert.Null(UIFinger.Tap(icon.Owner));
        Tick(3, 0.02f);
        var tip = Assert.Single(Scenes.All<UITip>());
        Assert.True(tip.m_kPanelCommon!.Owner.Active);
        tip.CloseUI();
        Tick();

        var heard = 0;
        icon.SetClickFunc(param => heard = param, 7);
        icon.OnClick();
        Assert.Equal(7, heard);
        Assert.Empty(Scenes.All<UITip>());
    }

    [Fact]
    public void A_row_hands_over_the_rewards_that_were_chosen()
    {
        List<int>? sent = null;
        var row = Manager.GetCommonRewardItem(_window)!;
        row.SetData(new ComRewardData
        {
            kListData = [.. Enumerable.Range(1, 4).Select(i => new ResData { eType = ERewardType.RT_CardSoul, nCount = i })],
            eState = EActivityrRewardState.EABT_Enable,
            eCanChoose = EGetRewardType.ERT_Choose,
            nMaxChooseCount = 2,
            kListIntParams = [4, 5],
            m_kEventClickButton = (_, _, chosen) => sent = chosen,
        }, ECommonRewardItemType.ECRIT_Small_3);

        row.SelectReward(3);
        row.OnGetReward();
        Assert.Empty(Scenes.All<UIMessageBoxConfirm>());
        row.SelectReward(0);
        row.SelectReward(1);
        row.OnGetReward();
        Scenes.All<UITip>().ToList().ForEach(tip => tip.CloseUI());
        Tap("m_confirmBtn");
        Assert.Equal([3, 0], sent);
    }

    [Fact]
    public void The_reward_window_asks_in_front_of_its_rows_and_hears_only_its_latest_feature()
    {
        var bought = 0;
        Manager.ShowCommonRewardUI(null, "Holiday", 3, MessageName.MN_Holiday_RefreshData, ECommonWindowSize.EWS_Big_Three);
        Manager.ShowCommonRewardUI(Panels("First"), "Gifts", 0, MessageName.MN_Gift_Refresh, ECommonWindowSize.EWS_Big_Three);
        MessageHelper.Broadcast(MessageName.MN_Gift_Refresh, Panels("Second"));
        MessageHelper.Broadcast(MessageName.MN_Holiday_RefreshData, Panels("Stale"));
        Tick(10);
        var rows = Scenes.All<UICommonRewardItem>();
        Assert.All(rows, static row => Assert.Equal("Second", row.m_kLabDesc!.text));

        Assert.Null(UIFinger.Tap(rows[0].Owner.GetBelow<UICommonButton>()!.Owner));
        Tick(5);
        Tap("m_confirmBtn");
        Assert.Equal(1, bought);

        GameLoop.Input.Press(new Vector2(20, 20));
        GameLoop.Input.Release(new Vector2(20, 20));
        Tick(3);
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_Common_Reward));

        List<ComRewardPanelData> Panels(string title) =>
            [new() { ePanelType = ComRewardPanelType.ECRPT_StageReward, kListReward = [Row(title), Row(title), Row(title)] }];

        ComRewardData Row(string title) => new()
        {
            strTitle = title,
            eState = EActivityrRewardState.EABT_Enable,
            ePriceType = ERewardType.RT_Money,
            nPriceNum = 50,
            kListIntParams = [1, 2],
            m_kEventClickButton = (_, _, _) => bought++,
        };
    }

    [Fact]
    public void Many_rewards_come_in_pages()
    {
        var box = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_REWARD_Box_Prefab", true, false)!.Get<UIRewardBox>()!;
        var closed = 0;
        box.SetClosedHandle(() => closed++);
        box.SetData([.. Enumerable.Range(0, 21).Select(i => new ResData { eType = ERewardType.RT_CardSoul, nCount = i })],
            "Spoils", false, false);
        Assert.Equal(20, Icons());
        Tick(1, 0.02f);
        Assert.All(box.Owner.GetAllBelow<UIResIcon>()[1..], static icon => Assert.Equal(0, icon.Owner.Get<UIWidget>()?.Alpha));
        Tick(35);
        Assert.Equal((1, "Spoils"), (Icons(), box.m_kTitle.text));

        // In its first second the box stays, whatever is tapped.
        box.Owner.SetActive(false);
        box.Owner.SetActive(true);
        box.OnClose(null);
        Assert.Equal((1, true), (closed, box.Owner.Active));
        UT_TimeSystem.Instance().m_uiServerTime += 2;
        box.OnClose(null);
        Assert.False(box.Owner.Active);

        int Icons() => box.Owner.GetAllBelow<UIResIcon>().Length;
    }

    [Fact]
    public void A_widget_has_one_marker()
    {
        var button = UITree.Add(_window, "button");
        button.Add<BoxCollider>().Size = new Vector3(90, 60, 0);
        UIPromptManager.BindPrompt(button, 3, false);
        UIPromptManager.BindPrompt(button, 12, true);
        var marker = Assert.Single(button.GetAllBelow<UIPrompt>());
        Assert.Equal(("nFull", new Vector3(45, 30, 0)), (marker.m_kSprNum!.Sprite, marker.Transform.LocalPosition));
        UIPromptManager.BindPrompt(button, 0, false);
        Assert.False(marker.Owner.Active);
    }

    [Fact]
    public void Chests_stand_where_their_stages_are()
    {
        var bar = Manager.GetNormalSliderBoxUI(_window)!;
        var claimed = (0, 0);
        var stages = CSVPhaseReward.Instance().m_kItems.Values.Take(3).ToList();
        bar.SetRewardData(9);
        bar.SetData([.. stages.Select(stage => stage.id).Reverse()], stages[1].nLimit, "01", default, 300,
            (id, stage) => claimed = (id, stage));
        var chests = bar.Owner.GetAllBelow<UINormalSliderBoxItem>();
        Assert.Equal(stages.Select(stage => 300 * stage.nLimit / stages[2].nLimit),
            chests.Select(chest => (int)MathF.Round(chest.Transform.LocalPosition.X)));
        Assert.Equal(["UI/Icon/icon_copper_open_tex", "UI/Icon/icon_silver_tex", "UI/Icon/icon_gold_tex"],
            chests.Select(chest => chest.GetBoxTexName()));
        Tick(2, 0.02f);
        Assert.Null(UIFinger.Tap(chests[1].Owner));
        Tick(3, 0.02f);
        Assert.Equal((9, stages[1].id), claimed);
    }

    [Fact]
    public void Power_counts_up_and_the_popup_goes()
    {
        Manager.ShowZhanliUpUI(1000, 1100);
        var popup = Assert.Single(Scenes.All<UIZhanliUpgrade>());
        Tick(8, 0.02f);
        Assert.Equal("1,100", popup.m_kLabZhanli!.text);
        UT_TimeSystem.Instance().m_uiServerTime += 4;
        Tick(2, 0.02f);
        Assert.False(Manager.IsUIZhanliUpOpen());
    }

    [Fact]
    public void A_row_of_sprites_has_its_middle_at_the_anchor()
    {
        var row = UITree.Add(_window, "row").Add<UIAtlasTypography>();
        row.m_kSpriteList = [.. Enumerable.Range(0, 3).Select(_ => UITree.Add(row.Owner, "digit").Add<UISprite>())];
        row.m_kSpriteList.ForEach(sprite => sprite.SetSize(20, 30));
        row.Show(["Num1", "Num2", "Num3"], 4, true);
        Assert.Equal([-30f, -14f, 2f], row.m_kSpriteList.Select(sprite => sprite.Transform.LocalPosition.X));
    }

    [Fact]
    public void A_tuned_layout_is_written_and_put_back()
    {
        Errors.Expect("job down");
        var helper = _window.Add<UIDataHelper>();
        var part = UITree.Add(UITree.Add(_window, "frame"), "title");
        part.Transform.LocalPosition = new Vector3(12, -3.5f, 0);
        helper.WriteUIDataInfo();
        part.Transform.LocalPosition = default;
        helper.ReadUIDataInfo();
        Assert.Equal(new Vector3(12, -3.5f, 0), part.Transform.LocalPosition);
    }
}
