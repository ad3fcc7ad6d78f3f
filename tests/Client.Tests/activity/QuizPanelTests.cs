using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.activity;

public sealed class QuizPanelTests : MainScreenTest
{
    private const int Quiz = 112;

    private static UIAnswerPanel Panel => Scenes.All<UIAnswerPanel>().Single();

    private static CSVChoiceQuestList.Item Question =>
        CSVChoiceQuestList.Instance().GetItem(AnswerData.Of(Quiz)!.m_nCurrentQuesID)!;

    [Fact]
    public void AnAnswerIsMarkedAndTheNextQuestionCanBeAsked()
    {
        Open(Quiz);
        Assert.Equal(("Correct: 0", "Attempts left: 10"), (Panel.m_kLabCorrectCount.text, Panel.m_kLabLeftCount.text));
        Tap("m_kBtnBegin");
        var (question, answers) = (Question, Question.nAnswer.Split('|'));
        Assert.Equal(("Question 1", question.nDesc, $"{question.nCountDown}"),
            (Panel.m_kLabTitle.text, Panel.m_kLabQuestion.text, Panel.m_kLabCountDown.text));
        Assert.Equal(answers, Panel.m_kLabAnswer.Where(static label => label.Owner.Active).Select(static label => label.text));

        Tap($"buttonAnswer-{question.nRightAnswer}");
        Assert.Equal(("Correct: 1", "Attempts left: 9"), (Panel.m_kLabCorrectCount.text, Panel.m_kLabLeftCount.text));
        Assert.Equal(question.nRightAnswer - 1, Array.FindIndex(Panel.m_kTexMark, static mark => mark.Owner.Active));
        Assert.Equal(EAnswerState.AS_Waiting, Panel.GetAnswerState());

        Tap("m_kBtnNext");
        Assert.Equal("Question 2", Panel.m_kLabTitle.text);
        Assert.DoesNotContain(Panel.m_kTexMark, static mark => mark.Owner.Active);
    }

    [Fact]
    public void WhoWaitsTooLongHasNotAnswered()
    {
        Open(Quiz);
        Tap("m_kBtnBegin");
        var (seconds, right) = (Question.nCountDown, Question.nRightAnswer);
        Tick((seconds - 9) * 20, 0.05f);
        Assert.StartsWith("[f64848]", Panel.m_kLabCountDown.text, StringComparison.Ordinal);
        Window<UIActivity>(FULLSCREENUI.UI_ACTIVITY_BASE).OnClose(null);
        Assert.True(Manager.IsConfirmAskUIOpen());
        Tick(12 * 20, 0.05f);
        Assert.False(Manager.IsConfirmAskUIOpen());
        Assert.Equal((EAnswerState.AS_Waiting, "Correct: 0"), (Panel.GetAnswerState(), Panel.m_kLabCorrectCount.text));
        Assert.DoesNotContain(Panel.m_kTexMark, static mark => mark.Owner.Active);
        Assert.StartsWith("[73ff72]", Panel.m_kLabAnswer[right - 1].text, StringComparison.Ordinal);
    }

    [Fact]
    public void WhoLeavesARunningQuestionIsAskedAndGivesItUp()
    {
        Open(Quiz);
        Tap("m_kBtnBegin");
        var window = Window<UIActivity>(FULLSCREENUI.UI_ACTIVITY_BASE);
        var (quiz, other) = (window.m_kListBanner.Find(static tab => tab.m_nActivityId == Quiz)!, window.m_kListBanner[0]);
        foreach (var (answer, shown) in new[] { (null, quiz), ("m_cancelBtn", quiz), ("m_confirmBtn", other) })
        {
            other.OnClick();
            Settle();
            if (answer is null)
            {
                GameLoop.Input.KeyDown(Key.Escape);
                GameLoop.Input.KeyUp(Key.Escape);
            }
            else
            {
                Tap(answer);
            }

            Settle();
            Assert.Equal([shown], window.m_kListBanner.Where(static tab => tab.m_kObjSelect.Active));
            Assert.Equal(shown == quiz, Scenes.All<UIAnswerPanel>().Length > 0);
        }

        Assert.Equal((0, 9, 0), (AnswerData.Of(Quiz)!.m_nCurrentQuesID, AnswerData.Of(Quiz)!.m_nLeftAnswerCount,
            AnswerData.Of(Quiz)!.m_nCorrectAnswerCount));
    }

    [Fact]
    public void WhoGivesAQuestionUpFindsNoMarkOnIt()
    {
        Open(Quiz);
        Tap("m_kBtnBegin");
        Tap($"buttonAnswer-{Question.nRightAnswer}");
        Tap("m_kBtnNext");
        var (window, answers) = (Window<UIActivity>(FULLSCREENUI.UI_ACTIVITY_BASE), Question.nAnswer.Split('|'));
        var quiz = window.m_kListBanner.Find(static tab => tab.m_nActivityId == Quiz)!;
        window.m_kListBanner[0].OnClick();
        Settle();
        Tap("m_confirmBtn");
        Settle();
        quiz.OnClick();
        Settle();
        Assert.DoesNotContain(Panel.m_kTexMark, static mark => mark.Owner.Active);
        Assert.Equal(answers, Panel.m_kLabAnswer.Where(static label => label.Owner.Active)
            .Select(static label => label.text.Replace("[73ff72]", "").Replace("[-]", "")));
    }

    [Fact]
    public void AttemptsAreBoughtUpToTheDaysLimit()
    {
        Open(Quiz);
        Tap("m_kBtnBuy");
        var window = Window<UIBuyAnswerCount>(FULLSCREENUI.UI_BuyAnswerCount);
        Tap("m_kBtnAddTen");
        Assert.Equal(("10", "200", "Owned: 10"),
            (window.m_kLabBuyCount.text, window.m_kLabNeedPrice.text, window.m_kLabGoodsOwnCount.text));
        Tap("m_kBtnDelOne");
        Tap("m_kBtnDelOne");
        Assert.Equal(("8", "160"), (window.m_kLabBuyCount.text, window.m_kLabNeedPrice.text));
        Tap("m_kComBtnOK");
        Settle();
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_BuyAnswerCount));
        Assert.Equal("Attempts left: 18", Panel.m_kLabLeftCount.text);
    }

    [Fact]
    public void WhoCannotPayAnAttemptIsShownWhereDiamondsAre()
    {
        Open(Quiz);
        PlayerData.Instance().GetDataObject<SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets)!.money = 0;
        Tap("m_kBtnBuy");
        Tap("m_kBtnAddOne");
        Tap("m_kComBtnOK");
        Assert.Single(Scenes.All<UITip>());
    }

    [Fact]
    public void TheRankingSaysWhatItPays()
    {
        Open(Quiz);
        Tap("m_kBtnReward");
        Settle();
        var rows = Scenes.All<UIAnswerRewardItem>().Where(static row => row.Owner.ActiveInScene).ToList();
        Assert.Equal(["Rank 1", "Ranks 2 to 3", "Ranks 4 to 10", "Ranks 11 to 50"],
            rows.Select(static row => row.m_kLabTitle.text));
        Assert.True(UIBackKey.TapFront());
        Settle();
        Assert.DoesNotContain(Scenes.All<UIAnswerReward>(), static window => window.Owner.ActiveInScene);
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_ACTIVITY_BASE, true));
    }

    private void Open(int activity)
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_ACTIVITY_BASE, activity, 0);
        Settle();
    }
}
