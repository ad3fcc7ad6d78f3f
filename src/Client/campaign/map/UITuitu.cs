using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;
using static Shared.EGuanQiaType;

namespace Client;

/// <summary>The campaign map: one chapter of one kind of campaign at a time, and the way into its battles.</summary>
public partial class UITuitu : UIScriptBase
{
    public const int ms_nLevelsPerPage = CampaignLevels.PerChapter;
    public const int ms_nLevelsPerMasterPage = CampaignLevels.PerMasterChapter;

    private const int HolidayIdInterval = 10000;
    private const int UsualFormationStory = 64;

    private static readonly List<int> kLeftTapsGQ = [(int)GQ_Normal, (int)GQ_Hell, (int)GQ_Master, (int)GQ_Speed];

    /// <summary>Where a level can stand: three rows of seven, from the top left.</summary>
    private static readonly Vector3[] m_kDummies =
        [.. Enumerable.Range(0, 21).Select(static k => new Vector3(-355.69f + (108 * (k % 7)), 173.35f - (108 * (k / 7)), 0))];

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kPanelContent;
    [Layout] public SceneObject m_kObjLevelMap;
    [Layout] public SceneObject m_kItemLevel;
    [Layout] public List<SceneObject> m_kListObjBg = [];
    [Layout] public UIPicture m_kTexChart;
    [Layout] public SceneObject m_kBtnSwitch;
    [Layout] public List<SceneObject> m_kBtnSwitchState = [];

    public readonly List<UITuituItem> m_kLevelItems = [];
    public int m_nType;
    public int m_nCurChapter;
    public int m_nCurSelectedLevel = -1;
    public UITuituMaster? m_kUIMaster;

    private readonly Dictionary<int, TabData> m_kDicTapsData = [];
    private UIAnchorLeft? m_kAnchorLeftTab;

    /// <summary>The level that the story leads to.</summary>
    private int m_nCurTaskLevel = -1;
    private int m_nMaxIndex;
    private int m_nMaxOpenedChapters;
    private int m_nCurTotalStars;
    private int ms_nTaskTypeIDInterval = 1000;
    private bool m_bMaster;
    private bool m_bClose = true;

    private static PlayerData Data => PlayerData.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static SYSLevelSystem Levels => SYSLevelSystem.Instance();

    private static UIManager Screens => UIManager.Instance();

    private EGuanQiaType Kind => (EGuanQiaType)m_nType;

    private int LevelsOfAChapter => m_bMaster ? ms_nLevelsPerMasterPage : ms_nLevelsPerPage;

    private CSVLevel.Item? FirstLevel => CSVLevel.Instance().GetItem(FirstLevelId(m_nCurChapter));

    public void SetType(int nType)
    {
        m_nType = nType;
        if (Kind is GQ_Normal or GQ_Hell or CQ_Holiday)
        {
            m_kListObjBg[0].SetActive(Kind != CQ_Holiday);
            m_kListObjBg[1].SetActive(Kind == CQ_Holiday);
            m_kBtnSwitch.SetActive(false);
        }

        if (m_kLevelItems.Count == 0)
        {
            UIRows.Fill(m_kLevelItems, m_kItemLevel.Get<UITuituItem>()!, m_kItemLevel.Transform.Parent!.Owner, ms_nLevelsPerPage,
                static (_, _) => { });
            Scenes.Destroy(m_kItemLevel);
        }

        ShowChapter();
    }

    public void RefreshUI()
    {
        m_bMaster = Levels.IsMasterGuanQia(m_nType);
        m_nMaxIndex = Data.GetMaxOpenedIndex(m_nType);
        m_nMaxOpenedChapters = GetMaxOpenedChapters(m_nType);
        Screens.SetLastUIParams(FULLSCREENUI.UI_TUITU, m_nType);
        m_nCurChapter = Levels.GetCurLevelIndexByType(m_nType) is >= 0 and var last
            ? Math.Min(last, m_nMaxOpenedChapters)
            : m_nMaxOpenedChapters;
        if (m_bMaster)
        {
            m_kUIMaster = m_kUIMaster.OrNull() ?? LoadMasterPanel();
            m_kUIMaster.OrNull()?.SetData(m_nType);
        }
        else if (Kind == CQ_Holiday)
        {
            ms_nTaskTypeIDInterval = HolidayIdInterval;
        }

        SetType(m_nType);
        m_kObjLevelMap.SetActive(!m_bMaster);
        m_kUIMaster.OrNull()?.Owner.SetActive(m_bMaster);
    }

    public void SelectTabs(int index)
    {
        if (index < 0 || index >= kLeftTapsGQ.Count)
        {
            return;
        }

        m_nType = kLeftTapsGQ[index];
        if (!MayEnter(Kind))
        {
            m_nType = (int)GQ_Normal;
            m_kAnchorLeftTab.OrNull()?.ShowBtnTypeFormIndex(kLeftTapsGQ.IndexOf(m_nType));
        }

        Levels.SetLastTuiTuType(m_nType);
        RefreshUI();
    }

    public void OnSwitchGuanQiaType()
    {
        if (Kind == GQ_Normal && !MayEnter(GQ_Hell))
        {
            return;
        }

        m_nType = (int)(Kind switch { GQ_Normal => GQ_Hell, GQ_Hell => GQ_Normal, _ => Kind });
        Levels.SetLastTuiTuType(m_nType);
        RefreshUI();
        RefreshBtnSwitchState();
    }

    public void RefreshBtnSwitchState()
    {
        foreach (var (type, mark) in m_kBtnSwitchState.Index().Where(_ => m_kBtnSwitch.Active))
        {
            mark.SetActive(type == m_nType);
        }
    }

    public void OnReturn() => Screens.CloseUI(FULLSCREENUI.UI_TUITU);

    public void OnTitleReturn()
    {
        if (m_bClose)
        {
            OnReturn();
        }

        m_bClose = true;
    }

    protected override void OnFirstFrame()
    {
        m_nType = m_nParam1 == (int)GQ_Hell && !ELimitIndex.LI_Hero.IsOpen() ? (int)GQ_Normal : m_nParam1;
        this.Listen<int>(MessageName.MN_UITuituItemSelected, OnMSGLevelItemSelected);
        this.Listen<int>(MessageName.MN_StoryIDChanged, OnStoryChanged);
        this.Listen<List<ComRewardPanelData>>(MessageName.MN_Holiday_RefreshData, _ => RefreshChallengeCount());
        this.Listen(MessageName.MN_TuituReward_Update, RefreshRewardBox);

        // The next season has another chapter, and may begin while the player looks at this one.
        this.WhenChanged(static () => Data.GetMaxOpenedIndex((int)GQ_Speed), () =>
        {
            if (Kind == GQ_Speed)
            {
                RefreshUI();
            }
        });

        var (first, second, third) = (ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul);
        var title = Screens.AddTitleToPanel(m_kAnchor, first, second, third, false);
        title?.SetTitleType(first, second, third, 1, false, false, 0, 0, 0, false);
        title?.SetTitleName("UI/_Word/icon_DaShi01_Tex");
        if (!InitLeftTaps())
        {
            RefreshUI();
        }
    }

    /// <summary>Tells the player if he may not.</summary>
    private static bool MayEnter(EGuanQiaType kind)
    {
        ELimitIndex? guard = kind switch
        {
            GQ_Hell => ELimitIndex.LI_Hero,
            GQ_Master => ELimitIndex.LI_GQMaster,
            GQ_Speed => ELimitIndex.LI_GQSpeed,
            _ => null,
        };
        if (guard is not { } system || system.IsOpen())
        {
            return true;
        }

        SYSInfoSystem.Toast(Hub.GetSystemOpenDesc((int)system));
        return false;
    }

    /// <summary>The bar taps its first choice, which draws the map. False for a kind of campaign that has no tab.</summary>
    private bool InitLeftTaps()
    {
        if (!kLeftTapsGQ.Contains(m_nType) || (m_kAnchorLeftTab = Screens.AddAnchorLeftToPanel(m_kAnchor)) is not { } bar)
        {
            return false;
        }

        for (var k = 0; k < kLeftTapsGQ.Count; k++)
        {
            m_kDicTapsData[k] = Screens.GetTabData(ConstString.Lan($"UI_Guanka0{k + 1}"), false, true, k, null);
        }

        bar.SetLeftTabData(m_kDicTapsData, SelectTabs, kLeftTapsGQ.IndexOf(m_nType));
        return true;
    }

    private UITuituMaster? LoadMasterPanel()
    {
        var panel = Screens.AddChild(m_kPanelContent, ResourceMgr.SyncLoadResource("Prefab/UI_TUITU_Master_Prefab", true, false));
        Screens.AddDepth(Owner, panel);
        return panel?.Get<UITuituMaster>();
    }

    // The speed campaign has no rows of its own: it shows those of the masters.
    private int FirstLevelId(int chapter) =>
        (chapter * LevelsOfAChapter) + (ms_nTaskTypeIDInterval * (int)(Kind == GQ_Speed ? GQ_Master : Kind));

    private void ShowChapter()
    {
        caculateCurrentFlag();
        SetChapterLevelsFromCSV();
        setSelectedLevelIcon();
        InitProgressBar();
        m_kChapterArrow.SetActive(Kind != GQ_Speed);
        m_btnPrePage.SetActive(Kind != GQ_Speed && m_nCurChapter > 0);
        m_btnNextPage.SetActive(Kind != GQ_Speed && m_nCurChapter < m_nMaxOpenedChapters);
    }

    private void SetChapterLevelsFromCSV()
    {
        m_nCurTotalStars = m_bMaster ? ShowMasterCards() : ShowNodes();
        if (FirstLevel is { } first)
        {
            m_kChapterID.text = first.strChapterID;
            m_kChapterName.text = first.strChaperName;
            if (CSVChapter.Instance().GetItem(first.nMap) is { } chapter)
            {
                RenderUtility.LoadUITextureColored(m_kTexChart, chapter.strChart, false);
            }
        }
    }

    /// <summary>Gives the stars of the chapter.</summary>
    private int ShowNodes()
    {
        var total = 0;
        foreach (var (i, node) in m_kLevelItems.Index())
        {
            var level = CSVLevel.Instance().GetItem(FirstLevelId(m_nCurChapter) + i);
            node.Owner.SetActive(level is not null);
            if (level is not null)
            {
                var stars = Data.GetLevelStar(level.nSectionID, m_nType);
                var isOpen = (m_nCurChapter * ms_nLevelsPerPage) + i <= m_nMaxIndex;
                node.Transform.LocalPosition = m_kDummies[level.nIconDummyIndex];
                node.SetData(level.id, isOpen, level.isCity == 1, level.nLinkType, stars, level.strSectionName, m_nType);
                total += stars;
            }
        }

        return total;
    }

    /// <summary>Gives the stars of the chapter.</summary>
    private int ShowMasterCards()
    {
        var cards = (
            from i in Enumerable.Range(0, ms_nLevelsPerMasterPage)
            where Kind == GQ_Speed || (m_nCurChapter * ms_nLevelsPerMasterPage) + i <= m_nMaxIndex
            let level = CSVLevel.Instance().GetItem(FirstLevelId(m_nCurChapter) + i)
            let master = CSVMasterLevel.Instance().GetItem(FirstLevelId(m_nCurChapter) + i)
            where level is not null && master is not null
            select (Level: level, Master: master, Stars: Data.GetLevelStar(Kind == GQ_Speed ? i : level.nSectionID, m_nType)))
            .ToList();
        m_kUIMaster.OrNull()?.SetMasterItemData(
            cards.ConvertAll(static card => card.Level), cards.ConvertAll(static card => card.Master),
            cards.ConvertAll(static card => card.Stars), Kind == GQ_Speed);
        return cards.Sum(static card => card.Stars);
    }

    private void caculateCurrentFlag()
    {
        switch (Kind)
        {
            case GQ_Normal:
                if (CSVStory.Instance().GetItem(SYSTaskSystem.Instance().GetCurrentTaskIndex()) is { } task
                    && CSVNPC.Instance().GetItem(task.nNextNPCID)?.iType == (int)ENPCTYPE.ETransferPoint)
                {
                    m_nCurSelectedLevel = m_nCurTaskLevel = task.nNextValue;
                }

                break;
            case GQ_Hell or CQ_Holiday or GQ_Master or GQ_Speed:
                (m_nCurSelectedLevel, m_nCurTaskLevel) = (FirstLevelId(0) + m_nMaxIndex, m_nMaxIndex);
                break;
            default:
                DebugEx.LogError($"Illege EGuanQiaType type: m_nType= {m_nType} .");
                break;
        }
    }

    private void setSelectedLevelIcon() =>
        MessageHelper.Broadcast(MessageName.MN_SetSelectedLevelItem, m_nCurSelectedLevel, m_nCurTaskLevel);

    private void OnMSGLevelItemSelected(int level)
    {
        m_nCurSelectedLevel = level;
        setSelectedLevelIcon();
        ShowLevelInfo();
    }

    private void OnStoryChanged(int story)
    {
        if (story == UT_IniConfigSystem.Instance().GetIntValue("Task", "story_buzhen", UsualFormationStory)
            && !Data.IsGuideFinish(GUIDE_TYPE.GT_BUZHEN))
        {
            Game.Instance()?.GetGuide().Show(GUIDE_TYPE.GT_BUZHEN, Owner);
        }
    }
}
