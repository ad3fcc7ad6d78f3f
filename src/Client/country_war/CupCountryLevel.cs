using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>The map of the country war: its camera, and the screen that fits the season's stage.</summary>
public partial class CupCountryLevel : Component
{
    private const float DragShare = 0.25f;
    private const float Height = 184.791f;
    private const float PanelsComeAfter = 0.3f;
    private const float NoticeBeforeLeaving = 5;
    private const string Flight = "Gz_map_cam";
    private const string Music = "Audio/CupCountry/bgm/CountrySandbox";

    private static readonly Vector3 _flightStart = new(2463.793f, 1451.106f, -1787.332f);
    private static readonly Vector3 _flightAngles = new(28.2587f, 314.9204f, 357.5923f);
    private static readonly Vector3 _returnPlace = new(757.426f, 184.7919f, 164.424f);

    // Released when the map is left.
    private static readonly string[] _sounds =
    [
        Music, .. Numbered("voice/createQixie/cc_qixie", 3), .. Numbered("voice/fight/cc_fight0", 3),
        .. Numbered("voice/move/cc_move0", 4), .. Numbered("voice/pay/cc_getBingli0", 3),
        Of("voice/robber/cc_BeAttackedByRobber"), .. Numbered("voice/robber/cc_newRobber", 4),
        Of("voice/warning/cc_warning_occupied"), Of("voice/warning/cc_warning_occupy"), Of("voice/zhucheng/cc_noNeedZhucheng"),
        .. Numbered("voice/zhucheng/cc_zhucheng0", 3), Of("effect/Prompt02"), Of("effect/BeAttacked"),
    ];

    [Layout] public SceneObject m_kMainCamera;
    [Layout] public SceneObject m_kFlagTransform;
    [Layout] public List<SceneObject> m_kCityBuildingList = [];
    [Layout] public SceneObject m_kTerrain;
    [Layout(Optional = true)] public float m_CameraXPosMaxValue = 1105;
    [Layout(Optional = true)] public float m_CameraXPosMinValue = 71;
    [Layout(Optional = true)] public float m_CameraZPosMaxValue = 592;
    [Layout(Optional = true)] public float m_CameraZPosMinValue = -148;

    /// <summary>How far the camera backs off when it is zoomed out.</summary>
    [Layout(Optional = true)] public float m_kCameraZoomMaxValue = 2000;

    [Layout(Optional = true)] public Vector3 m_animationStopRotation = new(37.3462f, 0, 0);

    /// <summary>The flags of each city.</summary>
    public readonly Dictionary<int, List<SkinnedDrawable>> m_flagDict = [];

    public SceneObject? m_uiShowUIPrefab;
    public UICupCountry? m_uiCupCountryScript;
    public UICupCountryMyInfo? m_uiCupCountryMyInfoScript;
    public CCState nowState;

    /// <summary>Where the camera rests; zero before it first does.</summary>
    public Vector3 m_CameraNormalPos;

    public bool m_isInBattleState;

    private Vector3 m_tarCameraPos;
    private Vector3 m_fromCameraPos;
    private bool m_setCameraFlag;
    private bool m_setCameraDirectFlag;
    private float m_cameraMoveTime;
    private float m_startMoveCameraTime;
    private float m_zoomValue;
    private CP_ZoomInOut? m_kCPZoomInOut;
    private Routine? _setUp;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    /// <summary>Looks at the season's stage and shows its screen.</summary>
    public void InitQueryInfo()
    {
        War.InitCupCountryDictionary();
        StopRoutine(_setUp);
        _setUp = RunRoutine(SetUp());
    }

    public void setCameraPosition(Vector3 position)
    {
        (m_fromCameraPos, m_tarCameraPos, m_startMoveCameraTime) = (m_CameraNormalPos, position, FrameTime.Now);
        m_setCameraFlag = true;
        ClosePanels();
    }

    /// <summary>Follows a place. One left of the map ends that.</summary>
    public void setCameraPositionDirect(Vector3 position)
    {
        m_setCameraDirectFlag = position.X >= m_CameraXPosMinValue;
        m_CameraNormalPos = m_setCameraDirectFlag ? position : m_CameraNormalPos;
    }

    public void showCityFactionChangedEffectFX(int cityID)
    {
        if (ResourceMgr.SyncLoadResource("Fx/Ghz/Fx_zhanling_Blue", true, false) is { } effect)
        {
            (effect.Name, effect.Transform.Position) = ($"City{cityID} FX", War.findCityBuildingByCityID(cityID));
            effect.Add<DestroySelfAfterTime>();
        }

        WarUI.Say("Audio/CupCountry/effect/CityChange");
    }

    /// <summary>Greys the land while an officer marks cities.</summary>
    public void OnChangeShowType(ECCOfficerTagType type)
    {
        var shader = ResourceMgr.FindShader(
            "T4MShaders/ShaderModel2/Diffuse/T4M 4 Textures" + (type == ECCOfficerTagType.ECCTT_NONE ? "" : " Grey"));
        foreach (var ground in m_kTerrain.GetAllBelow<Drawable>())
        {
            if (shader is not null && ground.Material.OrNull() is { } material)
            {
                material.Shader = shader;
            }
        }
    }

    protected override void OnCreated()
    {
        foreach (var flag in m_kFlagTransform.GetAllBelow<SkinnedDrawable>(true))
        {
            if (TryNumber(flag.Owner.Name, "flag", out var id))
            {
                m_flagDict.TryAdd(id, []);
                m_flagDict[id].Add(flag);
            }
        }

        DebugEx.Log("flag get end.");
        Dictionary<int, Vector3> places = [];
        foreach (var city in m_kCityBuildingList)
        {
            if (TryNumber(city.Name, "city", out var id))
            {
                places[id] = city.Transform.Position;
            }
            else
            {
                DebugEx.LogError($"无法取到city{city.Name.Replace("city", "", StringComparison.Ordinal)}的城市ID");
            }
        }

        War.m_kCityBuildingList = places;
        DebugEx.Log("city position get end.");
    }

    protected override void OnFirstFrame()
    {
        this.Listen(MessageName.MN_CC_SeasonSwitch, InitQueryInfo);
        this.Listen<Vector3>(MessageName.MN_CC_SetCameraPosition, setCameraPosition);
        this.Listen<Vector3>(MessageName.MN_CC_SetCameraPositionDirect, setCameraPositionDirect);
        this.Listen<int>(MessageName.MN_CC_CityFactionChangedShowFX, showCityFactionChangedEffectFX);
        this.Listen<ECCOfficerTagType>(MessageName.MN_CC_OfficerTagType, OnChangeShowType);
        InitCamels();
        var camera = m_kMainCamera.Transform;
        (camera.Position, camera.Euler) = (_flightStart, _flightAngles);
        m_kMainCamera.Get<Camera>()!.FieldOfView = 60;
        m_cameraMoveTime = War.m_cameraMoveTime;
        UITouchCamera.Catcher = Owner;
        m_kCPZoomInOut = Owner.Add<CP_ZoomInOut>();
        InitQueryInfo();
        AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, Music, true, 1, null);
    }

    protected override void OnEveryFrame()
    {
        if (m_setCameraFlag)
        {
            StepCamera();
            m_uiCupCountryScript.OrNull()?.SetCityPos(false);
        }

        if (m_CameraNormalPos == default)
        {
            return;
        }

        var zoom = m_kCPZoomInOut!.GetScale();
        m_zoomValue = (1 - zoom) * m_kCameraZoomMaxValue;
        m_kMainCamera.Transform.Position = m_CameraNormalPos - (m_kMainCamera.Transform.Forward * m_zoomValue);
        m_kMainCamera.Get<Camera>()!.FieldOfView = 60 - (28 * zoom);
        RandomCamel();
        MoveCamel();
        m_uiCupCountryScript.OrNull()?.SetUIScaleWhenElevateCamera(zoom);
        War.m_kCameraPosition = m_CameraNormalPos;
    }

    protected override void OnDestroyed()
    {
        UITouchCamera.Catcher = UITouchCamera.Catcher == Owner ? null : UITouchCamera.Catcher;
        if (Game.Instance() is { IsInitialized: true })
        {
            Array.ForEach(_sounds, AudioPlayer.Release);
        }

        War.m_initOver = false;
    }

    /// <summary>A drag that no window takes.</summary>
    protected void OnDrag(Vector2 delta)
    {
        if (Pointer.Touches.Count > 1 || !m_isInBattleState || m_setCameraFlag || m_setCameraDirectFlag)
        {
            return;
        }

        var step = DragShare * (4 - (3 * m_kCPZoomInOut!.GetScale()));
        m_CameraNormalPos = new Vector3(
            Math.Clamp(m_CameraNormalPos.X - (step * delta.X), m_CameraXPosMinValue, m_CameraXPosMaxValue), Height,
            Math.Clamp(m_CameraNormalPos.Z - (step * delta.Y), m_CameraZPosMinValue, m_CameraZPosMaxValue));
        m_uiCupCountryMyInfoScript.OrNull()?.HideMyInfoPanel();
        ClosePanels();
    }

    private static string Of(string sound) => "Audio/CupCountry/" + sound;

    private static IEnumerable<string> Numbered(string sound, int count) =>
        Enumerable.Range(1, count).Select(number => Of(sound) + number);

    private static bool TryNumber(string name, string word, out int number) =>
        int.TryParse(name.Replace(word, "", StringComparison.Ordinal), NumberStyles.None,
            CultureInfo.InvariantCulture, out number);

    private static void ClosePanels()
    {
        MessageHelper.Broadcast(MessageName.MN_CC_OnDragCloseCityInfo);
        MessageHelper.Broadcast(MessageName.MN_CC_OnDragCloseRobberInfo);
    }

    private void StepCamera()
    {
        var part = (FrameTime.Now - m_startMoveCameraTime) / m_cameraMoveTime;
        m_CameraNormalPos = Vector3.Lerp(m_fromCameraPos, m_tarCameraPos, Math.Clamp(part, 0, 1));
        m_setCameraFlag = part < 1 && m_fromCameraPos != m_tarCameraPos;
    }

    private IEnumerator SetUp()
    {
        var before = nowState;
        nowState = War.getSeasonState();
        DebugEx.Log($"当前赛季为：{nowState}");

        // The player isn't interrupted just because the stage is reported again.
        var waits = nowState is CCState.CC_T_STA_PRE or CCState.CC_T_STA_DEPLOYMENT;
        var waiting = Shown<UICupCountryReady>();
        if (waits && before == nowState && waiting is not null)
        {
            waiting.Init();
            waiting.RefreshUI();
            yield break;
        }

        if (IsOver && Shown<UICupCountryEnd>() is { } end)
        {
            end.Init();
            yield break;
        }

        if (waits && waiting is { m_kPanelElect.Active: true })
        {
            WarUI.Notice("UI_CupCountry_Notice76");
        }

        if (m_uiShowUIPrefab != null)
        {
            if (!waits || waiting is null)
            {
                // What was opened over the screen of the last stage goes with it.
                UIManager.Instance().ClearUI();
            }

            Scenes.Destroy(m_uiShowUIPrefab);
        }

        (m_uiShowUIPrefab, m_uiCupCountryScript, m_uiCupCountryMyInfoScript, m_isInBattleState) = (null, null, null, false);
        switch (nowState)
        {
            case var _ when waits:
                Open("Prefab/UI_CupCountry_Ready")?.Get<UICupCountryReady>()?.Init();
                break;
            case var _ when IsOver:
                Open("Prefab/UI_CupCountry_End")?.Get<UICupCountryEnd>()?.Init();
                break;
            case CCState.CC_T_STA_BATTLE:
                yield return OpenMap();
                War.m_initOver = true;
                yield break;
            default:
                WarUI.Box(nowState == CCState.CC_T_NONE ? "UI_CupCountry_NotOpen" : "UI_CupCountry_SeasonError");
                yield return new WaitSeconds(NoticeBeforeLeaving);
                War.m_initOver = true;
                Game.Instance()?.LoadLastCityScene();
                yield break;
        }

        // What a former stage left behind is looked at from here.
        (m_kMainCamera.Transform.Position, m_kMainCamera.Transform.Euler) = (_returnPlace, m_animationStopRotation);
        War.m_kReEnter = false;
        MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, 1f);
        War.m_initOver = true;
    }

    private bool IsOver => nowState == CCState.CC_T_STA_POST || (nowState == CCState.CC_T_STA_BATTLE && War.getWinFaction() > 0);

    private T? Shown<T>() where T : Component => m_uiShowUIPrefab.OrNull()?.Get<T>().OrNull();

    private SceneObject? Open(string layout)
    {
        m_uiShowUIPrefab = ResourceMgr.SyncLoadResource(layout, true, false);
        m_uiShowUIPrefab.OrNull()?.SetActive(true);
        return m_uiShowUIPrefab;
    }

    private IEnumerator OpenMap()
    {
        if (Open("Prefab/UI_CupCountry_Prefab")?.Get<UICupCountry>() is not { } map)
        {
            yield break;
        }

        m_uiCupCountryScript = map;
        map.m_kFlagDict = m_flagDict;
        m_uiCupCountryMyInfoScript = map.m_kMyInfoPanel.Get<UICupCountryMyInfo>();
        map.Init();
        m_uiCupCountryMyInfoScript.OrNull()?.UpdatePlayerData();
        var camera = m_kMainCamera.Transform;
        var flight = m_kMainCamera.Get<ClipPlayer>();
        MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, 1f);
        if (!War.m_kReEnter && flight?[Flight] is { } clip)
        {
            flight.Play(Flight);
            yield return new WaitSeconds(clip.Length);
        }
        else
        {
            camera.Position = _returnPlace;
        }

        flight?.Stop();
        camera.Euler = m_animationStopRotation;
        m_CameraNormalPos = camera.Position with { Y = Height };
        War.m_kReEnter = false;
        War.cameraMoveToMyCity();
        yield return new WaitSeconds(m_cameraMoveTime + PanelsComeAfter);
        m_isInBattleState = true;
        map.playOpenAniOfShowAllPanel();
        map.showPrebattleVictoryEffects();
        if (War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_DEAD)
        {
            map.showNationDeadPrefab(War.KillerName.Length > 0
                ? ConstString.LanFormat("UI_CupCountry_YourNationDead", War.KillerName)
                : ConstString.Lan("UI_CupCountry_YourNationDead2"), 0);
            yield return null;
            map.hideAllPanel();
        }
    }
}
