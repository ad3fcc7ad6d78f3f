using Engine;
using Shared;
using Widgets;
using static Shared.ERankType;

namespace Client;

/// <summary>The three rankings of a server's first weeks.</summary>
public partial class UIOpenServerRush : UIScriptBase
{
    private const string LitButton = "ButtonYellowBg05_Tex", PlainButton = "ButtonYellowBg04_Tex";
    private const float SecondsBetweenDots = 1, DotScale = 0.6f;

    private static readonly Color _litName = new(254 / 255f, 220 / 255f, 111 / 255f);

    [Layout] public SceneObject[] m_kListBtn;
    [Layout] public UILabel[] m_kListTitle;
    [Layout(Optional = true)] public UITopRankItem? m_kItem;
    [Layout(Optional = true)] public UT_UIScrollView? m_kUIDragPanel;
    [Layout(Optional = true)] public UILabel? m_kLabNotice01;
    [Layout(Optional = true)] public UILabel? m_kLabNotice02;
    [Layout] public UILabel m_kStaticDesc;
    [Layout] public SceneObject m_kBtnClose;
    [Layout(Optional = true)] public SceneObject? m_kRewardBt;

    /// <summary>The ranking of each button, in the order in which the lists last changed.</summary>
    public List<ERankType> m_kOpenServerRankTypes = [ERT_OpenServerStage, ERT_OpenServerOccupation, ERT_OpenServerPower];

    public ERankType m_eCurrentType = ERT_OpenServerStage;
    public float m_fRewardPromptTick;

    private readonly List<UILabel> m_kListBtnName = [];
    private readonly List<UISprite> m_kListBtnBg = [];

    private static SYSRankingSystem Rankings => SYSRankingSystem.Instance();

    private static SYSOpenServerRewardSystem Goals => SYSOpenServerRewardSystem.Instance();

    /// <summary>The ranking whose goals the reward button shows.</summary>
    private int GoalsKind => (int)(IsOfOpenServer(m_eCurrentType) ? m_eCurrentType : ERT_OpenServerStage);

    protected override void OnFirstFrame()
    {
        FindTabs();
        SortTypes();
        m_kOpenServerRankTypes.ForEach(static kind => Rankings.RequestUpdate((int)kind));
        this.Listen<int>(MessageName.MN_Get_RankData, OnRankData);
        this.Listen<int>(MessageName.MN_OpenServerRewardData, OnGoals);
        ShowTabs();
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnReturn();
        SelectFirstAvailable();
        RedrawTabs();
        LoadRanking();
        if (m_kRewardBt != null)
        {
            UIEventListener.Get(m_kRewardBt).onClick = _ =>
                UIManager.Instance().ShowUI(FULLSCREENUI.UI_OpenServerReward_Panel, false, Owner, GoalsKind, 0);
        }

        Goals.RequestOpenServerRewards();
        ShowDot();
    }

    protected override void OnEveryFrame()
    {
        m_fRewardPromptTick += FrameTime.Delta;
        if (m_fRewardPromptTick >= SecondsBetweenDots)
        {
            ShowDot();
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_OpenServerRush_Panel);

    private static bool IsOfOpenServer(ERankType kind) =>
        kind is ERT_OpenServerOccupation or ERT_OpenServerPower or ERT_OpenServerStage;

    private void LoadRanking()
    {
        ShowState("WaitingForMessage");
        Rankings.RequestUpdate((int)m_eCurrentType);
    }

    private void OnRankData(int kind)
    {
        if (kind == (int)m_eCurrentType)
        {
            ShowRanking();
        }

        if (IsOfOpenServer((ERankType)kind))
        {
            SortTypes();
            ShowTabs();
            if (!IsVisible(m_eCurrentType))
            {
                SelectFirstAvailable();
            }

            RedrawTabs();
        }
    }

    private void OnGoals(int kind)
    {
        ShowEnd();
        ShowDot();
    }

    private void ShowRanking()
    {
        var titles = Rankings.GetRankTitle((int)m_eCurrentType);
        foreach (var (place, label) in m_kListTitle.Index())
        {
            label.text = titles.ElementAtOrDefault(place) ?? "";
            label.Owner.SetActive(place < titles.Count);
        }

        var rows = Rankings.GetRankItems((int)m_eCurrentType) ?? [];
        m_kStaticDesc.Owner.SetActive(false);
        if (rows.Count == 0)
        {
            ShowState("EmptyRank");
        }

        if (m_kUIDragPanel != null && m_kItem != null)
        {
            m_kUIDragPanel.SetSelectMode(1, null);
            m_kUIDragPanel.SetCloneItemData(m_kItem.Owner, rows);
            m_kUIDragPanel.ResetItemsData(true);
        }

        var place01 = Rankings.GetRankByID((int)m_eCurrentType, unchecked((int)PlayerData.Instance().GetPlayerID()));
        m_kLabNotice01.OrNull()?.text = place01 < 1 ? ConstString.Lan("OutOfRank") : $"{ConstString.Lan("ArenaInRank")}{place01}";
        ShowEnd();
    }

    private void ShowEnd() => m_kLabNotice02.OrNull()?.text = EndText();

    private string EndText()
    {
        var end = IsOfOpenServer(m_eCurrentType) ? Goals.GetResetTime((int)m_eCurrentType) : 0;
        if (end > 0 && UT_TimeSystem.Instance().GetServerTime() > (ulong)end)
        {
            return ConstString.Lan("OpenServer_Over");
        }

        end = end != 0 ? end : Rankings.GetResetTime((int)m_eCurrentType);
        return end != 0
            ? ConstString.Lan("UI_RankingEndTime") + UT_TimeSystem.FormatTime((ulong)end, ConstString.Lan("UI_Date_Fmt1"))
            : Rankings.GetRankDesc((int)m_eCurrentType);
    }

    private void ShowDot()
    {
        m_fRewardPromptTick = 0;
        UIPromptManager.BindPrompt(m_kRewardBt.OrNull(), Goals.HasClaimableRewardsForTopType(GoalsKind), false, 0, 0, DotScale);
    }

    private void ShowState(string key)
    {
        m_kStaticDesc.text = ConstString.Lan(key);
        m_kStaticDesc.Owner.SetActive(true);
    }
}
