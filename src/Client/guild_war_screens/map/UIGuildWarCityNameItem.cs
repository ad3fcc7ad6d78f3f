using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>
/// The name of a building. Near by it floats over its building with the defenders, a conquest under way and the points that the
/// building earns; on the whole map it tells both sides' numbers.
/// </summary>
public class UIGuildWarCityNameItem : Component
{
    public static readonly Vector3 selfNamePos = new(0, 0, 0);
    public static readonly Vector3 noSelfNamePos = new(0, -40, 0);

    private const string Names = "UI/_Word/icon_buildname0";
    private const int Conquered = (int)building_state.BUILDING_CONQUERING;

    /// <summary>How far a name reaches to the left on the whole map, and the numbers behind it to the right.</summary>
    private const float NameNeeds = 66;
    private const float NumbersNeed = 114;

    /// <summary>The picture of each building's name.</summary>
    private static readonly int[] _names = [0, 1, 2, 4, 3, 3, 5, 5, 3, 3, 4, 2, 1];

    private static readonly Vector3 _avatarPlace = new(30, -45, 0);

    [Layout] public int m_iID;
    [Layout] public UIPicture m_kTexName;
    [Layout] public SceneObject m_kNameNode;
    [Layout] public SceneObject m_kSliderNode;
    [Layout] public SceneObject m_kDescNode;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabGlobeDesc;
    [Layout] public UILabel m_kArrow;
    [Layout] public UISprite m_kSlideBar;
    [Layout] public SceneObject m_kHeadNode;
    [Layout] public UIPicture m_kTexHead;
    [Layout(Optional = true)] public SceneObject? m_kNoSelfBG;
    [Layout(Optional = true)] public SceneObject? m_kSelfBG;
    [Layout(Optional = true)] public Transform? m_kNamePos;
    [Layout(Optional = true)] public UILabel? m_kPointUPLab;
    [Layout(Optional = true)] public UILabel? m_kTitleLab;

    /// <summary>On the screen, for the whole map.</summary>
    [Layout] public Vector3[] m_kGloblePos = [];

    /// <summary>In the world, as the red side sees it and as the blue one does.</summary>
    [Layout] public Vector3[] m_kNormalPos = [];
    [Layout] public Vector3[] m_kBarNormalPos = [];

    /// <summary>Where the camera has to be for the name to be seen, by side.</summary>
    [Layout] public float[] m_kRangeZ1 = [];
    [Layout] public float[] m_kRangeZ2 = [];

    [Layout] public Vector3 m_kScaleGloble = Vector3.One;
    [Layout] public Vector3 m_kScaleNormal = Vector3.One;

    public bool m_bNormal;

    /// <summary>1 for a player who sees the map from the blue side.</summary>
    public int m_iViewRed;

    public int m_iDirty = -1;
    public int m_iPointSecond = -1;
    public int m_iPointGet = -1;
    public T_SYSBuildingData? data;
    public UIPlayerAvatarIcon? m_kHeadIcon;
    public UIScreenRoot? m_kRoot;

    /// <summary>The building whose points are counted here. The war replaces it when the server sends it again.</summary>
    private T_SYSBuildingData? _counted;

    public bool initializedGUILD => _counted is not null;

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    private static EGuildWarState Stage => (EGuildWarState)War.GetStageFlag(EBattleSytem.EVT_None);

    private string TimerKey => "OnShowGetPoint" + Owner.Name;

    public string GetTexBuildName(int id) => _names.ElementAtOrDefault(id) is > 0 and var name ? $"{Names}{name}_tex" : "";

    public void SetData(bool bNormol)
    {
        (m_iDirty, m_iViewRed, m_bNormal) = (-1, War.GetMySide() == EGuildType.EGT_BLUE ? 1 : 0, bNormol);
        m_kDescNode.SetActive(bNormol);
        if (bNormol)
        {
            m_kRoot = m_kRoot.OrNull() ?? Owner.GetAbove<UIScreenRoot>();
            m_kNameNode.Transform.LocalScale = m_kScaleNormal;
        }
        else
        {
            m_kNameNode.Transform.LocalScale = m_kScaleGloble;
            m_kNameNode.SetActive(true);
            ShowOwn(false);
        }

        Place();
    }

    protected override void OnSwitchedOn() => View.Resized += Place;

    protected override void OnSwitchedOff() => View.Resized -= Place;

    protected override void OnFirstFrame()
    {
        RenderUtility.LoadUITextureColored(m_kTexName, GetTexBuildName(m_iID), true);
        if (War.RowOf(m_iID) is { } row)
        {
            (m_iPointGet, m_iPointSecond) = (row.Score, row.Period);
            ShowTitle(row.Title);
        }

        m_kPointUPLab.OrNull()?.text = $"+{m_iPointGet}";
        m_kHeadIcon = m_kHeadIcon.OrNull()
            ?? UIManager.Instance().GetPlayerAvatarIcon(m_kTexHead.Transform.Parent!.Owner).PlaceAt(_avatarPlace, 0.3f);
        m_kTexHead.Owner.SetActive(false);
        m_kHeadIcon.OrNull()?.Owner.SetActive(true);
        m_kHeadIcon.OrNull()?.SetData(SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData());
    }

    protected override void OnEveryFrame()
    {
        data = War.GetBuildingData(m_iID);
        if (m_bNormal)
        {
            ShowNear();
        }
        else
        {
            ShowFar();
        }

        if (Stage == EGuildWarState.ES_Battle && m_iPointGet >= 1 && data is not null && data != _counted)
        {
            Follow(data);
            CountPoints();
        }
    }

    protected override void OnDestroyed()
    {
        Follow(null);
        TimerManager.RemoveTimer(TimerKey);
    }

    private void Follow(T_SYSBuildingData? building)
    {
        _counted?.onChangeEvt -= CountPoints;
        _counted = building;
        _counted?.onChangeEvt += CountPoints;
    }

    private void Place()
    {
        if (m_bNormal)
        {
            m_kNameNode.Transform.LocalPosition = OnScreen(m_kNormalPos);
            m_kSliderNode.Transform.LocalPosition = OnScreen(m_kBarNormalPos);
        }
        else
        {
            // The land grows with the height of the screen, which has more units where it is nearly square.
            var place = m_kGloblePos[0] * (UIScreenRoot.ScreenHeight / UIScreenRoot.DesignHeight);
            var edge = UIScreenRoot.ScreenWidth / 2;
            m_kNameNode.Transform.LocalPosition = place with { X = Math.Clamp(place.X, NameNeeds - edge, edge - NumbersNeed) };
        }
    }

    private Vector3 OnScreen(Vector3[] places) =>
        MotorTools.TransformToUIPos(m_kRoot, Camera.Main.OrNull(), places[m_iViewRed]) with { Z = 0 };

    private void ShowTitle(int title) =>
        m_kTitleLab.OrNull()?.text = CSVGuildWarTitle.Instance().GetItem(title)?.strTitleName
            ?? ConstString.Lan("UI_GuildWar_NoTitle");

    private void ShowNear()
    {
        m_kLabGlobeDesc.Owner.SetActive(false);
        if (Camera.Main.OrNull()?.Transform.LocalPosition.Z is { } z)
        {
            var (one, other) = (m_kRangeZ1[m_iViewRed], m_kRangeZ2[m_iViewRed]);
            m_kNameNode.SetActive(z > MathF.Min(one, other) && z < MathF.Max(one, other));
        }

        m_kDescNode.SetActive(data is not null);
        m_kSliderNode.SetActive(data?.m_iState == Conquered && m_kNameNode.Active);
        if (data is not { } building)
        {
            return;
        }

        if (War.GetBattleDirty() != m_iDirty)
        {
            m_iDirty = War.GetBattleDirty();
            Redraw(building);
        }

        if (building.m_iState == Conquered)
        {
            var (left, red) = (MathF.Max(0, building.ConquestLeft), building.m_iOwnerID == building.m_iIDRed);
            m_kArrow.text = red ? "<<<" : ">>>";
            m_kSlideBar.Filled = red ? left : 1 - left;
        }
    }

    private void Redraw(T_SYSBuildingData building)
    {
        var most = Stage == EGuildWarState.ES_Deploy ? War.RowOf(m_iID)?.Defenders ?? 0 : 0;
        m_kLabDesc.text = most == 0 ? $"{building.Defenders}" : $"{building.Defenders}/{most}";
        ShowOwn(War.GetMyCityID() == m_iID);
        ShowTitle(War.mCurGuildTitleID);
    }

    /// <summary>The player is here. The whole map has no room for his portrait; there a ring on the ground shows him.</summary>
    private void ShowOwn(bool isHere)
    {
        m_kHeadNode.SetActive(isHere);
        m_kSelfBG.OrNull()?.SetActive(isHere);
        m_kNoSelfBG.OrNull()?.SetActive(!isHere);
        m_kNamePos.OrNull()?.LocalPosition = isHere ? selfNamePos : noSelfNamePos;
    }

    private void ShowFar()
    {
        m_kSliderNode.SetActive(false);
        var (red, blue) = (data?.m_iGuildPlayerCountRed ?? 0, data?.m_iGuildPlayerCountBlue ?? 0);
        m_kLabGlobeDesc.Owner.SetActive(red + blue > 0);
        m_kLabGlobeDesc.text = red + blue > 0 ? $"[ff9c88]{red}[-] vs [a4c4ff]{blue}[-]" : "";
    }

    /// <summary>The building earns at every full period since it changed hands.</summary>
    private void CountPoints()
    {
        TimerManager.RemoveTimer(TimerKey);
        TimerManager.AddTimer(Owner, TimerKey, m_iPointSecond, ShowPoints, false);
        TimerManager.GetTimerByKey(TimerKey)?.SetTime(
            MathF.Max(0, UT_TimeSystem.Instance().GetServerTimeSpanFloat(_counted?.lastChangeTime ?? 0)) % m_iPointSecond);
    }

    private void ShowPoints()
    {
        if (War.GetIDWin() != 0 || data is not { } building)
        {
            return;
        }

        if (m_kPointUPLab.OrNull() is { } mark && building.m_iOwnerID == (uint)War.GetMyTeamID()
            && mark.Transform.Parent?.Owner.ActiveInScene == true)
        {
            mark.Owner.SetActive(false);
            mark.Owner.SetActive(true);
        }

        War.DoCalCulateTotalPoint(0, 0, false);
    }
}
