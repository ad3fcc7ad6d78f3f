using System.Numerics;
using Engine;
using ResourcePaths;
using Shared;
using Widgets;

namespace Client;

// The map, and how it is moved.
public partial class UIGlobalBoss
{
    [Layout] public SceneObject m_kMapParent;
    [Layout] public SceneObject m_kMapDrag;
    [Layout] public UIPicture[] m_kMapBgs;
    [Layout] public UIGlobalBossCityItem m_kCityItem;
    [Layout] public UIGlobalBossCityLineItem m_kCityLineItem;
    [Layout] public float m_kDragAcceleration;
    [Layout] public bool m_kIsDragSmooth;

    private const float HalfHeight = 320;
    private const float SmallSize = 0.7f, UsualSize = 0.9f;

    /// <summary>Where the altars begin. They wait beyond the buttons at the sides, until the map is dragged.</summary>
    private const float AltarsBegin = 670;
    private const string NoCity = "没有找到解锁城市id----";

    private readonly Dictionary<int, UIGlobalBossCityItem> m_nCityItems = [];
    private readonly float m_nAnchorTitleHeight = 40;
    private float m_nMapHeight;
    private float m_nMapWith;
    private float m_nMapParentMaxHeightValue;
    private float m_nMapParentMaxWithValue;
    private bool m_nStartSmoothDrag;
    private Vector3 m_nStartDragPosition;
    private Vector3 m_nEndDragPosition;
    private float m_nStartDragTime;
    private Vector3 m_nDragSpeed;
    private Vector3 m_nDragAccelerationSpeed;

    private Transform Map => m_kMapParent.Transform;

    public Transform GetMoveCenter() => Map;

    /// <summary>Brings a city as near to the middle as the map's edges allow.</summary>
    public void GotoMap(int mapId)
    {
        if (CSVGlobalBossCity.Instance().GetItem(mapId) is not null)
        {
            Map.LocalPosition = GetCityCenter(mapId);
        }
    }

    public Vector3 GetCityCenter(int city) => CSVGlobalBossCity.Instance().GetItem(city) is { fPosition: [var x, var y, ..] }
        ? CheckBounds(new Vector3(-x * Map.LocalScale.X, -y * Map.LocalScale.Y, 0))
        : Map.LocalPosition;

    public bool CanMove(Vector3 point) => CheckBounds(point) == point;

    public Vector3 CheckBounds(Vector3 point)
    {
        if (m_nMapParentMaxHeightValue == 0 || m_nMapParentMaxWithValue == 0)
        {
            TakeSize();
            (m_nMapParentMaxHeightValue, m_nMapParentMaxWithValue) = (GetMaxHeight(), GetMaxWith());
        }

        // A screen that is wider than the map shows all of it.
        var (wide, high) = (MathF.Max(0, m_nMapParentMaxWithValue), MathF.Max(0, m_nMapParentMaxHeightValue));
        return point with { X = Math.Clamp(point.X, -wide, wide), Y = Math.Clamp(point.Y, -high - m_nAnchorTitleHeight, high) };
    }

    public float GetMaxHeight() => (m_nMapHeight * Map.LocalScale.Y) - HalfHeight;

    public float GetMaxWith() => (m_nMapWith * Map.LocalScale.X) - SYSInfoSystem.Instance().GetCommOffset(false, false);

    public void InitMap()
    {
        var size = MathF.Max(1, SYSInfoSystem.Instance().GetCommOffset(false, false) / AltarsBegin);
        Map.LocalScale = new Vector3(size, size, 1);
        foreach (var (picture, path) in m_kMapBgs.Zip(TexturePath.GLOBALBOSS_MAPS))
        {
            Load(picture, path);
            picture.TakeOwnSize();
        }

        TakeSize();
        Vector2[] quarters = [new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];
        foreach (var (picture, side) in m_kMapBgs.Zip(quarters))
        {
            picture.Transform.LocalPosition = new Vector3(side.X * m_nMapWith / 2, side.Y * m_nMapHeight / 2, 0);
        }

        foreach (var city in CSVGlobalBossCity.Instance().m_kItems.Values)
        {
            Place(city);
        }

        m_kCityItem.Owner.SetActive(false);
        m_kCityLineItem.Owner.SetActive(false);
    }

    public void OnPressMap(SceneObject map, bool pressed) => m_nStartSmoothDrag &= !pressed;

    public void OnDragMapStart(SceneObject map) => (m_nStartDragPosition, m_nStartDragTime) = (Map.LocalPosition, FrameTime.Now);

    public void OnDragMap(SceneObject map, Vector2 delta) =>
        Map.LocalPosition = CheckBounds(Map.LocalPosition + new Vector3(delta, 0));

    public void OnDragMapEnd(SceneObject map)
    {
        m_nEndDragPosition = Map.LocalPosition;
        var way = m_nEndDragPosition - m_nStartDragPosition;

        // A drag without a way or a time has no speed.
        if (FrameTime.Now - m_nStartDragTime is > 0 and var time && way != default)
        {
            m_nDragSpeed = way / time;
            m_nDragAccelerationSpeed = Vector3.Normalize(m_nDragSpeed) * m_kDragAcceleration;
            m_nStartSmoothDrag = m_kIsDragSmooth;
        }
    }

    protected override void OnEveryFrame()
    {
        if (!m_nStartSmoothDrag)
        {
            return;
        }

        var speed = m_nDragSpeed - (m_nDragAccelerationSpeed * FrameTime.Delta);
        m_nStartSmoothDrag = speed.X * m_nDragSpeed.X >= 0 && speed.Y * m_nDragSpeed.Y >= 0;
        m_nDragSpeed = speed;
        var next = Map.LocalPosition + (speed * FrameTime.Delta);
        m_nStartSmoothDrag &= CanMove(next);
        if (m_nStartSmoothDrag)
        {
            Map.LocalPosition = next;
        }
    }

    private void TakeSize() => (m_nMapWith, m_nMapHeight) = (m_kMapBgs[0].width, m_kMapBgs[0].height);

    private void Place(CSVGlobalBossCity.Item city)
    {
        var marker = UITree.Copy(m_kMapParent, m_kCityItem.Owner).Get<UIGlobalBossCityItem>()!;
        marker.Owner.Name = $"City{city.id}";
        marker.Owner.SetActive(true);
        marker.SetData(city);
        marker.SetDragDelegate(OnDragMapStart, OnDragMapEnd, OnDragMap);
        var size = city.nCityType == CSVGlobalBossCity.Small ? SmallSize : UsualSize;
        marker.Transform.LocalScale = new Vector3(size, size, 1);
        m_nCityItems.TryAdd(city.id, marker);
        foreach (var next in city.Roads)
        {
            if (CSVGlobalBossCity.Instance().GetItem(next) is not { } other)
            {
                DebugEx.LogError(NoCity + next);
                continue;
            }

            var road = UITree.Copy(m_kMapParent, m_kCityLineItem.Owner);
            road.SetActive(true);
            road.Transform.LocalScale = Vector3.One;
            road.Get<UIGlobalBossCityLineItem>()!.SetPositionAndRotion(PlaceOf(city), PlaceOf(other));
        }
    }

    private static Vector3 PlaceOf(CSVGlobalBossCity.Item city) => new(city.fPosition[0], city.fPosition[1], 0);
}
