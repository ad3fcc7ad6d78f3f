using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.story;

public sealed class StoryTests : MainScreenTest
{
    private const int ExtraLine = 3;

    private static SYSTaskSystem Story => SYSTaskSystem.Instance();

    private static UIDialog Dialog => Window<UIDialog>(FULLSCREENUI.UI_Dialog);

    private static bool IsTalking => Manager.IsUIOpen(FULLSCREENUI.UI_Dialog, true);

    [Fact]
    public void ATalkIsTypedAndTappedThrough()
    {
        PlayAt(1);
        Assert.Equal("Ferrywarden Ru:", Dialog.m_kLabName.text);
        Assert.StartsWith("You are", Dialog.m_kLabContent.text);
        Assert.DoesNotContain("breakfast", Dialog.m_kLabContent.text);

        TapOn(1);
        Assert.Equal("You are awake. Good. The empire is dead, breakfast is not.", Dialog.m_kLabContent.text);
        TapOn(2);
        Assert.Equal("Eat. Then look at the river and tell me what is missing.", Dialog.m_kLabContent.text);
        TapOn(2);
        Assert.Equal((2, "Beginner:", "The ferry."),
            (Story.GetCurrentTaskIndex(), Dialog.m_kLabName.text, Dialog.m_kLabContent.text));
    }

    [Fact]
    public void SkippingStopsAtTheChoiceOfTheFirstGeneral()
    {
        PlayAt(5);
        Tap(nameof(UIDialog.m_kCloseBt));
        Settle();
        Assert.Equal((8, false, false), (Story.GetCurrentTaskIndex(), IsTalking, Screen.Owner.Active));

        var offers = Window<UIFirstCardSelect>(FULLSCREENUI.UI_PICK_FIRST_CARD);
        offers.OnCharBtnClick(offers.m_kBtnChar[2]);
        Assert.StartsWith("A long spear, a fast horse, a short discussion.\n\nSkill: \n", offers.m_kLabDesc.text);
        Assert.DoesNotContain(offers.m_kColliders, static area => area.Enabled);
        Tap(nameof(offers.m_kBtnCharSelectOK));
        Settle();
        Assert.StartsWith("That one?", Dialog.m_kLabContent.text);
    }

    [Fact]
    public void AGuidesTalkShowsColourAtOnceAndLeavesTheStoryAlone()
    {
        Play(Beginner);
        var step = Story.GetCurrentTaskIndex();
        Manager.ShowUI(FULLSCREENUI.UI_Dialog, false, 0, 0, null, null);
        Dialog.ShowStoryGuide(new CSVStoryGuide.Item { speakerID = 1002, talkBG = "", talkInfo = "[ff0000]Halt[-] there||" });
        Assert.True(Within(1, static () => Dialog.m_kLabContent.text != ""));
        Assert.StartsWith("[ff0000]Halt[-]", Dialog.m_kLabContent.text);

        Settle();
        TapOn(1);
        Assert.Equal((false, step), (IsTalking, Story.GetCurrentTaskIndex()));
    }

    [Fact]
    public void ASavePointIsReportedAgainOnlyAfterAWhile()
    {
        Play(Beginner);
        var (savePoint, reports) = (Story.GetCurrentTaskIndex() - 1, 0);
        MessageHelper.AddListener<int>(MessageName.MN_StoryFinishMsgSend, _ => reports++);
        foreach (var (seconds, expected) in new[] { (0, 1), (5, 1), (2, 2) })
        {
            Tick(seconds * 10);
            Story.TaskFinished(savePoint);
            Assert.Equal(expected, reports);
        }

        Tick(2);
        Assert.Equal((savePoint + 1, false), (Story.GetCurrentTaskIndex(), Story.GetWaitingState()));
    }

    [Fact]
    public void ALevelsTalkKeepsOutOfOtherBattlesThatNameItsNumber()
    {
        MeetATalk();
        Assert.All(Enum.GetValues<EBattleType>(), static type =>
        {
            SYSBattleSystem.Instance().m_iBattleType = (int)type;
            Assert.Equal(type == EBattleType.EBT_PVE, Story.GetDialogShow());
        });
    }

    [Fact]
    public void ATalkWhoseSavePointIsRefusedLetsGoOfTheBattle()
    {
        var step = MeetATalk();
        step.nSaveAnchor = 1;
        Errors.Expect("Refused_StoryOrder");
        Story.TaskFinished(step.id);
        step.nSaveAnchor = 0;
        Settle();
        Assert.False(Story.GetDialogShow());

        SYSBattleSystem.Instance().m_kRecordData = new BattleData();
        Assert.True(Story.GetDialogShow());
    }

    [Fact]
    public void AnExtraLineNeverGoesBack()
    {
        foreach (var (finished, current) in new[] { (0, 20001), (20007, 20008), (20003, 20008) })
        {
            Receive(ProtocolType.SC_DATA_HOLIDAY_TASKS, new SCDataMyTasks { taskType = ExtraLine, finishedtaskid = finished });
            Assert.Equal(current, Story.GetExCurrentTaskIndex(ExtraLine));
        }
    }

    /// <summary>
    /// A level without a save-point would leave the task button on a level that is won,
    /// and a skip over one would run ahead.
    /// </summary>
    [Fact]
    public void EveryLevelHasItsSavePointAndNoSkipCrossesOne()
    {
        var steps = CSVStory.Instance().m_kItems.Values.ToList();
        Assert.All(steps, static step => Assert.Equal(step.nType, (step.id / 10000) + 1));
        var levels = CSVLevel.Instance().m_kItems.Values.Where(static level => level.nType == (int)EGuanQiaType.GQ_Normal);
        var victories = steps.Where(static step =>
            step is { nType: 1, nSaveAnchor: 1, nTrigerType: (int)StoryTrigger.Victory or (int)StoryTrigger.OtherVictory });
        Assert.Equal(levels.Select(static level => level.id), victories.Select(static step => step.nLocation));
        Assert.DoesNotContain(steps.Zip(steps.Skip(1)), static pair => pair.First is { nSaveAnchor: 1, nRewardType: 0 }
            && (pair.First.nTrigerType, pair.First.nNextNPCID) == (pair.Second.nTrigerType, pair.Second.nNextNPCID));
    }

    [Theory]
    [InlineData(2, 3, 1)]
    [InlineData(4, 2, 6)]
    [InlineData(2, 99, -1)]
    public void TheWayToAnotherCityBeginsInThisOne(int from, int to, int way) =>
        Assert.Equal(way, SYSAreaPathSystem.Instance().GetEnterID(from, to));

    /// <summary>The battle of a level that begins with a talk.</summary>
    private CSVStory.Item MeetATalk()
    {
        var step = CSVStory.Instance().m_kItems.Values.First(static row => row is { nTrigerType: 2, nLocation: > 0 });
        PlayAt(step.id);
        GameGlobalData.Instance().SetPlayerLocation(ELocationType.LT_BattleScene, 0);
        var battle = SYSBattleSystem.Instance();
        (battle.m_iBattleType, battle.m_kRecordData) = ((int)EBattleType.EBT_PVE, new BattleData());
        battle.m_kSCBattleInfo = new BattleInfo { iparam = [step.nLocation] };
        battle.SetCurBattleDialogState(BATTLE_CONVERSATION.BC_BATTLE_START_CONVERSATION);
        return step;
    }

    private static void TapOn(int times)
    {
        for (var i = 0; i < times; i++)
        {
            Tap(nameof(UIDialog.m_kBackGround));
            Tick(1, 0.01f);
        }
    }

    private void PlayAt(int step)
    {
        Play(Beginner);
        GameGlobalData.Instance().SetPlayerLocation(ELocationType.LT_CityScene, 0);
        Story.m_nCurrentTaskIndex = step;
        Settle();
    }
}
