using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>A city map: brings its people, the player with the camera, and everybody else in view.</summary>
public partial class City : Component
{
    [Layout(Optional = true)] public float m_fShadowAngle = 40;
    [Layout(Optional = true)] public float m_fShadowXScale = 1;
    [Layout(Optional = true)] public float m_fShadowZScale = 1;
    public static bool s_bUseHighQualityShadows;
    [Layout(Optional = true)] public SceneObject? playerRoot;
    [Layout(Optional = true)] public SceneObject? m_kHolidayObject;
    public CityPlayer? m_kMyself;
    public bool bHolidayOpen;
    public int nCurMapID;

    private static readonly Color _shadowColour = new(0, 0, 0, 0.5f);

    public CityPlayer? GetPlayer() => m_kMyself.OrNull();

    public void RefreshNPC() => CityHelper.InitialiseNpc();

    protected override void OnCreated()
    {
        bHolidayOpen = SYSHoliday.Instance().IsHolidayOpen();
        nCurMapID = CityHelper.CurrentMap();
        LoadNpc(nCurMapID);
        CityHelper.InitialiseNpc();
        ImposterShadow.AllocShadowMaterials();
        this.Listen(MessageName.MN_Holiday_GiftInfoCity, RefreshNPC);
    }

    protected override void OnFirstFrame()
    {
        CitySceneLoaded();
        ResourceMgr.SyncLoadResource("Prefab/UI_PlayerNameBar_Prefab", true, false);
        SYSGlobalBossSystem.Instance().OpenTalkingUI();
        CityHelper.PlayCityBgm(nCurMapID);
        (CityPlayer.S_fShadowAngle, CityPlayer.S_fShadowXScale, CityPlayer.S_fShadowZScale) =
            (m_fShadowAngle, m_fShadowXScale, m_fShadowZScale);
        (RemoteCityPlayer.S_fShadowAngle, RemoteCityPlayer.S_fShadowXScale, RemoteCityPlayer.S_fShadowZScale) =
            (m_fShadowAngle, m_fShadowXScale, m_fShadowZScale);
        s_bUseHighQualityShadows = QualityManager.Instance().GetQualityLevel() == QualityLevel.High;
        if (s_bUseHighQualityShadows)
        {
            playerRoot!.GetOrAdd<PlanarShadows>();
            PlanarShadows.SetShadowParam(
                m_fShadowAngle > 0 ? new Vector3(-0.12f, -0.2f, -0.15f) : new Vector3(0.3f, -0.6f, -0.3f), _shadowColour);
        }

        if (Game.Instance()?.GetShadowPool() is { } shadows)
        {
            shadows.m_eMtlType = 0;
        }

        MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, 1f);
        SYSGlobalBossSystem.Instance().Arrive();
    }

    protected override void OnEveryFrame()
    {
        if (Game.Instance() is not { IsInitialized: true })
        {
            return;
        }

        int changes = SYSRemotePlayerSystem.Instance().GetDirtyFlag();
        if (changes != m_nDirtyFlag)
        {
            UpdatePlayerInfo();
            UpdatePlayerUI();
            m_nDirtyFlag = changes;
        }

        if (SYSHoliday.Instance().IsHolidayOpen() != bHolidayOpen)
        {
            bHolidayOpen = !bHolidayOpen;
            MessageHelper.Broadcast(MessageName.MN_Holiday_GiftInfo);
        }
    }

    protected override void OnDestroyed()
    {
        CityHelper.DeinitialiseNpc();
        ImposterShadow.ReleaseShadowMaterials();
    }

    /// <summary>Brings the player's own figure, with the camera that follows it.</summary>
    public void CitySceneLoaded()
    {
        DebugEx.Log("city scene loaded");
        if (playerRoot == null)
        {
            playerRoot = new SceneObject("PlayerRoot");
        }

        int avatar = PlayerData.Instance().GetCharAvatarID();
        if (avatar < 0)
        {
            DebugEx.LogError($"账号数据异常:avatarmodel id={avatar}");
        }

        if (MakeFigure(avatar) is { } figure)
        {
            m_kMyself = figure.Add<CityPlayer>();
            CityHelper.mPlayer = m_kMyself;
            figure.Add<CameraCtrl>();
        }
        else
        {
            DebugEx.LogError($"There is no figure for the avatar {avatar}");
        }

        GameGlobalData.Instance().SetPlayerLocation(ELocationType.LT_CityScene, nCurMapID);
        if (SYSInfoSystem.Instance() is { bFirstLogin: true } info && info.GetZhanliLevel() != 0)
        {
            info.SetFirstLogin(false);
        }

        switchHolidayScene(Game.Instance()?.GetCurScene() ?? default);
    }

    public void switchHolidayScene(ELevel eLevel)
    {
        if (SYSSceneHelp.Instance().IsInCityScene(eLevel))
        {
            setObjectActive(m_kHolidayObject, ELimitIndex.LI_HolidayScene.IsOpen());
        }
    }

    public void setObjectActive(SceneObject? go, bool bActive) => go.OrNull()?.SetActive(bActive);

    private SceneObject? MakeFigure(int avatar)
    {
        if (CSVCharList.Instance().GetItem(avatar)?.strAvatarPrefab is not { } path
            || ResourceMgr.SyncLoadResource(path, true, false) is not { } figure)
        {
            return null;
        }

        figure.Transform.SetParent(playerRoot!.Transform, false);
        return figure;
    }
}
