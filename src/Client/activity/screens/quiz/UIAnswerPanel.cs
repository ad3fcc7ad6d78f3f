using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.EAnswerState;

namespace Client;

/// <summary>The quiz of the activity window: questions with up to four answers, against the clock.</summary>
public partial class UIAnswerPanel : Component
{
    public const int ANSWER_BUTTON_COUNT = 4;

    private const int LastSeconds = 9;
    private const float WaitShowsAfter = 0.2f;
    private const string ButtonName = "buttonAnswer-";

    // The last second that any quiz has seen.
    private static ulong ulStartTime;

    [Layout] public UILabel m_kLabCorrectCount;
    [Layout] public UILabel m_kLabLeftCount;
    [Layout] public UILabel m_kLabRule;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabCountDown;
    [Layout] public UILabel m_kLabQuestion;
    [Layout] public UILabel m_kLabBuyHint;
    [Layout] public SceneObject m_kPanelBegin;
    [Layout] public SceneObject m_kPanelAnswer;
    [Layout] public SceneObject m_kPanelNoCount;
    [Layout] public SceneObject m_kBtnBegin;
    [Layout] public SceneObject m_kBtnReward;
    [Layout] public SceneObject m_kBtnRank;
    [Layout] public SceneObject[] m_kBtnBuy = [];
    [Layout] public SceneObject m_kBtnNext;
    [Layout] public UIPicture m_kTexNext;
    [Layout] public SceneObject[] m_kBtnAnswer = [];
    [Layout] public UILabel[] m_kLabAnswer = [];
    [Layout] public UIPicture[] m_kTexMark = [];
    [Layout] public UT_UIScrollView m_kScrollReward;
    [Layout] public UIAnswerPanelItem m_kItemReward;

    private EAnswerState m_eState;
    private int m_nCorrectCount;
    private int m_nLeftCount;
    private int m_nCurQuestionID;
    private int m_nAnswerCount;
    private int m_nLeftBuyCount;
    private int m_nCountDown;

    /// <summary>Bought, and not confirmed yet.</summary>
    private int m_nPendingBuy;
    private int m_nStartHour;
    private int m_nEndHour;
    private int m_nAnswerType;
    private int m_nRankIndex;
    private int m_nActivityID;
    private int m_nLastQuestionID;

    /// <summary>1 to 4, or 5 for none.</summary>
    private int m_nLastAnswer;

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static ulong Second => UT_TimeSystem.Instance().GetServerTime() + (ulong)Hub.GetTimeSpanOffset();

    private CSVChoiceQuest.Item? Settings => CSVChoiceQuest.Instance().GetItem(m_nAnswerType);

    /// <summary>A running question goes on when the panel is shown again.</summary>
    public void SetData(int nActivityID)
    {
        if (nActivityID == 0 || nActivityID == m_nActivityID)
        {
            return;
        }

        m_nActivityID = nActivityID;
        ShowState(AS_Begin);
        if (CSVActivity.Instance().GetItem(nActivityID) is { } activity)
        {
            (m_kLabRule.text, m_nAnswerType, m_nRankIndex) = (activity.strTip, activity.nParam1, activity.nParam2);
            (m_nStartHour, m_nEndHour) = Settings is { } settings ? QuizRules.Hours(settings) : default;
        }

        // Until the server has answered today, nothing is used up.
        var reply = AnswerData.Of(nActivityID)
            ?? new AnswerData { m_nLeftAnswerCount = Settings?.iGetCounts ?? 0, m_nBuyAnswerCount = Settings?.iBuyTop ?? 0 };
        ShowCounts(reply);
        m_nLeftBuyCount = reply.m_nBuyAnswerCount;
        HideMarks();
    }

    public EAnswerState GetAnswerState() => m_eState;

    /// <summary>Giving up counts as an answer, too: the mark that comes back must not be that of an earlier one.</summary>
    public void SendAnswerIndexToServer(int nIndex)
    {
        (m_nLastQuestionID, m_nLastAnswer) = (m_nCurQuestionID, nIndex);
        Send(EQuizOperation.Judge, nIndex);
    }

    public bool IsAnswerOpen() => UT_TimeSystem.ServerTimeToDate().Hour is var hour && m_nStartHour <= hour && hour < m_nEndHour;

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnBegin).onClick = _ => OnBegin();
        UIEventListener.Get(m_kBtnReward).onClick = _ => OnReward();
        UIEventListener.Get(m_kBtnRank).onClick = _ => OnRank();
        UIEventListener.Get(m_kBtnNext).onClick = _ => OnNext();
        foreach (var button in m_kBtnBuy)
        {
            UIEventListener.Get(button).onClick = _ => OnBuy();
        }

        foreach (var (place, button) in m_kBtnAnswer.Index())
        {
            button.Name = string.Create(CultureInfo.InvariantCulture, $"{ButtonName}{place + 1}");
            UIEventListener.Get(button).onClick = OnAnswer;
        }

        this.Listen(ProtocolType.SC_ANSWER, OnReply);
        m_kLabBuyHint.text = ConstString.Lan("UI_Answer_Please_But_Answer_Count");
    }

    protected override void OnEveryFrame()
    {
        var isWaiting = m_eState == AS_Waiting;
        Touch(m_kBtnNext, isWaiting);
        RenderUtility.LoadUITextureColored(m_kTexNext,
            isWaiting ? "ForceBuildIn/Button03_Tex" : "UI/Common/Button/Button04_Tex", true);
        Array.ForEach(m_kBtnAnswer, button => Touch(button, !isWaiting));
        if (m_eState == AS_Ing && m_nCountDown < 1)
        {
            m_eState = AS_Waiting;
            SendAnswerIndexToServer(QuizRules.NoAnswer);
        }
        else if (m_eState == AS_Ing && Second != ulStartTime)
        {
            m_nCountDown--;
            m_kLabCountDown.text = ConstString.LanFormat(
                m_nCountDown <= LastSeconds ? "UI_Count_Down_Smaller_Than_10" : "UI_Count_Down_Bigger_Than_10", m_nCountDown);
        }

        ulStartTime = Second;
    }

    private static void Touch(SceneObject button, bool takes)
    {
        if (button.Get<BoxCollider>() is { } area)
        {
            area.Enabled = takes;
        }
    }

    private void Send(EQuizOperation operation, params int[] numbers)
    {
        Wire.Send(Wire.Numbers([m_nActivityID, (int)operation, .. numbers]), ProtocolType.CS_ACTIVITY_EVENT);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_ANSWER, WaitShowsAfter, 5);
    }

    private void OnReply()
    {
        if (AnswerData.Of(m_nActivityID) is not { } reply)
        {
            return;
        }

        switch ((EQuizOperation)reply.m_eSubType)
        {
            case EQuizOperation.Judge:
                m_eState = AS_Waiting;
                ShowCounts(reply);
                ShowMark();
                break;
            case EQuizOperation.Ask:
                ShowState(AS_Ing);
                ShowCounts(reply);
                m_nCurQuestionID = reply.m_nCurrentQuesID;
                if (m_nCurQuestionID < 1)
                {
                    DebugEx.LogError("answer question id must greater then 0");
                }

                ShowQuestion();
                (m_nAnswerCount, m_nLeftBuyCount) = (reply.m_nAnswerCount, reply.m_nBuyAnswerCount);
                m_kLabTitle.text = ConstString.LanFormat("UI_Answer_Count", m_nAnswerCount);
                break;
            case EQuizOperation.Buy:
                ShowCounts(reply);
                m_nLeftBuyCount = reply.m_nBuyAnswerCount;
                if (m_nPendingBuy > 0)
                {
                    SYSInfoSystem.Toast(ConstString.LanFormat("UI_Get_Answer_Count", m_nPendingBuy));
                    m_nPendingBuy = 0;
                }

                break;
        }
    }

    private void ShowState(EAnswerState state)
    {
        m_eState = state;
        m_kPanelBegin.SetActive(state == AS_Begin);
        m_kPanelAnswer.SetActive(state == AS_Ing);
        m_kPanelNoCount.SetActive(state == AS_No_Left_Count);
    }

    private void ShowCounts(AnswerData reply)
    {
        (m_nCorrectCount, m_nLeftCount) = (reply.m_nCorrectAnswerCount, Math.Max(0, reply.m_nLeftAnswerCount));
        m_kLabCorrectCount.text = ConstString.LanFormat("UI_Correct_Answer_Count", m_nCorrectCount);
        m_kLabLeftCount.text = ConstString.LanFormat("UI_Left_Answer", m_nLeftCount);
    }

    private void HideMarks() => Array.ForEach(m_kTexMark, static mark => mark.Owner.SetActive(false));

    /// <summary>On the answer that was chosen; after a time-out there is none.</summary>
    private void ShowMark()
    {
        HideMarks();
        if (CSVChoiceQuestList.Instance().GetItem(m_nLastQuestionID) is not { } question)
        {
            return;
        }

        // Whoever was wrong reads what would have been right.
        m_kLabAnswer.ElementAtOrDefault(question.nRightAnswer - 1)?.text =
            Hub.SetColor(question.nAnswer.Split('|').ElementAtOrDefault(question.nRightAnswer - 1) ?? "", ETextColor.ETC_Green);
        if (m_kTexMark.ElementAtOrDefault(m_nLastAnswer - 1) is { } mark)
        {
            RenderUtility.LoadUITextureColored(mark,
                m_nLastAnswer == question.nRightAnswer ? "UI/Icon/Right_Tex" : "UI/Icon/Fail_Tex", true);
            mark.Owner.SetActive(true);
        }
    }

    private void ShowQuestion()
    {
        var question = CSVChoiceQuestList.Instance().GetItem(m_nCurQuestionID);
        m_nCountDown = question?.nCountDown ?? -1;
        m_kLabCountDown.text = ConstString.LanFormat("UI_Count_Down_Bigger_Than_10", m_nCountDown);
        if (question is null)
        {
            return;
        }

        m_kLabQuestion.text = question.nDesc;
        var answers = question.nAnswer.Split('|');
        foreach (var (place, label) in m_kLabAnswer.Index())
        {
            label.text = answers.ElementAtOrDefault(place) ?? "";
            label.Owner.SetActive(place < answers.Length);
            m_kBtnAnswer[place].SetActive(place < answers.Length);
        }

        string[] rewards =
            [question.nReward1, question.nReward2, question.nReward3, question.nReward4, question.nReward5, question.nReward6];
        m_kScrollReward.ShowData(m_kItemReward.Owner,
            rewards.Where(static text => text.Length > 0).Select(Hub.FillResData).ToList());
    }
}
