using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.MessageName;
using static Shared.RuneType;

namespace Client;

/// <summary>The window of the rune dungeon: a road of cities that scrolls over its landscape.</summary>
public partial class UIRuneLevel : UIScriptBase
{
    private const float RetryAfter = 0.75f, CentreStrength = 8;
    private const int FirstLevelAt = 360;
    private const int ItemOfWalk = SYSRuneLevel.LevelWidth;

    // The heights of the five layers behind the road, and of the road itself.
    private static readonly int[] _layerHeights = [620, 500, 520, 350, 300];
    private const int RoadHeight = 500;

    [Layout] public UIPicture m_kTexBaseBg;
    [Layout] public UIRuneLevelItem m_kItem;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UT_UIScrollView[] m_kListDragBg = [];
    [Layout] public UIRuneLevelGroundItem[] m_kListDragItem = [];
    [Layout] public string m_kSpeeds = "";
    [Layout] public UILabel m_kLabResetCount;
    [Layout] public UILabel m_kLabChallengeCount;
    [Layout] public UILabel m_kLabScore;
    [Layout] public UILabel m_kLabDirectlyPassCount;
    [Layout] public UILabel m_kDesc;
    [Layout] public UIPicture m_kTexRepeat;

    /// <summary>The ground of each mode.</summary>
    private static readonly string[] _grounds = ["UI/Bg/bg_RuneRoad1_Tex", "UI/Bg/bg_RuneRoad2_Tex", "UI/Bg/bg_RuneRoad3_Tex"];

    private readonly List<UIDrawPanel> m_kListPanelBg = [];
    private float[] m_kListSpeed = [];
    private CSVRuneLevelConfig.Item? m_kHundredItemConfig;
    private CSVRuneLevelConfig.Item? m_kFierceItemConfig;
    private bool _isSetUp;

    /// <summary>The state of the mode that is shown.</summary>
    public RuneLevelInfo? m_kLevelInfo { get; private set; }

    private static SYSRuneLevel Road => SYSRuneLevel.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static UIManager Windows => UIManager.Instance();

    private CSVRuneLevelConfig.Item? Settings => Road.m_Type == Hundred ? m_kHundredItemConfig : m_kFierceItemConfig;

    public int GetCurIndex() => m_kLevelInfo?.iCurLevel ?? 0;

    public int GetMaxLevel() => m_kLevelInfo?.iMaxLevel ?? -1;

    public bool IsLevelFinished(int nIndex) => m_kLevelInfo?.iMaxLevel < nIndex;

    public void OpenRuneUI() => Windows.ShowUI(FULLSCREENUI.UI_Rune_System, 0, 0);

    public void RefreshUI(bool typechange)
    {
        if (m_bIsPlayingAutoFightAnimation)
        {
            return;
        }

        m_kLevelInfo = Road.GetRuneLevelInfo();
        m_kUIDragPanel.ShowData(m_kItem.Owner, Road.GetRuneLevelCardDateList(), OnLevelClick);
        if (typechange)
        {
            m_kUIDragPanel.ResetItemsData(true);
        }

        if (m_kLevelInfo is { } state && Settings is { } settings)
        {
            ShowCounters(state, settings);
        }

        m_kTexRepeat.color = CheckRepeat().Length == 0 ? Color.White : new Color(0.5f, 0.5f, 0.5f);
        List<RuneBgItem> ground =
            [.. Enumerable.Range(0, Road.MaxGroundCount()).Select(static index => new RuneBgItem { m_nIndex = index })];
        foreach (var (layer, strip) in m_kListDragBg.Index())
        {
            strip.SetSelectMode(1, null);
            strip.ShowData(m_kListDragItem[layer].Owner, ground);
            strip.SetCollider(false);
            if (typechange)
            {
                strip.ResetItemsData(true);
            }
        }

        ShowMode();
    }

    protected override void OnFirstFrame()
    {
        this.Listen<bool>(MN_RuneInfo_Refresh, _ => OnStateChanged());
        this.Listen<List<RepeatBattleResult>>(MN_Rune_Level_Directly_Pass_Ret, OnPassed);
        this.Listen<List<RepeatResultData>>(MN_RECREPEAT, rows => ShowResults(rows, "", ""));
        ListenToButtons();
        SetUp();
        LoadPictures();
        BindRunePrompt();
        PlaceRoad();
    }

    protected override void OnSwitchedOn()
    {
        if (_isSetUp)
        {
            RefreshUI(false);
            PlaceRoad();
        }
    }

    // Swords that are still crossing would stay on the screen.
    protected override void OnSwitchedOff()
    {
        if (_show != null)
        {
            EndPassShow();
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnClose(null);

    /// <summary>Called by name until all rows are there.</summary>
    protected void PlaceRoad()
    {
        if (!_isSetUp)
        {
            return;
        }

        if (!m_kUIDragPanel.HasLoaded || !Array.TrueForAll(m_kListDragBg, static strip => strip.HasLoaded))
        {
            CallLater(nameof(PlaceRoad), RetryAfter);
            return;
        }

        if (m_kUIDragPanel.Owner.GetBelow<CentreOnChild>(true) is { } centre)
        {
            (centre.Pull, centre.Enabled) = (CentreStrength, true);
        }

        if (m_kListPanelBg.Count != m_kListDragBg.Length)
        {
            m_kListPanelBg.Clear();
            m_kListPanelBg.AddRange(m_kListDragBg.Select(static strip => strip.Owner.GetBelow<UIDrawPanel>(true))
                .OfType<UIDrawPanel>());
        }

        GoToCurrent(false);
    }

    private void SetUp()
    {
        m_kLevelInfo = Road.GetRuneLevelInfo();
        m_kHundredItemConfig = RuneRoad.Settings(SYSRuneLevel.Region, Hundred);
        m_kFierceItemConfig = RuneRoad.Settings(SYSRuneLevel.Region, FierceBattle);
        if (Settings is null)
        {
            return;
        }

        Windows.AddChild(Owner, Windows.ShowCommonRewardTip());
        Hub.AdjustBackgroundImage(m_kTexBaseBg.Owner);
        m_kListSpeed = [.. m_kSpeeds.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static speed => float.Parse(speed, System.Globalization.CultureInfo.InvariantCulture))];
        FillWidth();
        View.Resized += FillWidth;
        WhenDestroyed(() => View.Resized -= FillWidth);
        m_kUIDragPanel.SetSelectMode(1, null);
        m_kUIDragPanel.onDragMove = way => MoveLayers((strip, speed) => strip.DragMove(way * speed));
        m_kUIDragPanel.onSpringMove = way => MoveLayers((strip, speed) => strip.SpringMove(way * speed));
        m_kUIDragPanel.onDragMoveTo = place => MoveLayers((strip, speed) => strip.DragMoveTo(place * speed));
        FillMedals();
        _isSetUp = true;
        RefreshUI(false);
    }

    // After the backdrop, which has the window's new shape by then.
    private void FillWidth()
    {
        var width = m_kTexBaseBg.width;
        foreach (var (layer, strip) in m_kListDragBg.Index())
        {
            strip.ResizeView(new Vector2(width, _layerHeights[layer]), width - strip.mItemWidth);
        }

        m_kUIDragPanel.ResizeView(new Vector2(width, RoadHeight), m_kUIDragPanel.mExtraClipSpace);
    }

    private void MoveLayers(Action<UT_UIScrollView, float> move)
    {
        if (m_kListDragBg.Length > 0 && m_kListPanelBg.Count == m_kListDragBg.Length)
        {
            foreach (var (layer, strip) in m_kListDragBg.Index())
            {
                move(strip, layer < m_kListSpeed.Length ? m_kListSpeed[layer] : 1);
            }
        }
    }

    private void ShowCounters(RuneLevelInfo state, CSVRuneLevelConfig.Item settings)
    {
        m_kLabResetCount.text = ConstString.LanFormat("UI_Rune_Level04", settings.nMaxResetCount - state.iResetCount);
        m_kLabChallengeCount.text = ConstString.LanFormat("UI_Rune_Level14", settings.nFailCount - state.iFailCount);

        // Starting over gives up the player's place: it is only advised while it is free and this walk leads no further.
        var isOver = state.iFailCount >= settings.nFailCount
            || RuneRoad.Level(Road.m_Type, state.iCurLevel) is not { } next || Hub.GetMaxZhanli() < next.nZhanliLimit;
        UIPromptManager.BindPromptForButton(m_kBtnFight, !isOver && Road.HasFreeWalk, false);
        UIPromptManager.BindPromptForButton(m_kBtnReset, isOver && Road.HasFreeWalk, false);
        var (score, end) =
            (ConstString.Pair("UI_Rune_Level06", ConstString.LanFormat("UI_Rune_Level05", state.iMaxLevel)),
                RuneRoad.SweepEnd(state.iMaxLevel, settings));
        m_kLabScore.text = end > 0 && state.iCurLevel < end ? $"{score}\n{ConstString.LanFormat("UI_Rune_Level07", end)}" : score;
    }

    private void GoToCurrent(bool isAsked)
    {
        if (m_kLevelInfo is null)
        {
            return;
        }

        m_kUIDragPanel.DragMoveTo(new Vector3(FirstLevelAt - (ItemOfWalk * m_kLevelInfo.iCurLevel), 0, 0));
        if (isAsked)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Level09");
        }
    }

    private void OnLevelClick(SceneObject row, int index) => row.Get<UIRuneLevelItem>()?.ShowRewards();
}
