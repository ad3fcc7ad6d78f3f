using Engine;
using Shared;
using Widgets;
using static Shared.EActivityrRewardState;

namespace Client;

/// <summary>
/// The one reward of an accumulation activity:
/// what it gives, what can be picked of it, and how often it can be claimed now.
/// </summary>
public partial class UIActivityPanel2 : Component
{
    [Layout] public UIPicture m_kTexBg;
    [Layout] public SceneObject m_kBtnReward;
    [Layout] public UILabel m_kLabLeftReqRewardCount;
    [Layout] public UILabel m_kLabBtnContent;
    [Layout] public UIPicture m_kTexBtnBg;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UT_UIScrollView m_kUIScrollView;
    [Layout] public SceneObject m_kObjType;
    [Layout] public UILabel m_kLabType;
    [Layout] public SceneObject m_kSelectCountObj;
    [Layout] public SceneObject m_kAddOneBt;
    [Layout] public SceneObject m_kAddTenBt;
    [Layout] public SceneObject m_kReduceOneBt;
    [Layout] public SceneObject m_kReduceTenBt;
    [Layout] public UILabel m_kSelectCountLab;
    [Layout(Optional = true)] public SceneObject? m_kBtnRecruitRank;
    [Layout] public UIActivityPanelItem2 m_kScrollItem;

    private readonly List<int> m_nListSelectedIndex = [];
    private readonly List<ActivityItemData> m_kItemData = [];
    private int m_nActivityId;
    private CSVActivity.Item? m_kActivityItem;
    private SYSActivityAccumulation? m_kActivity;
    private List<ActivityData> m_kListActivityData = [];
    private int m_nRewardTimes;
    private int m_nReqRewardCount;

    private EActivityrRewardState State => m_kActivity?.GetCycleState(m_nActivityId, 0) ?? EABT_NONE;

    private bool IsChoice => m_kActivity?.IsChooseRewardActivity(m_nActivityId, 0) == true;

    private int ToChoose => m_kListActivityData is [var step, ..] ? step.nMaxChooseCount : 0;

    public void SetData(int nActivityID)
    {
        m_nActivityId = nActivityID;
        if (CSVActivity.Instance().GetItem(nActivityID) is not { } row)
        {
            return;
        }

        m_kActivityItem = row;
        m_kActivity = SYSActivitySystem.Instance().GetAcivity(nActivityID) as SYSActivityAccumulation;
        RefreshData();
        RefreshUI();
        RefreshRecruitRankButton();
        Owner.SetActive(true);
    }

    public bool GetSelectFlag() => State == EABT_Enable && IsChoice;

    public bool GetEnableFlag(bool flag) => State switch
    {
        EABT_Finish or EABT_Disable => true,
        EABT_Enable => flag || !IsChoice,
        _ => false,
    };

    public void RefreshRecruitRankButton() => m_kBtnRecruitRank.OrNull()?.SetActive(m_kActivityItem?.nParam12 == 1);

    protected override void OnCreated()
    {
        this.WhenChanged(() => PlayerData.Changes(DataTypeIndex.DTI_AccumulationActivityAsset), () =>
        {
            m_nListSelectedIndex.Clear();
            RefreshUI();
        });
        UIEventListener.Get(m_kBtnReward).onClick = OnReqReward;
        UIEventListener.Get(m_kAddOneBt).onClick = OnAddOne;
        UIEventListener.Get(m_kAddTenBt).onClick = OnAddTen;
        UIEventListener.Get(m_kReduceOneBt).onClick = OnReduceOne;
        UIEventListener.Get(m_kReduceTenBt).onClick = OnReduceTen;
        if (m_kBtnRecruitRank != null)
        {
            UIEventListener.Get(m_kBtnRecruitRank).onClick = OnRecruitRankClick;
        }
    }

    private void RefreshData()
    {
        m_nListSelectedIndex.Clear();
        m_kListActivityData = m_kActivity?.GetAccumulationActivityDataList(m_nActivityId) ?? [];
        if (m_kActivity is null || m_kListActivityData is not [var step, ..])
        {
            return;
        }

        var amount = SYSActivitySystem.Instance().GetAccumulationActivityPlayerDataById(m_nActivityId)?.iAccumulationAmount
            ?? m_kListActivityData.Count;
        m_kLabDesc.text = StringHelper.SafeStringFormat(m_kActivity.GetActivityTitle(m_nActivityId),
            m_kActivity.ReplaceAmount(m_nActivityId, amount));
        m_kItemData.Clear();
        m_kItemData.AddRange(step.kListData.Select(static (goods, i) =>
            new ActivityItemData { m_kResData = goods, m_nIndex = i }));
        m_kUIScrollView.SetSelectMode(Math.Max(1, step.nMaxChooseCount), null);
        m_kUIScrollView.SetCloneItemData(m_kScrollItem.Owner, m_kItemData, ClickScrollItem);
        m_kUIScrollView.ResetItemsData(true);
    }

    private void RefreshUI()
    {
        if (m_kActivityItem is null)
        {
            return;
        }

        RenderUtility.LoadUITextureColored(m_kTexBg, m_kActivityItem.strGBBasePic, true);
        m_kLabBtnContent.text = m_kActivityItem.strBtnText is { Length: > 0 } own ? own : ConstString.Lan("UI_HUODONG_Join");
        if (m_kActivity is null || m_kListActivityData is not [var step, ..])
        {
            return;
        }

        m_kLabTitle.text = step.strDesc
            + (step.nMaxChooseCount > 0 ? ConstString.LanFormat("UI_ActivityNotice12", step.nMaxChooseCount) : "");
        m_nRewardTimes = m_kActivity.GetCycRewardTimes(m_nActivityId);
        m_kLabLeftReqRewardCount.text = "";
        m_kSelectCountObj.SetActive(false);
        ShowButton(State);
        m_kLabType.text = SYSActivitySystem.Instance().GetActivityRewardNotice(m_nActivityId);
        m_kObjType.SetActive(m_kLabType.text.Length > 0);
        RefreshRecruitRankButton();
    }

    private void ShowButton(EActivityrRewardState state)
    {
        if (state == EABT_NONE)
        {
            return;
        }

        var canClaim = state == EABT_Enable;
        var face = UIManager.Instance().GetButtonTex(EButtonBgType.EBBT_NormalYellow,
            canClaim ? EButtonState.EBS_Nomral : EButtonState.EBS_Finish);
        RenderUtility.LoadUITextureColored(m_kTexBtnBg, face, true);
        m_kLabBtnContent.text = ConstString.Lan(state switch
        {
            EABT_Finish => "UT_Gift_Notice06",
            EABT_Disable => "UI_PLAYER_RETURN_REWARD_LOCKEC",
            _ => "UI_Once_ReqReward",
        });
        if (!canClaim)
        {
            UIPromptManager.BindPromptForButton(m_kBtnReward, false, false);
            return;
        }

        UIPromptManager.BindPrompt(m_kBtnReward, m_nRewardTimes, false);
        if (IsChoice)
        {
            ShowChoice();
        }
    }

    private void ShowChoice()
    {
        m_nReqRewardCount = 1;
        if (m_kActivity!.IsLoopActivity(m_nActivityId))
        {
            m_kSelectCountObj.SetActive(true);
            m_kLabLeftReqRewardCount.text = ConstString.LanFormat("UI_Left_ReqRewardTimes", m_nRewardTimes);
            m_kSelectCountLab.text = "1";
        }

        m_kLabBtnContent.text = m_nListSelectedIndex.Count < ToChoose
            ? ConstString.LanFormat("UI_Activity_Text01", m_nListSelectedIndex.Count, ToChoose)
            : ConstString.Lan("UI_Rebate_ReqReward");
    }
}
