using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.UIRuneLevelItem.ECityType;
using static Shared.RuneType;

namespace Client;

/// <summary>A level of the dungeon: its city, the general who holds it, and what it brings.</summary>
public class UIRuneLevelItem : UIDragBaseItem
{
    private const string Transparent = "UI/Bg/Transparent";
    private const int RunesShown = 4;
    private const int BigCityEvery = 5;
    private const int PortraitDepth = 4;
    private const float FirstScale = 0.6f, NormalScale = 0.55f;
    private const int NormalGridY = -150;

    private static readonly Vector3 _cityPlace = new(0, -125, 0), _lastPlace = new(120, 0, 0), _firstGridPlace = new(0, -45, 0);
    private static readonly Vector3 _touch = new(240, 300, 0), _touchOfLast = new(540, 300, 0);
    private static readonly Color _ink = new(0.7647f, 0.1451f, 0), _paper = new(1, 0.9333f, 0.8706f),
        _dark = new(0.302f, 0.302f, 0.302f);

    [Layout] public UIRuneLevel m_kPanelMain;
    [Layout] public SceneObject m_kObjMain;
    [Layout] public SceneObject m_kObjCur;
    [Layout] public SceneObject m_kObjReward;
    [Layout] public UIGridBox m_kGridReward;
    [Layout] public SceneObject m_kObjFirst;
    [Layout] public UIGridBox m_kGridFirst;
    [Layout] public UILabel m_kLabIndex;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UIPicture m_kTexCity;
    [Layout] public SceneObject m_kObjPortrait;
    [Layout] public UIPicture m_kTexPortrait;
    [Layout] public UIPicture[] m_kTexWalls = [];
    [Layout] public SceneObject m_kObjWall01;
    [Layout] public SceneObject m_kObjWall02;
    [Layout] public SceneObject m_kObjNextWall;
    [Layout] public UIWidget m_kTexState;
    [Layout] public UIPicture m_kTexBoss;
    [Layout] public UILabel m_kLabDrop;

    private readonly List<UIResIcon> m_kListFirstReward = [];
    private readonly List<UIResIcon> m_kListReward = [];
    private RuneItem? m_kData;
    private CSVRuneLevel.Item? m_kItem;
    private ECityType m_eCityType;
    private bool m_bFirst;
    private bool m_bBigCity;
    private List<ResData> m_kListFirstRes = [];
    private List<ResData> m_kListNormalReward = [];
    private bool m_bSelected;

    public enum ECityType
    {
        ECT_None = 0,
        ECT_First = 1,
        ECT_Noraml = 2,
        ECT_Reward = 3,
        ECT_Last = 4,
    }

    public enum ELevelState
    {
        ELS_Cur = 1,
        ELS_Passed = 2,
        ELS_NotPass = 3,
    }

    private static SYSRuneLevel Road => SYSRuneLevel.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    public override void RefreshData()
    {
        if (Data is not RuneItem data)
        {
            return;
        }

        m_kData = data;
        Owner.SetActive(data.m_nIndex < Road.m_nMaxRuneLevelCount);
        Owner.Name = $"Level{data.m_nIndex + 1}";
        m_kLabZhanli.Owner.SetActive(false);
        m_kItem = RuneRoad.Level(Road.m_Type, data.m_nIndex);
        if (m_kItem is null)
        {
            return;
        }

        m_kLabDrop.text = ConstString.Lan(Road.m_Type == Hundred ? "UI_Rune_Level25" : "UI_Drop");
        FindFirstRewards(m_kItem);
        m_eCityType = CityOf(data.m_nIndex);
        ShowCity(data.m_nIndex);
        ShowState(data.m_nIndex);
        ShowFirstRewards();
        ShowNormalRewards(m_kItem);
        ShowPortrait(data);
        var isLast = m_eCityType == ECT_Last;
        m_kTexBoss.Owner.SetActive(isLast || m_eCityType == ECT_Reward);
        if (Owner.Get<BoxCollider>() is { } touch)
        {
            (touch.Centre, touch.Size) = (isLast ? _lastPlace : default, isLast ? _touchOfLast : _touch);
        }
    }

    public void ShowRewards() => UIManager.Instance().ShowTip(false, true)?.Get<UITip>()?.SetRewardsTip(Hub.GetNormalRewardsData(
        m_kLabIndex.text, ConstString.Lan(Road.m_Type == Hundred ? "UI_Rune_Level08" : "UI_Drop"), m_kListNormalReward));

    protected override void OnFirstFrame()
    {
        m_kTexPortrait.depth = PortraitDepth;
        RenderUtility.LoadUITextureColored(m_kTexBoss, "UI/_Word/icon_BaiZhan_Tex", true);
    }

    protected override void OnEveryFrame()
    {
        m_bSelected = m_kData?.m_nIndex == m_kPanelMain.GetCurIndex();
        m_kObjCur.SetActive(m_bSelected);
        m_kObjReward.SetActive(m_bSelected);
    }

    private ECityType CityOf(int index) => index + 1 == Road.m_nMaxRuneLevelCount ? ECT_Last
        : index == 0 ? ECT_First
        : m_bBigCity || (index + 1) % BigCityEvery == 0 ? ECT_Reward
        : ECT_Noraml;

    private void FindFirstRewards(CSVRuneLevel.Item row)
    {
        (m_bFirst, m_bBigCity, m_kListFirstRes) = (false, false, []);
        var best = m_kPanelMain.GetMaxLevel();
        if (best < 0 || m_kData!.m_nIndex < best)
        {
            return;
        }

        if (Road.m_Type == Kyushu && row.nZhanliLimit != 0)
        {
            m_kLabZhanli.Owner.SetActive(true);
            m_kLabZhanli.text = ConstString.LanFormat(
                Hub.GetMaxZhanli() < row.nZhanliLimit ? "UI_Rune_Level_Zhanli_Limit2" : "UI_Rune_Level_Zhanli_Limit1",
                row.nZhanliLimit);
        }

        List<int> bags = [.. RuneRoad.FirstBags(row)];
        m_bFirst = bags.Count > 0;
        m_bBigCity = m_bFirst && (Road.m_Type == Hundred || bags.Count > 1);
        m_kListFirstRes = [.. bags.SelectMany(static bag => Hub.GetDropBagReward(bag, RunesShown))];
    }

    private void ShowCity(int index)
    {
        var (region, isKyushu) = (Road.m_Type == Kyushu ? "Kyushu" : "", Road.m_Type == Kyushu);
        foreach (var (place, wall) in m_kTexWalls.Index())
        {
            Load(wall,
                isKyushu && place > 0 ? $"UI/Bg/bg_RuneLevelKyushuWall0{place}_Tex" : $"UI/Bg/bg_RuneLevel{region}Wall_Tex");
        }

        var size = m_eCityType switch { ECT_Reward => 2, ECT_Last => 3, _ => 1 };
        Load(m_kTexCity, $"UI/Bg/bg_RuneLevel{region}City0{size}_Tex");
        m_kTexCity.TakeOwnSize();
        m_kTexCity.Transform.LocalPosition = _cityPlace;
        m_kObjNextWall.SetActive(m_eCityType != ECT_Last);
        m_kObjNextWall.Transform.LocalPosition = new Vector3(m_eCityType == ECT_Reward ? 135 : 60, -74, 0);
        m_kObjMain.Transform.LocalPosition = m_eCityType == ECT_Last ? _lastPlace : default;
        m_kGridFirst.Transform.LocalPosition = _firstGridPlace;
        m_kObjWall01.SetActive(index == 0);
        m_kObjWall02.SetActive(m_eCityType == ECT_Last);
    }

    private void ShowState(int index)
    {
        m_kLabIndex.text = ConstString.LanFormat("UI_Rune_Level05", index + 1);
        var state = index == m_kPanelMain.GetCurIndex() ? ELevelState.ELS_Cur
            : index <= m_kPanelMain.GetMaxLevel() ? ELevelState.ELS_Passed : ELevelState.ELS_NotPass;
        (m_kTexState.color, m_kLabIndex.color) = state switch
        {
            ELevelState.ELS_Cur => (_paper, _ink),
            ELevelState.ELS_Passed => (_ink, _paper),
            _ => (_dark, _paper),
        };
    }

    private void ShowFirstRewards()
    {
        m_kObjFirst.SetActive(m_bFirst);
        ShowIcons(m_kListFirstReward, m_kGridFirst, m_kListFirstRes, FirstScale);
    }

    private void ShowNormalRewards(CSVRuneLevel.Item row)
    {
        m_kListNormalReward = [.. row.nRuneDropId.SelectMany(static bag => Hub.GetDropBagReward(bag, RunesShown))];
        if (m_kData!.m_nIndex != m_kPanelMain.GetCurIndex())
        {
            return;
        }

        ShowIcons(m_kListReward, m_kGridReward, m_kListNormalReward, NormalScale);
        var count = m_kListNormalReward.Count;
        m_kGridReward.Transform.LocalPosition =
            new Vector3(-((count / 2) - 0.5f + (count % 2 * 0.5f)) * m_kGridReward.CellWidth, NormalGridY, 0);
    }

    private static void ShowIcons(List<UIResIcon> icons, UIGridBox grid, List<ResData> rewards, float scale)
    {
        UIRows.Fill(icons, () => Hub.GetResIcon().PlaceUnder(grid.Owner, default, scale), rewards.Count,
            (icon, i) => icon.SetResData(rewards[i]));
        grid.Reposition();
    }

    private void ShowPortrait(RuneItem data)
    {
        Load(m_kTexPortrait, CSVCard.Instance().GetItem(data.m_nCardCSVID)?.strSprite);
        m_kObjPortrait.Transform.LocalPosition = new Vector3(0,
            m_eCityType switch { ECT_Reward => 105, ECT_Last => 145, _ => 78 }, 0);
    }

    private static void Load(UIPicture picture, string? path) =>
        RenderUtility.LoadUITextureColoredORDefult(picture, path, Transparent, true);
}
