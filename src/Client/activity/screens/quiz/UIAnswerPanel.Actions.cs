using System.Globalization;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

// What the buttons of the quiz do.
public partial class UIAnswerPanel
{
    private const int AboveTabs = 4;
    private const string RewardPanel = "Prefab/UI_Answer_Reward_Prefab";

    private UIAnswerReward? m_kAnswerReward;

    private static UIManager Screens => UIManager.Instance();

    private void OnBegin()
    {
        if (!IsAnswerOpen())
        {
            SYSInfoSystem.ToastKey("UI_Answer_Is_Not_Open");
        }
        else if (HasAttempt())
        {
            Send(EQuizOperation.Ask);
        }
    }

    private void OnNext()
    {
        if (HasAttempt() && m_eState == EAnswerState.AS_Waiting)
        {
            HideMarks();
            Send(EQuizOperation.Ask);
        }
    }

    private bool HasAttempt()
    {
        if (m_nLeftCount < 1)
        {
            SYSInfoSystem.ToastKey("UI_Answer_Count_Is_Not_Enough");
        }

        return m_nLeftCount > 0;
    }

    /// <summary>The button's name says which answer it is.</summary>
    private void OnAnswer(SceneObject button)
    {
        Array.ForEach(m_kBtnAnswer, static each => Touch(each, false));
        var index = button.Name.StartsWith(ButtonName, StringComparison.Ordinal)
            && int.TryParse(button.Name.AsSpan(ButtonName.Length), CultureInfo.InvariantCulture, out var number) ? number : 0;
        SendAnswerIndexToServer(index);
    }

    private void OnBuy()
    {
        if (!IsAnswerOpen())
        {
            SYSInfoSystem.ToastKey("UI_Answer_Is_Not_Open");
            return;
        }

        if (m_nLeftBuyCount < 1)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Answer_Buy_Answer_Count_Limit", Settings?.id));
            return;
        }

        if (Screens.ShowUI(FULLSCREENUI.UI_BuyAnswerCount, false, 0, 0, null, null) is not { } window)
        {
            return;
        }

        window.Transform.LocalPosition = Transform.LocalPosition;
        Screens.AddDepth(Owner, window);
        if (window.Get<UIBuyAnswerCount>() is { } purchase)
        {
            var price = Settings is { } settings ? QuizRules.Price(settings) : default;
            purchase.SetLeftBuyCount(m_nLeftBuyCount);
            purchase.SetData(AnswerData.Of(m_nActivityID)?.m_nLeftAnswerCount ?? 0, price.Count, price.Parameter, price.Kind);
            purchase.OnBuyClicked = count =>
            {
                m_nPendingBuy = count;
                Send(EQuizOperation.Buy, count);
            };
            purchase.OnAddClicked = () =>
                SYSInfoSystem.Toast(ConstString.LanFormat("UI_Answer_Buy_Answer_Count_Left", Settings?.id, m_nLeftBuyCount));
        }
    }

    // Keeps other things from covering the question while its clock runs.
    private bool IsAnswering()
    {
        if (m_eState == EAnswerState.AS_Ing)
        {
            SYSInfoSystem.ToastKey("UI_Answer_First");
        }

        return m_eState == EAnswerState.AS_Ing;
    }

    private void OnReward()
    {
        if (IsAnswering())
        {
            return;
        }

        if (m_kAnswerReward == null)
        {
            Screens.SetDepth(Owner, AboveTabs);
            m_kAnswerReward = Screens.AddChild(Owner, TVG.ResourceMgr.SyncLoadResource(RewardPanel, true, false))
                ?.Get<UIAnswerReward>();
        }

        m_kAnswerReward.OrNull()?.Owner.SetActive(true);
        m_kAnswerReward.OrNull()?.SetData(m_nAnswerType, m_nRankIndex);
    }

    private void OnRank()
    {
        if (!IsAnswering()
            && CSVTopList.Instance().m_kItems.Values.FirstOrDefault(row => row.nActiveID == m_nActivityID) is { } ranking)
        {
            Screens.ShowUI(FULLSCREENUI.UI_Ranking, false, ranking.id, 0, null, null)
                ?.Transform.LocalPosition = new Vector3(0, 0, -1);
        }
    }
}
