using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Shared.EActivityType;

namespace Client;

/// <summary>The activities that run, a tab for each, and beside them the panel that suits the chosen one.</summary>
public class UIActivity : UIScriptBase
{
    // Shown by another screen.
    private const int ShownElsewhere = 200174;

    // Sent in place of an answer.
    private const int QuizTimeIsUp = 5;

    // In strParam1 of accumulation activities that stand among the tasks, or nowhere.
    private static readonly string[] _unlisted = ["98", "99"];

    [Layout] public UIPicture m_kTexTitle;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIGridBox m_kGridBanner;
    [Layout] public UIScrollArea m_kScrollBanner;
    [Layout] public UIActivityBannerItem m_kItemBanner;
    [Layout] public SceneObject m_kObjParent;
    [Layout] public UIActivityPanel2 m_kPanelType2;
    [Layout] public UIActivityPanel3 m_kPanelType3;

    public UICommonRewardPanel1? m_kPanelType1;
    public UIJigsawPanel? m_kUIJigsawPanel;
    public UIAnswerPanel? m_kUIAnswerPanel;
    public readonly List<UIActivityBannerItem> m_kListBanner = [];

    private readonly List<int> m_kListActivityID = [];
    private bool _isOpening;
    private int m_nCurActivityId;
    private EActivityType m_eCruActivityType;

    private static SYSActivitySystem Activities => SYSActivitySystem.Instance();

    private static int AccumulationFlag => PlayerData.Changes(DataTypeIndex.DTI_AccumulationActivityAsset);

    private static int InviteFlag => PlayerData.Changes(DataTypeIndex.DTI_InviteInfo);

    private bool IsAnswering =>
        m_eCruActivityType == EAT_Answer && m_kUIAnswerPanel.OrNull()?.GetAnswerState() == EAnswerState.AS_Ing;

    public void SetCurActivity(int nActivityId)
    {
        m_nCurActivityId = nActivityId;
        m_eCruActivityType = CSVActivity.Instance().GetItem(nActivityId) is { } row
            ? (EActivityType)row.nType
            : m_eCruActivityType;
    }

    public void SetDefaultActivity(int nId)
    {
        SetCurActivity(nId);
        RefreshUI();
    }

    /// <summary>A tab that is shown keeps its place for as long as the window is open.</summary>
    public void RefreshUI()
    {
        var isNew = Activities.GetActivityInfoData().Where(IsListed).Select(static entry => entry.iID).Distinct()
            .Except(m_kListActivityID).ToList();
        m_kListActivityID.AddRange(isNew.FindAll(static id => !Activities.IsActivityFinish(id)));
        m_kListActivityID.AddRange(isNew.FindAll(static id => Activities.IsActivityFinish(id)
            && Activities.GetActivityTypeByID(id) is not (EAT_FirstRechargeBack or EAT_NormalRechargeBack)));
        CheckGlobalBossLock();
        if (m_nCurActivityId == 0 && m_kListActivityID is [var first, ..])
        {
            SetCurActivity(first);
        }

        UIRows.Fill(m_kListBanner, m_kItemBanner, m_kGridBanner.Owner, m_kListActivityID.Count,
            (tab, i) => tab.SetData(m_kListActivityID[i]));
        if (m_kListActivityID.IndexOf(m_nCurActivityId) is >= 0 and var chosen)
        {
            m_kListBanner[chosen].SetSelect(true);
            ShowPanel(m_nCurActivityId, false);
        }

        m_kGridBanner.Reposition();
    }

    public void CheckGlobalBossLock()
    {
        if (SYSGlobalBossSystem.Instance().HasOpen())
        {
            m_kListActivityID.RemoveAll(SYSGlobalBossSystem.Instance().CheckActivityLock);
        }
    }

    public void RefreshPanel(int nActivityId) => ShowPanel(nActivityId, true);

    /// <param name="bRestPosition">Scrolls the reward rows back to their top.</param>
    public void ShowPanel(int nActivityId, bool bRestPosition)
    {
        if (CSVActivity.Instance().GetItem(nActivityId) is not { } row)
        {
            return;
        }

        if (m_kListActivityID.Contains(nActivityId))
        {
            SetCurActivity(nActivityId);
        }

        var type = (EActivityType)row.nType;
        Hide(m_kPanelType1);
        Hide(m_kPanelType2);
        Hide(m_kUIJigsawPanel);
        if (type != EAT_Answer)
        {
            Hide(m_kUIAnswerPanel);
        }

        if (type is EAT_FriendInvite or EAT_Accumulation or EAT_Jigsaw or EAT_Answer or EAT_RechargeMarathon)
        {
            Hide(m_kPanelType3);
        }

        switch (type)
        {
            case EAT_FriendInvite or EAT_RechargeMarathon:
                ShowRewards(nActivityId, ECommonRewardItemType.ECRIT_Small_2, bRestPosition);
                break;
            case EAT_Accumulation:
                ShowAccumulation(row, bRestPosition);
                break;
            case EAT_Jigsaw:
                Placed(ref m_kUIJigsawPanel, UIManager.Instance().GetJigsawPanel)?.SetData(nActivityId, row.nParam1);
                break;
            case EAT_Answer:
                Placed(ref m_kUIAnswerPanel, UIManager.Instance().GetAnswerPanel)?.SetData(nActivityId);
                break;
            default:
                m_kPanelType3.SetData(nActivityId);
                break;
        }
    }

    /// <summary>Leaving a quiz that runs gives up its question, so the player is asked.</summary>
    public void BeforeRefreshPanel(int nActivityId)
    {
        if (nActivityId == m_nCurActivityId)
        {
            return;
        }

        if (!IsAnswering)
        {
            ShowPanel(nActivityId, true);
            return;
        }

        AskToLeaveQuiz(() => ShowPanel(nActivityId, true), MarkTab);
    }

    public void OnClose(SceneObject? go)
    {
        if (IsAnswering)
        {
            AskToLeaveQuiz(Close, static () => { });
        }
        else
        {
            Close();
        }
    }

    protected override void OnCreated()
    {
        this.WhenChanged(() => (AccumulationFlag, InviteFlag), RefreshUI);
        RenderUtility.LoadUITextureColored(m_kTexTitle, "UI/_Word/icon_Title_Activity_Tex", true);
    }

    protected override void OnFirstFrame()
    {
        _isOpening = true;
        RunRoutine(Open());
    }

    /// <summary>Another window has covered this one before it was filled.</summary>
    protected override void OnSwitchedOn()
    {
        if (_isOpening)
        {
            RunRoutine(Open());
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnClose(null);

    private static void Close() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_ACTIVITY_BASE);

    private static void Hide(Component? panel) => panel.OrNull()?.Owner.SetActive(false);

    internal static bool IsListed(velmorprotocol.ActivityInfoData entry) =>
        Activities.IsActivtiyOpen(entry.iID)
        && Activities.IsNormalActivity((EActivityType)entry.iType) == EActivityShowType.EAST_HuoDong
        && !Activities.IsNewServerActivity(entry.iID) && !Activities.IsJiFenStoreActivity(entry.iID)
        && entry.iID != ShownElsewhere && !Activities.IsNotShowActivity(entry.iID)
        && CSVActivity.Instance().GetItem(entry.iID) is { strMiniPic: not ("" or "NULL") } row
        && (row.nType != (int)EAT_Accumulation || !_unlisted.Contains(row.strParam1))
        && (!UIActivityPanel3.IsInvitation(row) || DrawSharing.IsOffered);

    private IEnumerator Open()
    {
        yield return new WaitSeconds(0.3f);
        _isOpening = false;
        SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_ActivityBtnCount);
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
        this.Listen<int>(MessageName.MN_UI_ActivityChangeIndex, BeforeRefreshPanel);
        this.Listen(MessageName.MN_RechargeMarathonRefresh, RefreshUI);
        if (m_nParam1 > 0)
        {
            SetCurActivity(m_nParam1);
        }

        RefreshUI();
        if (m_kListActivityID.IndexOf(m_nCurActivityId) is > 0 and var chosen)
        {
            m_kScrollBanner.SetDragAmount(0, chosen / (m_kListActivityID.Count - 1f));
        }
    }

    // The tap that asks for another activity has marked its tab already.
    private void MarkTab() => m_kListBanner.ForEach(tab => tab.OnChangeState(m_nCurActivityId));

    private void AskToLeaveQuiz(Action leave, Action stay)
    {
        var question = UIManager.Instance().ShowConfirmAskUI(
            ConstString.Lan("UI_Answer_Close_Cur_Panel"),
            () =>
            {
                if (IsAnswering)
                {
                    m_kUIAnswerPanel!.SendAnswerIndexToServer(QuizTimeIsUp);
                }

                leave();
            },
            () => stay());

        // Once the clock has run out, nothing is lost by leaving any more.
        question?.Get<UIMessageBoxConfirm>()?.WhenChanged(() => IsAnswering, () => question.SendHere("OnReturn"));

        // The back key takes the question away without an answer.
        question?.Get<UIMessageBoxConfirm>()?.WhenDestroyed(() =>
        {
            if (!IsDestroyed)
            {
                MarkTab();
            }
        });
    }

    private void ShowAccumulation(CSVActivity.Item row, bool scrollBack)
    {
        if (Activities.GetAcivity(row.id) is not SYSActivityAccumulation)
        {
            return;
        }

        if (Activities.IsJiFenStoreActivity(row.id))
        {
            ShowRewards(row.id, ECommonRewardItemType.ECRIT_Advertising, scrollBack);
        }
        else if (row.nParam1 is Accumulation.Steps or Accumulation.Independent)
        {
            ShowRewards(row.id, ECommonRewardItemType.ECRIT_Small_2, scrollBack);
        }
        else
        {
            m_kPanelType2.SetData(row.id);
        }
    }

    private void ShowRewards(int id, ECommonRewardItemType size, bool scrollBack) =>
        Placed(ref m_kPanelType1, UIManager.Instance().GetCommonRewardPanel)
            ?.SetData(Activities.GetActivityComRewardPanelData(id), size, scrollBack);

    /// <summary>Made when it is first needed, one layer above the window.</summary>
    private T? Placed<T>(ref T? panel, Func<SceneObject?, T?> make) where T : Component
    {
        if (panel == null)
        {
            panel = make(m_kObjParent);
            if (panel is not null)
            {
                panel.Transform.LocalPosition = Vector3.Zero;
                UIManager.Instance().SetDepth(panel.Owner, UIManager.Instance().GetDepth(Owner) + 1);
            }
        }

        panel.OrNull()?.Owner.SetActive(true);
        return panel.OrNull();
    }
}
