using Engine;
using Shared;
using Widgets;
using static Shared.ERankType;

namespace Client;

/// <summary>The rankings of one group: a button for each kind, its rows, and the player's own place.</summary>
public partial class UITopRank : UIScriptBase
{
    private const string LitButton = "ButtonYellowBg05_Tex", PlainButton = "ButtonYellowBg04_Tex";
    private const int LargeNames = 26, SmallNames = 22;

    private static readonly Color _litName = new(254 / 255f, 220 / 255f, 111 / 255f);

    private static readonly Dictionary<ERankType, ELimitIndex> _systems = new()
    {
        [ERT_Arena] = ELimitIndex.LI_Arena,
        [ERT_Guild] = ELimitIndex.LI_Guild,
        [ERT_TopArena] = ELimitIndex.LI_TopArena,
        [ERT_KungfuDaily] = ELimitIndex.LI_Kungfu,
        [ERT_KungfuGlobal] = ELimitIndex.LI_Kungfu,
    };

    [Layout] public SceneObject[] m_kListBtn;
    [Layout] public UILabel[] m_kListTitle;
    [Layout] public UITopRankItem m_kItem;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UILabel m_kLabNotice01;
    [Layout] public UILabel m_kLabNotice02;
    [Layout] public UILabel m_kStaticDesc;
    [Layout] public SceneObject m_kBtnClose;

    /// <summary>All rankings beside each other, in a window over this one.</summary>
    [Layout] public SceneObject m_kCarousel;

    public ERankType m_eType = ERT_Zhanli;
    public ERankUIType m_eUIType = ERankUIType.ERUT_Normal;
    public List<ERankType> m_kListRankType = [];
    public List<SYSRankingSystem.TopListItem>? m_kListData;
    public int m_iResetTime;

    private readonly List<UILabel> m_kListBtnName = [];
    private readonly List<UISprite> m_kListBtnBg = [];
    private UIPicture? m_kTexLastClickedButton;

    private static SYSRankingSystem Rankings => SYSRankingSystem.Instance();

    private static int OwnId => unchecked((int)PlayerData.Instance().GetPlayerID());

    private CSVTopList.Item? Row => CSVTopList.Instance().GetItem((int)m_eType);

    public void InitLeftBtns()
    {
        foreach (var button in m_kListBtn)
        {
            if (MotorTools.FindRecursive(button, "Label")?.Get<UILabel>() is { } name)
            {
                m_kListBtnName.Add(name);
            }

            if (MotorTools.FindRecursive(button, "Bg")?.Get<UISprite>() is { } ground)
            {
                m_kListBtnBg.Add(ground);
            }
        }
    }

    /// <summary>Without those of a new server, which have a window of their own.</summary>
    public List<ERankType> GetRankTypeByBigType(ERankUIType eType) =>
        [.. CSVTopList.Instance().m_kItems.Values.Where(row => row.nUIType == (int)eType && !IsOpenServerRankType(row.id))
            .Select(static row => (ERankType)row.id)];

    public int GetActivityIDByRankType(ERankType eType) => CSVTopList.Instance().GetItem((int)eType)?.nActiveID ?? 0;

    public bool IsOpenServerRankType(int rankId) =>
        (ERankType)rankId is ERT_OpenServerOccupation or ERT_OpenServerPower or ERT_OpenServerStage;

    public void SetChangeType()
    {
        var place = m_nParam1 != 0 || m_kListBtn.Length == 0 ? m_kListRankType.IndexOf((ERankType)m_nParam1) : 0;
        if (place >= 0 && place < Math.Min(m_kListBtn.Length, m_kListRankType.Count))
        {
            OnChangeType(m_kListBtn[place]);
        }
    }

    public void OnChangeType(SceneObject? kGo)
    {
        m_eType = Array.IndexOf(m_kListBtn, kGo) is >= 0 and var place ? m_kListRankType[place] : m_eType;
        ShowChosen();
        DebugEx.Log($"[TopList] OnChangeType -> m_eType={m_eType}");
        RedrawButtons(kGo);
        if (m_eUIType == ERankUIType.ERUT_AnniverBandit)
        {
            Rankings.RequestAnniverRankData(Row?.nStartNum ?? 0, Row?.nEndNum ?? 0, (int)ERT_AnniverBandit);
            ShowState("WaitingForMessage");
        }
        else
        {
            OnReqRankData(m_eType);
        }
    }

    /// <summary>Also for another kind, when somebody else has asked for it: the list follows what came last.</summary>
    public void RefreshRank(int nType)
    {
        DebugEx.Log($"[TopList] RefreshRank triggered, type={(ERankType)nType}");
        m_eType = (ERankType)nType;
        ShowChosen();
        m_kStaticDesc.Owner.SetActive(false);
        RefreshUI();
    }

    public void RefreshUI()
    {
        var titles = Rankings.GetRankTitle((int)m_eType);
        foreach (var (place, label) in m_kListTitle.Index())
        {
            label.text = titles.ElementAtOrDefault(place) ?? "";
            label.Owner.SetActive(place < titles.Count);
        }

        m_kListData = Rankings.GetRankItems((int)m_eType);
        DebugEx.Log($"[TopList] RefreshUI type={m_eType} count={m_kListData?.Count ?? 0}");
        if (m_kListData is [_, ..])
        {
            m_kStaticDesc.Owner.SetActive(false);
        }
        else
        {
            m_kListData = [];
            ShowState("EmptyRank");
        }

        m_kUIDragPanel.SetSelectMode(1, null);
        m_kUIDragPanel.SetCloneItemData(m_kItem.Owner, m_kListData);
        m_kUIDragPanel.ResetItemsData(true);
        ShowOwnPlace();
    }

    public string GetTime(int timestamp) => UT_TimeSystem.FormatTime((ulong)timestamp, ConstString.Lan("UI_Date_Fmt1"));

    public void OnShowRemoteInfo(uint nId)
    {
        if (nId != 0 && !UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_CHAR_INFO, true))
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_CHAR_INFO, false, Owner, (int)nId, 0);
        }
    }

    public void OnClose(SceneObject? _) => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Ranking);

    protected void OnShowAll() => m_kCarousel.SetActive(true);

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnClose(null);

    protected override void OnFirstFrame()
    {
        InitLeftBtns();
        m_eUIType = m_nParam2 != 0 ? (ERankUIType)m_nParam2
            : m_nParam1 != 0 && CSVTopList.Instance().GetItem(m_nParam1) is { } wanted ? (ERankUIType)wanted.nUIType
            : m_eUIType;
        m_kListRankType = GetRankTypeByBigType(m_eUIType);
        this.Listen<int>(MessageName.MN_Get_RankData, RefreshRank);
        this.Listen<int>(MessageName.MN_Rank_RefreshArenaData, RefreshRank);
        this.Listen<uint>(MessageName.MN_Rec_RemotePlayerInfo, OnShowRemoteInfo);
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
        WireRewards();
        if (m_kListBtnName.Count != m_kListBtn.Length)
        {
            DebugEx.LogError("m_kListBtnName.Count != m_kListBtn.Count");
            return;
        }

        ShowButtons();
        SetChangeType();
    }

    private void ShowButtons()
    {
        var size = CardLook.Language is ELanguage.zh_CN or ELanguage.zh_TW or ELanguage.ja or ELanguage.ko
            ? LargeNames
            : SmallNames;
        foreach (var (place, button) in m_kListBtn.Index())
        {
            var isOffered = place < m_kListRankType.Count && IsHeld(m_kListRankType[place]);
            button.SetActive(isOffered);
            if (isOffered)
            {
                m_kListBtnName[place].text = Rankings.GetRankName((int)m_kListRankType[place]);
                m_kListBtnName[place].fontSize = size;
                UIEventListener.Get(button).onClick = OnChangeType;
            }
        }
    }

    /// <summary>Lights the button of the ranking that is listed, and offers what its places earn.</summary>
    private void ShowChosen()
    {
        m_kRewardBt.SetActive(Row is { nShowRewards: 1 });
        foreach (var (place, (name, ground)) in m_kListBtnName.Zip(m_kListBtnBg).Index())
        {
            var isChosen = place < m_kListRankType.Count && m_kListRankType[place] == m_eType;
            (name.color, ground.Sprite) = isChosen ? (_litName, LitButton) : (Color.White, PlainButton);
        }
    }

    /// <summary>Whether the feature or activity behind the ranking is running.</summary>
    private bool IsHeld(ERankType kind) => SystemWindows.Stand(_systems.GetValueOrDefault(kind, ELimitIndex.LI_Toplist))
        && (GetActivityIDByRankType(kind) is not (> 0 and var activity) || SYSActivitySystem.Instance().IsActivtiyOpen(activity));

    /// <summary>Redraws the background pictures of the chosen button and of the one that was chosen before.</summary>
    private void RedrawButtons(SceneObject? chosen)
    {
        var found = chosen?.GetAllBelow<UIPicture>().LastOrDefault(static picture => picture.Owner.Name == "Texture_Bg");
        if (m_kTexLastClickedButton != null && found is not null)
        {
            foreach (var picture in (UIPicture[])[m_kTexLastClickedButton, found])
            {
                picture.Owner.SetActive(false);
                picture.Owner.SetActive(true);
            }
        }

        m_kTexLastClickedButton = found;
    }

    private void ShowOwnPlace()
    {
        var place = Rankings.GetRankByID((int)m_eType, OwnId);
        m_kLabNotice01.text = place < 1 ? ConstString.Lan("OutOfRank") : $"{ConstString.Lan("ArenaInRank")}{place}";
        m_iResetTime = Rankings.GetResetTime((int)m_eType);
        m_kLabNotice02.text = Row is null or { nNoticePriority: 0 } && m_iResetTime != 0
            ? ConstString.Lan("UI_RankingResetTime") + GetTime(m_iResetTime)
            : Rankings.GetRankDesc((int)m_eType);
    }

    private void ShowState(string key)
    {
        m_kStaticDesc.text = ConstString.Lan(key);
        m_kStaticDesc.Owner.SetActive(true);
    }
}
