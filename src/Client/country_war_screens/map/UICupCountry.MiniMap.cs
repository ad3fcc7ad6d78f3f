using System.Globalization;
using System.Numerics;
using Engine;
using TVG;
using Widgets;

namespace Client;

// The small map, the flags of the cities, and the place of the present event.
public partial class UICupCountry
{
    private const int LettersOfADot = 4;
    private const int LettersOfABack = 6;
    private const int LastFlag = 100;

    [Layout] public SceneObject m_kMiniMapCityAnchor;
    [Layout] public SceneObject m_kMiniMapCityBgAnchor;
    [Layout(Optional = true)] public SceneObject? m_kMiniMapArea;
    [Layout] public SceneObject m_kFocusEventTimePanel;
    [Layout] public UILabel m_kFocusEventTime;

    /// <summary>The events of the day, for whoever taps the time of the present one.</summary>
    [Layout] public UICupCountryFocusEvent m_kFocusEvent;
    [Layout] public SceneObject m_kFocusEventInMiniMap;
    [Layout] public SceneObject m_kFocusEventCanReceiveFX;

    /// <summary>The flags of each city, from the map.</summary>
    public Dictionary<int, List<SkinnedDrawable>> m_kFlagDict = [];

    private readonly Dictionary<int, UISprite> m_miniMapCityDict = [];
    private SceneObject? m_FocusEventArrow;
    private bool m_updateFocusTimeFlag;

    public void initMiniCityPos()
    {
        m_miniMapCityDict.Clear();
        foreach (var child in m_kMiniMapCityAnchor.Transform)
        {
            if (!TryId(child, LettersOfADot, out var id))
            {
                continue;
            }

            if (child.Owner.Get<UISprite>() is not { } dot)
            {
                DebugEx.LogError($"City{child.Owner.Name}没有绑定UITexture");
                continue;
            }

            if (War.GetFaction(War.findCityFactionIDByCityID(id)) is not { } country)
            {
                DebugEx.LogError($"CSV中不包含势力ID:{War.findCityFactionIDByCityID(id)}");
                continue;
            }

            var place = War.findCityBuildingByCityID(id);
            child.LocalPosition = new Vector3((place.X / 1192 * 195) - 106, (place.Z / 885 * 141) - 46, 0);
            dot.color = WarUI.ColourOf(country.nColor);
            m_miniMapCityDict[id] = dot;
        }

        foreach (var child in m_kMiniMapCityBgAnchor.Transform)
        {
            if (!TryId(child, LettersOfABack, out var id))
            {
                continue;
            }

            if (m_miniMapCityDict.TryGetValue(id, out var dot))
            {
                child.LocalPosition = dot.Transform.LocalPosition;
            }
            else
            {
                DebugEx.LogError($"小地图City信息不包含城市id:{id}");
            }
        }
    }

    /// <summary>Shows which part of the map is in view.</summary>
    public void _updateMiniMapArea()
    {
        if (m_kMiniMapArea != null)
        {
            var camera = War.m_kCameraPosition;
            m_kMiniMapArea.Transform.LocalPosition = new Vector3(((camera.X - 43) * 160 / 1073) - 87.5f,
                ((camera.Z + 60) * 120 / 800) - 15.44f, -4);
        }
    }

    /// <param name="cityId">-1 for all.</param>
    public void refreshFlagColor(int cityId)
    {
        foreach (var (id, flags) in m_kFlagDict.Where(pair => cityId == -1 || pair.Key == cityId))
        {
            PaintFlags(War.findCityFactionIDByCityID(id), flags);
        }

        if (m_miniMapCityDict.TryGetValue(cityId, out var dot)
            && War.GetFaction(War.findCityFactionIDByCityID(cityId)) is { } country)
        {
            dot.color = WarUI.ColourOf(country.nColor);
        }
    }

    public void OnShowFocusEvent(SceneObject go)
    {
        m_kFocusEvent.Owner.SetActive(true);
        War.ReqFocusEventInfo();
    }

    public void focusEventCanRecieve(bool show) => m_kFocusEventCanReceiveFX.SetActive(show);

    public void OnSyncFocusEvent(List<int> list)
    {
        m_kFocusEventTimePanel.SetActive(true);
        m_updateFocusTimeFlag = true;
        if (list is not [_, _, var city] || !m_miniMapCityDict.TryGetValue(city, out var dot))
        {
            return;
        }

        m_kFocusEventInMiniMap.Transform.LocalPosition = dot.Transform.LocalPosition;
        m_kFocusEventInMiniMap.SetActive(true);
        m_FocusEventArrow = m_FocusEventArrow.OrNull()
            ?? LoadThing("Guozhan/cupcountry_focusEvent_arrow_prefab");
        if (m_FocusEventArrow != null)
        {
            m_FocusEventArrow.Transform.Position = War.findCityBuildingByCityID(city) + new Vector3(0, AboveBuilding, 0);
            m_FocusEventArrow.SetActive(true);
        }
    }

    private static bool TryId(Transform child, int letters, out int id)
    {
        id = 0;
        return child.Owner.Name.Length > letters
            && int.TryParse(child.Owner.Name.AsSpan(letters), NumberStyles.None, CultureInfo.InvariantCulture, out id);
    }

    private static void PaintFlags(int country, List<SkinnedDrawable> flags)
    {
        var path = $"Guozhan/flag/CupCountryFlag{Math.Min(country, LastFlag)}";
        if (country == 0 || flags.Count == 0)
        {
            return;
        }

        if (ResourceMgr.SyncLoadTexture(path, true) is not { } picture)
        {
            DebugEx.LogError($"无法加载旗帜贴图: {path}");
            return;
        }

        flags.ForEach(flag => flag.Material.OrNull()?.MainTexture = picture);
    }

    private void UpdateFocusTime()
    {
        if (!m_updateFocusTimeFlag)
        {
            return;
        }

        var (now, end) = (UT_TimeSystem.CTimeToDate(War.GetCCServerTime()), War.m_kFocusEventCloseTime);
        if (now < end)
        {
            m_kFocusEventTime.text = UT_TimeSystem.Instance().DateDiff(now, end, false);
            return;
        }

        m_updateFocusTimeFlag = false;
        m_kFocusEventTimePanel.SetActive(false);
        m_kFocusEventInMiniMap.SetActive(false);
        m_FocusEventArrow.OrNull()?.SetActive(false);
    }
}
