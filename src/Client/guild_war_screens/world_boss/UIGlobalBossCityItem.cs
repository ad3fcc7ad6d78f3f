using System.Numerics;
using Engine;
using ResourcePaths;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A city on the map of the world boss. A tap shows more of it.</summary>
public class UIGlobalBossCityItem : Component
{
    [Layout] public UISprite m_kCityNormalBlood;
    [Layout] public UISprite m_kCityBlood;
    [Layout] public UISprite m_kCityBg;
    [Layout] public UILabel m_kCityName;
    [Layout] public SceneObject m_kSmallBg;
    [Layout] public SceneObject m_kWinCity;
    [Layout] public SceneObject m_kCollider;
    [Layout] public UIGlobalBossCityInfo m_kCityInfo;
    [Layout] public UIGlobalBossCityInfo m_kBossCityInfo;

    public CSVGlobalBossCity.Item? m_nData;

    private const string Filling = "blood";
    private const float FlagSize = 1.28f;

    // While somebody looks on.
    private const string Falls = "Fx/UI/Boss/CityFalls";
    private const float FallLasts = 2;

    private static readonly Vector3 _underTheCity = new(0, -38, 0);

    private SceneObject? m_nAtackFx;

    /// <summary>The panel opens when the city's fresh state comes.</summary>
    private bool m_bShowInfo;

    private static SYSGlobalBossSystem Boss => SYSGlobalBossSystem.Instance();

    private UIGlobalBossCityInfo Panel => m_nData?.nCamp == CSVGlobalBossCity.BossCamp ? m_kBossCityInfo : m_kCityInfo;

    public void SetData(CSVGlobalBossCity.Item row)
    {
        m_nData = row;
        RefreshUI();
    }

    public void SetDragDelegate(
        TouchListener.VoidDelegate onDragStart, TouchListener.VoidDelegate onDragEnd, TouchListener.VectorDelegate onDrag)
    {
        var listener = UIEventListener.Get(m_kCollider);
        (listener.onDragStart, listener.onDragEnd, listener.onDrag) = (onDragStart, onDragEnd, onDrag);
    }

    public void RefreshUI()
    {
        if (m_nData is not { } city)
        {
            return;
        }

        Transform.LocalPosition = new Vector3(city.fPosition[0], city.fPosition[1], 0);
        Show(m_kCityNormalBlood, city.sCityBorder);
        Show(m_kCityBlood, city.sCityBorder + Filling);
        m_kCityBlood.color = Color.White;
        RefreshBlood(Boss.GetCityInfoById(city.id));
        m_kCityName.Owner.SetActive(city.Counts);
        m_kCityName.text = city.strCityName;
        m_kCityName.Transform.LocalPosition = new Vector3(0, city.nCityNameOffset, 0);
        m_kSmallBg.Transform.LocalPosition = new Vector3(0, city.nCitySmallBgOffset, 0);
        m_kSmallBg.Transform.LocalScale = new Vector3(city.nCitySmallBgScale, 1, 1);
        m_kWinCity.Transform.LocalPosition = new Vector3(10, city.nCityFlagOffset, 0);
        var flag = city.nCityType == CSVGlobalBossCity.Small ? FlagSize : 1;
        m_kWinCity.Transform.LocalScale = new Vector3(flag, flag, 1);
    }

    public void RefreshBlood(GlobalBossCity state)
    {
        m_kCityNormalBlood.Greyed = state.nistate == CSVGlobalBossCity.Locked;
        m_kWinCity.SetActive(state.nistate == CSVGlobalBossCity.Held);
        m_kCityBlood.Owner.SetActive(state.bcanattack);
        if (!state.bcanattack)
        {
            if (m_nAtackFx != null && state.nistate == CSVGlobalBossCity.Held)
            {
                Scenes.Destroy(Play(Falls, default), FallLasts);
            }

            Scenes.Destroy(m_nAtackFx);
            m_nAtackFx = null;
            return;
        }

        m_kCityBlood.Filled = m_nData is { dCityHP: > 0 } city ? (float)(state.dnowhp / city.dCityHP) : 0;
        if (m_nAtackFx == null)
        {
            m_nAtackFx = Play(FXPath.GLOBALBOSS_NORMALCITY, _underTheCity);
        }
    }

    public void RefreshData(int id)
    {
        if (m_nData is not { } city || city.id != id)
        {
            return;
        }

        RefreshBlood(Boss.GetCityInfoById(id));
        if (m_bShowInfo)
        {
            m_bShowInfo = false;
            Panel.ShowInfo(city);
        }
        else
        {
            Panel.RefreshData(city);
        }
    }

    public void OnClickCity(SceneObject go)
    {
        if (m_nData is not { } city)
        {
            return;
        }

        if (Boss.GetCityInfoById(city.id).nistate == CSVGlobalBossCity.Locked)
        {
            Panel.ShowInfo(city);
        }
        else
        {
            m_bShowInfo = true;
            Boss.RequestCityInfo((uint)city.id);
        }
    }

    protected override void OnFirstFrame()
    {
        m_kCityBg.Owner.SetActive(false);
        UIEventListener.Get(m_kCollider).onClick = OnClickCity;
        this.Listen<int>(MessageName.MN_GlobalBossCity, RefreshData);

        // News may have come since the marker was made.
        RefreshUI();
    }

    private SceneObject? Play(string path, Vector3 place)
    {
        var effect = UIEffects.Add(Owner, path, m_kCityBlood.depth + 1);
        effect?.Transform.LocalPosition = place;
        return effect;
    }

    private static void Show(UISprite sprite, string name)
    {
        sprite.Sprite = name;
        sprite.TakeOwnSize();
    }
}
