using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

// The marks of cities and robbers' camps over the map.
public partial class UICupCountry
{
    private const float AboveBuilding = 2;
    private const int RobbersAbove = 100;
    private const float FadeIn = 0.2f;
    private const float FadeOut = 0.3f;
    private const float Faded = 0.3f;
    private const float FurthestAside = 100;

    /// <summary>What a city's plate and a camp's take up, with the signs beside them, over their places.</summary>
    private static readonly (Vector2 Middle, Vector2 Size) _plate = (new(0, 26), new(200, 50)),
        _camp = (new(0, 44), new(170, 50));

    [Layout] public SceneObject m_kPanelDragAnchor;
    [Layout] public UICupCountryCityItem m_kCityUIOriginal;
    [Layout] public UICupCountryRobberItem m_kRobberUIOriginal;

    public readonly Dictionary<int, UICupCountryCityItem> m_CityCloneDic = [];
    public readonly Dictionary<int, UICupCountryRobberItem> m_RobberUIDic = [];
    private readonly Dictionary<int, SceneObject> m_RobberCloneDic = [];
    private readonly Dictionary<int, SceneObject> m_kShanZeiTargetArrowDic = [];
    private UICupCountryCityItem? m_lastSelectCity;
    private UICupCountryRobberItem? m_lastSelectRobber;
    private UICupCountryCityItem? m_lastInCity;
    private readonly ScreenRoom _room = new();

    /// <summary>Puts the marks over their places.</summary>
    public void SetCityPos(bool show)
    {
        if ((!initFlag && show) || Camera.Main.OrNull() is not { } camera)
        {
            return;
        }

        var size = (5 * m_CPZoomInOutScale) - 4;
        _room.Measure(m_kPanelDragAnchor.Transform);
        foreach (var (id, mark) in m_CityCloneDic)
        {
            var place = MotorTools.TransformToUIPos(m_kRoot, camera, War.findCityBuildingByCityID(id));
            Place(mark.Owner, place, size, _plate, show && isInSight(place), mark == m_lastSelectCity || mark.ShowsWall);
            if (m_RobberCloneDic.TryGetValue(id, out var camp))
            {
                var at = MotorTools.TransformToUIPos(m_kRoot, camera, camp.Transform.Position);
                Place(m_RobberUIDic[id].Owner, at with { Z = place.Z + RobbersAbove }, size, _camp,
                    show && camp.Active && isInSight(at), m_RobberUIDic[id] == m_lastSelectRobber);
            }
        }
    }

    public void OnCitySelect(SceneObject go)
    {
        ClearMap();
        m_lastSelectCity = go.Get<UICupCountryCityItem>();
        m_lastSelectCity.OrNull()?.SelectCity(true);
    }

    public void OnRobberSelect(int cityId)
    {
        ClearMap();
        m_lastSelectRobber = m_RobberUIDic.GetValueOrDefault(cityId);
        m_lastSelectRobber.OrNull()?.SelectRobber(true);
    }

    public void OnDragCloseCityInfo()
    {
        m_lastSelectCity.OrNull()?.SelectCity(false);
        m_lastSelectCity = null;
    }

    public void OnDragCloseRobberInfo()
    {
        m_lastSelectRobber.OrNull()?.SelectRobber(false);
        m_lastSelectRobber = null;
    }

    // The panel of a place and that of the departure would lie on each other.
    private void ClearMap()
    {
        OnDragCloseCityInfo();
        OnDragCloseRobberInfo();
        CloseWall();
        m_kPreparation.OnCloseUI();
    }

    private void CloseWall() =>
        m_CityCloneDic.Values.FirstOrDefault(static city => city.ShowsWall)?.m_kZhuChengPanel.OnCloseUI();

    // The panel of a city or a camp is closed by tapping the land beside it; for the back key it comes before the map.
    private bool CloseOpenPlace()
    {
        if (m_CityCloneDic.Values.Any(static city => city.Owner.Active && city.ShowsWall))
        {
            CloseWall();
            return true;
        }

        // A city that an officer has marked opened no panel, and robbers may have gone with theirs.
        var wasOpen = m_lastSelectCity.OrNull()?.m_kParticularPanel.ActiveInScene == true
            || m_lastSelectRobber.OrNull()?.m_kObjParticular.ActiveInScene == true;
        OnDragCloseCityInfo();
        OnDragCloseRobberInfo();
        return wasOpen;
    }

    /// <summary>Marks the city where the player is.</summary>
    public void RefreshMisc()
    {
        if (War.getMyselfInfo() is { } me && m_CityCloneDic.TryGetValue(me.city, out var mark))
        {
            m_lastInCity.OrNull()?.SetSelfInCity(false);
            m_lastInCity = mark;
            mark.SetSelfInCity(true);
        }
    }

    public void RefreshCityItem(CCCity city)
    {
        RefreshMisc();
        m_CityCloneDic.GetValueOrDefault(city.csvID)?.RefreshUI(city);
        if (m_eCCTagType != ECCOfficerTagType.ECCTT_NONE)
        {
            // A city that changes hands also opens or closes the way to those beside it.
            foreach (var mark in m_CityCloneDic.Values)
            {
                mark.RefreshUINew();
            }
        }

        if (m_RobberCloneDic.TryGetValue(city.csvID, out var camp))
        {
            ShowRobbers(city, camp);
        }

        refreshQiXieBuff(false);
    }

    /// <summary>Opens the choice of troops for or against robbers, or says why not.</summary>
    public void actionRobber(int cityId, bool bAttack)
    {
        var isOwn = War.findCityFactionIDByCityID(cityId) == War.getMyselfFaction();
        if (War.findSelfTeam() is not null || War.m_kCannotMoveOrFight)
        {
            WarUI.Box("UI_CupCountryNotice07");
        }
        else if (bAttack != isOwn)
        {
            WarUI.Box(bAttack ? "UI_CupCountry_OtherFactionRobber" : "UI_CupCountry_Notice53");
        }
        else if (bAttack && War.getMyselfCityID() != cityId)
        {
            WarUI.Box("UI_CupCountry_pleaseGoToRobberCity");
        }
        else if (War.getMyselfInfo() is { bingli: > 0 })
        {
            m_kRobberFightScript.Owner.SetActive(true);
            m_kRobberFightScript.SetData(cityId);
        }
        else
        {
            MessageHelper.Broadcast(MessageName.MN_CC_SHOWPAYFX);
            WarUI.Box("UI_CupCountry_FightBingliNotEnough");
        }
    }

    private static bool isInSight(Vector3 place) => place is { X: > -520 and < 360, Y: > -320 and < 200 };

    private void InitMarkers()
    {
        foreach (var city in War.getAllCitys().Values)
        {
            if (CSVCupCountryCitys.Instance().GetItem(city.csvID) is not { } row)
            {
                continue;
            }

            var mark = UITree.Copy(m_kPanelDragAnchor, m_kCityUIOriginal.Owner).Get<UICupCountryCityItem>()!;
            m_CityCloneDic[row.id] = mark;
            mark.m_onCitySelect += OnCitySelect;
            mark.Owner.Name = $"City{row.id}";
            mark.Owner.SetActive(true);
            mark.setData(row.id);
            mark.Owner.SetActive(false);

            var robbers = UITree.Copy(m_kPanelDragAnchor, m_kRobberUIOriginal.Owner).Get<UICupCountryRobberItem>()!;
            m_RobberUIDic[row.id] = robbers;
            robbers.Owner.Name = $"Robbers{row.id}";
            robbers.Owner.SetActive(true);
            robbers.SetData(city.shanzei, row.id);
            robbers.Owner.SetActive(false);
            LoadCamp(city, row);
        }

        m_kCityUIOriginal.Owner.SetActive(false);
        m_kRobberUIOriginal.Owner.SetActive(false);
        SetCityPos(false);
    }

    private void LoadCamp(CCCity city, CSVCupCountryCitys.Item row)
    {
        if (row.strShanzeiPos.Length == 0)
        {
            DebugEx.LogError($"请检查{row.strName}的山贼位置信息");
            return;
        }

        if (LoadThing("Guozhan/GZ_Shanzei_prefab") is not { } camp)
        {
            return;
        }

        camp.Name = $"robber{row.id}";
        camp.Transform.LocalPosition = War.getVector3(row.strShanzeiPos);
        camp.Transform.LookAt(War.findCityBuildingByCityID(row.id));
        m_RobberCloneDic[row.id] = camp;
        camp.SetActive(city.shanzei != 0 && city.faction != SYSCupCountrySystem.CC_FACTION_SHANZEI);
        ShowAttack(city);
    }

    private void ShowRobbers(CCCity city, SceneObject camp)
    {
        if (city.shanzei == 0)
        {
            m_RobberUIDic[city.csvID].Owner.SetActive(false);
            camp.SetActive(false);
            m_kShanZeiTargetArrowDic.GetValueOrDefault(city.csvID)?.SetActive(false);
            return;
        }

        if (!camp.Active)
        {
            camp.SetActive(true);
            if (city.faction == War.getMyselfFaction())
            {
                SYSInfoSystem.Instance().AddGuideNotice(
                    Messenger, ConstString.Lan("UI_CupCountry_Postman"),
                    ConstString.LanFormat("UI_CupCountry_NewRobber", War.GetCityName(city.csvID)), "");
                WarUI.SayOne("Audio/CupCountry/voice/robber/cc_newRobber", 4);
            }
        }

        ShowAttack(city);
        m_RobberUIDic[city.csvID].SetData(city.shanzei, city.csvID);
    }

    // The way of the robbers whom the player has joined.
    private void ShowAttack(CCCity city)
    {
        if (city.csvID != War.getMyselfInfo()?.joinShanzeiCity || !(War.IsJoinShanzeiTeam() || War.IsShanZeiFaction())
            || !War.IsRobberAttacking(city.csvID))
        {
            return;
        }

        if (!m_kShanZeiTargetArrowDic.ContainsKey(city.csvID)
            && LoadThing("Guozhan/cupcountry_shanzei_attack_arrow_prefab") is { } arrow)
        {
            arrow.Transform.Position = War.findCityBuildingByCityID(city.csvID) + new Vector3(0, AboveBuilding, 0);
            m_kShanZeiTargetArrowDic[city.csvID] = arrow;
        }

        m_kShanZeiTargetArrowDic.GetValueOrDefault(city.csvID)?.SetActive(true);
    }

    private void HideMarkers()
    {
        foreach (var mark in m_CityCloneDic.Values.Select(static mark => mark.Owner)
            .Concat(m_RobberUIDic.Values.Select(static mark => mark.Owner))
            .Concat(m_otherGoModelNameDict.Values.Select(static label => label.Owner)))
        {
            mark.SetActive(false);
        }
    }

    // A little way aside it still belongs to its city; one that is open keeps itself in view.
    private void Place(
        SceneObject mark, Vector3 place, float size, (Vector2 Middle, Vector2 Size) shape, bool isShown, bool isOpen)
    {
        if (!isOpen)
        {
            var label = ScreenRoom.Around(place.AsVector2() + (shape.Middle * size), shape.Size * size);
            var way = _room.WayOut(label);
            place += new Vector3(way, 0);
            isShown &= way.Length() < FurthestAside && _room.IsFree(label with { X = label.X + way.X, Y = label.Y + way.Y });
        }

        (mark.Transform.LocalPosition, mark.Transform.LocalScale) = (place with { Z = 0 }, new Vector3(size, size, 1));
        if (mark.Get<UIDrawPanel>() is not { } panel)
        {
            mark.SetActive(isShown);
            return;
        }

        if (isShown && !mark.Active)
        {
            panel.Alpha = 0;
            mark.SetActive(true);
        }

        var step = FrameTime.Delta / (isShown ? FadeIn : FadeOut);
        panel.Alpha = Math.Clamp(panel.Alpha + (isShown ? step : -step), 0, 1);
        if (!isShown && mark.Active && panel.Alpha < Faded)
        {
            mark.SetActive(false);
        }
    }
}
