using Engine;
using Shared;
using Widgets;
using Workshop;
using Xunit;

namespace Client.Tests.ui;

public sealed class DialogTests : WindowTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void A_question_is_answered_once_and_goes()
    {
        var dialog = Manager.ShowConfirmAskUI("Spend 50?", "Spend", () => _heard.Add("yes"), () => _heard.Add("no"), "", null)!;
        var parts = dialog.Get<UIMessageBoxConfirm>()!;
        Assert.Equal(("[FFDB00]Spend 50?[-]", "Spend", "Cancel"),
            (parts.m_message.text, parts.m_kconfirmTxt.text, parts.m_kLabBtnCancel.text));
        Assert.Same(dialog, Manager.GetTopUI());

        // Beside the dialog nothing happens without a handler for it.
        UIFinger.Tap(parts.m_kBoxCollider);
        Tick(3, 0.02f);
        Assert.False(dialog.IsDestroyed);

        Tap("m_confirmBtn");
        Assert.Equal(["yes"], _heard);
        Assert.True(dialog.IsDestroyed);
        Assert.False(Manager.IsConfirmAskUIOpen());

        Manager.ShowConfirmAskUI("Sure?", "", () => _heard.Add("yes"), () => _heard.Add("no"), "", () => _heard.Add("closed"));
        Tap("m_cancelBtn");
        Assert.Equal(["yes", "no"], _heard);
    }

    [Fact]
    public void Of_two_questions_the_back_key_ends_the_one_in_front()
    {
        // A line that crosses the top meanwhile doesn't take the key.
        Manager.ShowNoticeUI("The ferry rests at noon.", 0);
        var below = Manager.ShowConfirmAskUI("One?");
        var front = Manager.ShowConfirmAskUI("Two?");
        Assert.Same(front, Manager.GetTopUI());
        Manager.GetTopUI()!.SendDown("OnReturn");
        Tick(2);
        Assert.Same(below, Manager.GetTopUI());
        Assert.True(Manager.IsConfirmAskUIOpen());
    }

    [Fact]
    public void A_question_that_is_taken_back_leaves_the_one_above_it_known()
    {
        WarUI.Ask("March?", static () => { });
        var above = Manager.ShowConfirmAskUI("Leave the game?");
        WarUI.Unask();
        Tick(2);
        Assert.Same(above, Manager.GetTopUI());
    }

    [Fact]
    public void On_Kakao_OK_stands_left_of_Cancel_and_alone_in_the_same_place()
    {
        SdkInterface sdk = new();
        sdk.Data.ChannelType = 1000;
        Game.Use(sdk);
        var both = Manager.ShowConfirmAskUI("Sure?", "", null, null, "", null)!.Get<UIMessageBoxConfirm>()!;
        var alone = Manager.ShowConfirmAskUI("Update.", "Update", null)!.Get<UIMessageBoxConfirm>()!;
        Tick(2);
        Assert.True(both.m_confirmBtn.Transform.LocalPosition.X < both.m_cancelBtn.Transform.LocalPosition.X);
        Assert.Equal(both.m_confirmBtn.Transform.LocalPosition, alone.m_confirmBtn.Transform.LocalPosition);
    }

    [Fact]
    public void The_back_key_passes_a_notice_and_stops_at_a_message_with_a_button()
    {
        var mail = Manager.ShowUI(FULLSCREENUI.UI_MAIL, 0, 0);
        var notice = Manager.ShowMessageUI("Not enough.", MessageBoxType.Normal)!;
        Assert.Same(mail, Manager.GetTopUI());

        Scenes.Destroy(notice);
        Tick(1);
        Assert.Same(Manager.ShowMessageUI("Enough?", () => _heard.Add("yes")), Manager.GetTopUI());
    }

    [Fact]
    public void The_back_key_presses_the_button_of_a_message_beside_which_a_notice_stands()
    {
        Manager.ShowMessageUI("A fine attribute!", MessageBoxType.Normal);
        Manager.ShowMessageUI("Top quality!", () => _heard.Add("OK"), "OK", MessageBoxType.Normal);
        Tick(3);
        Assert.True(UIBackKey.TapFront());
        Tick(3);
        Assert.Equal(["OK"], _heard);
    }

    [Fact]
    public void A_message_that_goes_with_its_scene_lets_the_next_one_come()
    {
        Scenes.Destroy(Manager.ShowMessageUIOnlyOne("Top quality!", () => _heard.Add("OK"), "OK"));
        Tick(1);
        Assert.Empty(_heard);
        Assert.False(Manager.m_bIsMessageOpenOnlyOne);
    }

    [Fact]
    public void Space_and_Enter_stand_for_the_golden_button_but_not_while_a_text_is_typed()
    {
        foreach (var key in new[] { Key.Space, Key.Enter })
        {
            Manager.ShowConfirmAskUI("Sure?", "", () => _heard.Add($"{key}"), () => _heard.Add("no"), "", null);
            Press(key);
        }

        // One key too many ends neither a battle nor the game.
        Manager.AskBeforeLoss("Leave?", () => _heard.Add("left"), () => _heard.Add("stayed"));
        Press(Key.Space);

        Manager.ShowInputUI(null, "Name", "", null, text => _heard.Add(text), null, 1, 9, ERewardType.RT_None, 0, null, true);
        Tick(3);
        Tap(nameof(UIMessageBoxInput.m_kBtnInput));
        Press(Key.Space);
        Assert.Equal(["Space", "Enter", "stayed"], _heard);
    }

    /// <summary>What opens takes the text away or only covers it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_question_that_opens_over_a_text_is_not_answered_by_the_line_that_is_written(bool endsTheText)
    {
        Manager.ShowInputUI(null, "Name", "", null, text => _heard.Add(text), null, 1, 9, ERewardType.RT_None, 0, null, true);
        Tick(3);
        Tap(nameof(UIMessageBoxInput.m_kBtnInput));
        GameLoop.Input.Type("W");
        Tick();
        Ask();
        UITextInput.Selection!.Focused = !endsTheText;
        Hit(Key.E, Key.Space, Key.L, Key.Space, Key.T, Key.Enter);
        Assert.Empty(_heard);

        // Enter has ended the line.
        Hit(Key.Enter);
        Assert.Equal(["yes"], _heard);

        // Without a text no letter delays an answer.
        UITextInput.Selection?.Focused = false;
        Ask();
        Hit(Key.W, Key.Space);
        Assert.Equal(["yes", "yes"], _heard);

        void Ask()
        {
            Manager.ShowConfirmAskUI("In?", "", () => _heard.Add("yes"), () => _heard.Add("no"), "", null);
            Tick(6);
        }

        static void Hit(params Key[] keys)
        {
            foreach (var key in keys)
            {
                GameLoop.Input.KeyDown(key);
                Tick();
                GameLoop.Input.KeyUp(key);
                Tick(4);
            }
        }
    }

    private static void Press(Key key)
    {
        Tick(3);
        GameLoop.Input.KeyDown(key);
        Tick(2);
        GameLoop.Input.KeyUp(key);
        Tick(3);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Ctrl_and_Space_change_the_input_method_and_press_no_button(bool isSpaceLetGoFirst)
    {
        Manager.ShowConfirmAskUI("Sure?", "", () => _heard.Add("yes"), () => _heard.Add("no"), "", null);
        Tick(3);
        GameLoop.Input.KeyDown(Key.LeftControl);
        GameLoop.Input.KeyDown(Key.Space);
        Tick(2);
        GameLoop.Input.KeyUp(isSpaceLetGoFirst ? Key.Space : Key.LeftControl);
        Tick(2);
        GameLoop.Input.KeyUp(isSpaceLetGoFirst ? Key.LeftControl : Key.Space);
        Tick(3);
        Assert.Empty(_heard);
    }

    [Fact]
    public void Notices_stack_and_go_by_themselves()
    {
        var box = Manager.ShowMessageUI("One", MessageBoxType.Normal)!;
        Tick(10, 0.05f);
        var first = box.GetBelow<UIMessageBoxItem>()!;
        MessageHelper.Broadcast(MessageName.MN_MessageBox_Update, "Two", MessageBoxType.Normal);
        Tick(10, 0.05f);
        Assert.Equal(2, box.GetAllBelow<UIMessageBoxItem>().Length);
        Assert.Equal(first.m_kNomalBg.height + 15, first.Transform.LocalPosition.Y, 0.5f);
        Assert.True(Manager.IsMessageUIOpen());

        UT_TimeSystem.Instance().m_uiServerTime += 3;
        Tick(2);
        Assert.True(box.IsDestroyed);
        Assert.False(Manager.IsMessageUIOpen());
    }

    [Fact]
    public void A_notice_goes_in_time_when_a_logout_has_put_the_clock_back()
    {
        var box = Manager.ShowMessageUI("One", MessageBoxType.Normal)!;
        Tick(1);
        UT_TimeSystem.Instance().m_uiServerTime -= 1200;
        Tick(1);
        Assert.False(box.IsDestroyed);
        UT_TimeSystem.Instance().m_uiServerTime += 3;
        Tick(2);
        Assert.True(box.IsDestroyed);
    }

    [Fact]
    public void The_wait_screen_holds_touches_until_the_answer()
    {
        var waits = SYSMsgWaitSystem.Instance();
        waits.DisableScreenWaitForMsg(700, 0.1f, 5);
        waits.DisableScreenWaitForMsg(701, 0.1f, 5);
        var screen = Assert.Single(Scenes.All<UIBaffle>());
        Assert.False(screen.m_kBtn!.Active);
        Tick(2);
        Assert.Equal((true, false), (screen.m_kBtn.Active, screen.m_kObjShow!.Active));

        MessageDispatcher.Instance().ProcessMsg(701, Stream.Null);
        Tick();
        Assert.False(screen.IsDestroyed);
        MessageDispatcher.Instance().ProcessMsg(700, Stream.Null);
        Tick();
        Assert.True(screen.IsDestroyed);
        Assert.True(waits.CanShow());

        // A refusal ends it too: the answer won't come.
        waits.DisableScreenWaitForMsg(700, 0.1f, 5);
        Receive(Shared.ProtocolType.SC_GAME_EVENT, new velmorprotocol.GameEvent
        {
            eventtype = (int)Shared.EGameEvent.GE_PopMessageBox,
            strparam = ["Refused_SoldOut"],
        });
        Tick();
        Assert.Empty(Scenes.All<UIBaffle>());

        waits.DisableScreenWaitFor2Msg(700, 701, 0.1f, 4);
        screen = Assert.Single(Scenes.All<UIBaffle>());
        Tick(32);
        Assert.True(screen.m_kObjShow!.Active);
        Tick(12);
        Assert.True(screen.IsDestroyed);
    }

    [Fact]
    public void The_question_about_a_lost_connection_lies_under_no_wait()
    {
        Errors.Expect("The connection to the game server is lost");
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg(700, 0.1f, 60);
        Tick(2);
        Game.OnConnectionLost();
        Tick(2);
        Assert.Empty(Scenes.All<UIBaffle>());
        Assert.True(Manager.IsConfirmAskUIOpen());
    }

    [Fact]
    public void A_wait_that_came_over_another_ends_together_with_it()
    {
        var waits = SYSMsgWaitSystem.Instance();
        waits.DisableScreenWaitForMsg(700, 0.1f, 60);
        Tick(151, 0.01f);
        waits.DisableScreenWaitForMsg(701, 0.1f, 60);
        Assert.Equal(2, Scenes.All<UIBaffle>().Length);
        waits.DestroyOpenedBaffle();
        Tick();
        Assert.Empty(Scenes.All<UIBaffle>());
    }

    [Fact]
    public void Of_several_rewards_the_chosen_one_is_named()
    {
        List<ResData> rewards =
            [new Reward(ERewardType.RT_Money, 0, 5).Shown(), new Reward(ERewardType.RT_CardSoul, 0, 5).Shown()];
        var dialog = Manager.ShowChooseRewardUI(rewards, choice => _heard.Add($"{choice}"))!.Get<UIChooseReward>()!;
        Tap("m_kBtnConfirm");
        Assert.False(Manager.IsConfirmAskUIOpen());
        foreach (var place in new[] { 0, 1 })
        {
            dialog.SelectItem(place);
            Assert.Equal(SYSInfoSystem.Instance().GetResourceName(rewards[place].eType, 0, 0, 0), dialog.m_kLabName.text);
        }

        Tap("m_kBtnConfirm");
        Tap("m_confirmBtn");
        Assert.Equal(["1"], _heard);
    }

    [Fact]
    public void The_wait_screen_tells_one_answer_of_an_event_from_another()
    {
        const int Event = 900;
        SYSMsgWaitSystem.Instance().DisableScreenWaitForGameEvent(Event, 0.1f, 5, 1, 7);
        var screen = Assert.Single(Scenes.All<UIBaffle>());
        foreach (var (values, ends) in new (List<int>, bool)[] { ([7], false), ([7, 8], false), ([0, 7], true) })
        {
            Receive(Shared.ProtocolType.SC_GAME_EVENT, new velmorprotocol.GameEvent { eventtype = Event, intparam = values });
            Tick();
            Assert.Equal(ends, screen.IsDestroyed);
        }
    }

    [Fact]
    public void A_name_is_checked_and_asked_about()
    {
        var dialog = Manager.ShowInputUI(null, "Name your troop", "", name => name == "Reed" ? "" : "No", _heard.Add, null, 1, 5,
            Shared.ERewardType.RT_Money, -1, null, false)!;
        var input = dialog.Get<UIMessageBoxInput>()!;
        Assert.Equal("1 to 5 characters", input.m_kBtnInput.HintLabel!.text);
        Assert.Equal((false, false), (input.m_kObjPrice.Active, input.m_kBtnRandom.Active));
        foreach (var refused in new[] { "", "Too long", "Other" })
        {
            input.m_kBtnInput.value = refused;
            Tap("m_kBtnConfirm");
            Assert.Empty(Scenes.All<UIMessageBoxConfirm>());
        }

        input.m_kBtnInput.value = "Reed";
        Tap("m_kBtnConfirm");
        Tap("m_cancelBtn");
        Assert.Empty(_heard);
        Tap("m_kBtnConfirm");
        Tap("m_confirmBtn");
        Assert.Equal(["Reed"], _heard);
        Assert.True(dialog.IsDestroyed);
    }

    /// <summary>Otherwise the key would close the page below it. The show after a passed road ends by itself.</summary>
    [Fact]
    public void A_popup_that_the_manager_does_not_know_takes_the_back_key()
    {
        var known = WindowTable.Layouts().Values.Append("Prefab/UI_Auto_Fight_Animation").ToHashSet();
        Assert.DoesNotContain(LayoutFiles.All, file => LayoutFiles.PathOf(file) is var path
            && path.StartsWith("Prefab/", StringComparison.Ordinal) && !known.Contains(path)
            && File.ReadAllText(Checkout.File(file)) is var text
            && text.Contains("<popup", StringComparison.Ordinal) && !text.Contains("UIBackKey", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("-7", 7)]
    [InlineData("letters", 1)]
    [InlineData("99", 10)]
    [InlineData("99999999999", 10)]
    public void A_number_stays_in_its_range(string typed, int value)
    {
        var field = new SceneObject("field");
        field.SetActive(false);
        var number = field.Add<UIInputNumber>();
        number.mInput = UITree.Add(field, "input").Add<UITextInput>();
        (number.subBtn, number.addBtn) = (UITree.Add(field, "less"), UITree.Add(field, "more"));
        number.subBtn.Add<UIFill>();
        field.SetActive(true);
        var told = 0;
        number.SetParam(10, 1, null, null, n => told = n);
        number.mInput.value = typed;
        Assert.Equal((value, value), (number.GetValue(), told));
        Assert.Equal(value == 1, number.subBtn.Get<UIWidget>()!.Greyed);
    }
}
