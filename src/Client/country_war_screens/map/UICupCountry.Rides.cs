using System.Numerics;
using Engine;
using TVG;
using Widgets;

namespace Client;

// Rides between cities of one country: the player's own, which the camera follows, and those of others.
public partial class UICupCountry
{
    private const int MostOtherRides = 41;
    private const float NameAbove = 13;
    private const int NameSize = 16;

    // Any place left of the map releases the camera.
    private static readonly Vector3 _nowhere = new(-1000, 0, 0);

    [Layout] public UILabel m_kOtherGoModelNameOriginal;
    [Layout] public SceneObject m_kMyMarkIcon;
    [Layout] public UIPicture m_kMyIcon;

    public CCGoSelfCityModel? m_GoSelfCityModel;
    private readonly Dictionary<int, CCGoSelfCityModel> m_OtherGoSelfCityModelDict = [];
    private readonly Dictionary<int, UILabel> m_otherGoModelNameDict = [];
    private int m_goMyselfTarCityID;
    private bool m_isMarkShown;

    public void OnControlGoToSelfCity(int[] cityKey)
    {
        if (War.m_kCannotMoveOrFight)
        {
            WarUI.Box("UI_CupCountry_isGoing");
            return;
        }

        WarUI.SayOne("Audio/CupCountry/voice/move/cc_move0", 4);
        if (!War.goToMyFactionCity(cityKey[0], cityKey[1], out var way))
        {
            WarUI.Box("UI_CupCountry_CannotGo");
            return;
        }

        War.m_kCannotMoveOrFight = true;
        m_goMyselfTarCityID = cityKey[1];
        m_GoSelfCityModel =
            new CCGoSelfCityModel { m_kMovePointList = way, m_kGoSelfCityGoTime = FrameTime.RealNow + War.m_cameraMoveTime };
        getNowPositionByPercent(0, m_GoSelfCityModel, out _, out _);
    }

    public void controlGoSelfCityModel()
    {
        if (m_GoSelfCityModel is not { } ride)
        {
            War.m_kCannotMoveOrFight = false;
            return;
        }

        if (ride.m_kGoSelfCityModel == null)
        {
            if (LoadRider(ride, "GoSelfCityPrefab") is not { } rider)
            {
                m_GoSelfCityModel = null;
                return;
            }

            War.ReqGoSelfCity(m_goMyselfTarCityID, false);
            Sound(rider, "Audio/CupCountry/effect/Charmove");
            War.cameraLookAtPosition(rider.Transform.Position, false);
            SYSInfoSystem.Instance().AddGuideNotice(Messenger, ConstString.Lan("UI_CupCountry_Postman"),
                ConstString.Lan("UI_CupCountry_StartMove"), "");
        }

        if (FrameTime.RealNow > ride.m_kGoSelfCityArriveTime)
        {
            ArriveOwn(ride);
        }
        else if (FrameTime.RealNow >= ride.m_kGoSelfCityGoTime && Move(ride) is { } place)
        {
            War.cameraLookAtPosition(place, true);
        }
    }

    public void OnControlOthersGoToSelfCity(CCGoSelfCityModel model)
    {
        if (m_OtherGoSelfCityModelDict.Count >= MostOtherRides)
        {
            return;
        }

        if (m_otherGoModelNameDict.ContainsKey(model.m_kPlayerID))
        {
            DebugEx.Log($"{model.m_kPlayerID}移动过快");
            return;
        }

        if (LoadRider(model, "OtherGoSelfCityPrefab") is null)
        {
            return;
        }

        getNowPositionByPercent(0, model, out _, out _);
        var label = UITree.Copy(m_kPanelDragAnchor, m_kOtherGoModelNameOriginal.Owner).Get<UILabel>()!;
        label.Transform.LocalPosition = new Vector3(-5000, -5000, 0);
        (label.text, label.fontSize) = (model.m_kPlayerName, NameSize);
        label.Owner.SetActive(true);
        m_otherGoModelNameDict[model.m_kPlayerID] = label;
        m_OtherGoSelfCityModelDict[model.m_kPlayerID] = model;
    }

    public void _updateOtherGoSelfCityModel(bool show)
    {
        foreach (var (player, ride) in m_OtherGoSelfCityModelDict.ToList())
        {
            var label = m_otherGoModelNameDict[player];
            if (FrameTime.RealNow > ride.m_kGoSelfCityArriveTime || Move(ride) is not { } place)
            {
                Scenes.Destroy(ride.m_kGoSelfCityModel);
                Scenes.Destroy(label.Owner);
                m_OtherGoSelfCityModelDict.Remove(player);
                m_otherGoModelNameDict.Remove(player);
                continue;
            }

            var over = MotorTools.TransformToUIPos(m_kRoot, Camera.Main, place + new Vector3(0, NameAbove, 0));
            label.Transform.LocalPosition = over with { Z = 0 };
            label.Owner.SetActive(show && isInSight(over));
        }
    }

    /// <summary>Where somebody is after a part of his ride, and what he looks at.</summary>
    public bool getNowPositionByPercent(float percent, CCGoSelfCityModel? model, out Vector3 position, out Vector3 lookAt)
    {
        (position, lookAt) = (default, default);
        if (model is null)
        {
            return false;
        }

        if (model.m_kCityToCityDistance is null)
        {
            model.m_kCityToCityDistance = model.m_kMovePointList.ConvertAll(War.getDistanceOfPathList);
            model.m_kAllDistance = model.m_kCityToCityDistance.Sum();
            model.m_kGoSelfCityArriveUseTime = model.m_kAllDistance / SYSCupCountrySystem.CC_MOVE_SPEED;
            model.m_kGoSelfCityArriveTime = model.m_kGoSelfCityGoTime + model.m_kGoSelfCityArriveUseTime;
        }

        var rest = model.m_kAllDistance * Math.Clamp(percent, 0, 1);
        foreach (var (from, to) in model.m_kMovePointList.SelectMany(static leg => leg.Zip(leg.Skip(1))))
        {
            var length = Vector3.Distance(from, to);
            (position, lookAt) = (length > 0 ? Vector3.Lerp(from, to, Math.Min(1, rest / length)) : to, to);
            rest -= length;
            if (rest <= 0)
            {
                return true;
            }
        }

        // The last point, where rounding would leave nothing of the way.
        return model.m_kMovePointList.Count > 0;
    }

    /// <summary>The mark over the player, wherever he is.</summary>
    public void myMarkIconControl(bool show)
    {
        if (!initFlag || Camera.Main.OrNull() is not { } camera)
        {
            return;
        }

        var own = m_teamModels[OwnPlace]?.m_kTeamModels.FirstOrDefault() ?? m_GoSelfCityModel?.m_kGoSelfCityModel;
        if (own is null && War.getCityBuildingList()?.ContainsKey(War.getMyselfCityID()) != true)
        {
            return;
        }

        var at = own?.Transform.Position ?? War.findCityBuildingByCityID(War.getMyselfCityID());
        var place = MotorTools.TransformToUIPos(m_kRoot, camera, at) + new Vector3(-40, own is null ? 65 : 60, 0);
        m_kMyMarkIcon.Transform.LocalPosition = place with { Z = 0 };
        var isShown = show && War.findMyFactionCitys().Count > 0 && m_lastSelectRobber.OrNull() is not { Owner.Active: true }
            && place is { X: > -870 and < 560, Y: > -470 and < 310 };
        if (isShown != m_isMarkShown)
        {
            MessageHelper.Broadcast(MessageName.MN_CC_SHOWMYICONFX, !isShown);
        }

        m_isMarkShown = isShown;
        m_kMyMarkIcon.SetActive(isShown);
    }

    private SceneObject? LoadRider(CCGoSelfCityModel ride, string name)
    {
        if (ride.m_kMovePointList.Count == 0 || LoadThing("Soldier/qibing_1_prefab") is not { } rider)
        {
            return null;
        }

        (rider.Name, rider.Transform.LocalScale, rider.Transform.Position) =
            (name, new Vector3(SoldierSize), ride.m_kMovePointList[0][0]);
        Dress(rider);
        rider.GetBelow<ClipPlayer>()?.Play("run");
        return ride.m_kGoSelfCityModel = rider;
    }

    private Vector3? Move(CCGoSelfCityModel ride)
    {
        var part = (FrameTime.RealNow - ride.m_kGoSelfCityGoTime) / Math.Max(0.01f, ride.m_kGoSelfCityArriveUseTime);
        if (ride.m_kGoSelfCityModel.OrNull() is not { } rider
            || !getNowPositionByPercent(part, ride, out var place, out var next))
        {
            return null;
        }

        rider.Transform.Position = place;
        rider.Transform.LookAt(next);
        return place;
    }

    private void ArriveOwn(CCGoSelfCityModel ride)
    {
        if (War.m_kZhuChengFlag)
        {
            War.m_kZhuChengFlag = false;
            MessageHelper.Broadcast(MessageName.MN_CC_OpenZhuChengPanel, War.m_kZhuChengCityID);
        }

        Scenes.Destroy(ride.m_kGoSelfCityModel);
        m_GoSelfCityModel = null;
        War.m_kCannotMoveOrFight = false;
        War.cameraLookAtPosition(_nowhere, true);
    }
}
