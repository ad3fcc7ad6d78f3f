using System.Collections;
using System.Globalization;
using Engine;
using Shared;
using TVG;
using TVG.Game;

namespace Client;

/// <summary>The game object from its creation over the boot to its end.</summary>
public partial class Game
{
    private const string CallbackObjectName = "CallbackObject";

    private Routine? m_kCoroutine;

    public override SystemInitializer CreateSystemInitializer() => new GameSystemInitializer();

    public override SdkInterfaceBase CreateSdkInterface() => new SdkInterface();

    public override void SetResourceLoadFallbackFunc()
    {
    }

    public override INativeOs CreateNativeOS() => new NativeOs();

    public override IGameData CreateGameData() => new GameData();

    public override GameInitializer CreateGameInitializer(SystemInitializer sysInit, SdkInterfaceBase sdk) =>
        new DefaultGameInitializer(sysInit, sdk);

    protected override void OnCreated()
    {
        Owner.GetOrAdd<DebugEx>();
        Owner.GetOrAdd<ObjectChanger>();
        ResourceMgr.SetRunTimeDecryptFunc(Encrpytion.tvgdecrypt);
        GrayLogUtil.EnableGrayLog();
        base.OnCreated();
        WidgetSource.Install();
        TellWebLanguage();
        DebugEx.Log(Platform.GetSystemTime());
        if (SYSServerSystem.Instance().BeConnectLan)
        {
            CachingChecker.printLocalStorageUsage();
        }

        CreateCallbackObject();
        var sdk = GetSdk()!;
        sdk.CallSdkMethodReturnString("GetDeviceInfo");
        sdk.CallSdkMethod("GetLaunchTicket");
        DebugEx.Log($"---------- Game [UniqueDeviceId] [{sdk.CallSdkMethodReturnString("GetUniqueDeviceId")}]");

        sdk.CallSdkMethodReturnBool("HasVideoRecorder");
        WrappedDataSDK.StartGame(ResourceStatus > ResourceMgr.InitStatus.InitMissListFail, (int)ResourceStatus,
            _nativeOS!.GetErrorMsg());
        DebugEx.Log("mac info|" + (SYSInfoSystem.Instance().GetMacInfo() ?? "null"));

        UiCamera = ResourceMgr.SyncLoadResource("ForceBuildIn/UI_CAMERA_Prefab", true, false);
        if (UiCamera == null)
        {
            DebugEx.LogError("fatal issue: UI_CAMERA_Prefab isn't found!");
        }
        else
        {
            // Backgrounds look for it under this name, without the "(Clone)" of a copy.
            UiCamera.Name = "UI_CAMERA_Prefab";
            Scenes.Keep(UiCamera);
        }

        ApplyVolume();
        InitStartFlag = false;
        GameLoop.Paused += OnPaused;
        GameLoop.Quitting += OnQuitting;
    }

    protected override void OnFirstFrame()
    {
        UISafeAreaControl.CheckSafeArea();
        if (IsDLXsdktype() && ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.TimeZone) == 0)
        {
            ConfigSystem.Instance().SetInt(ConfigSystem.ConfigType.TimeZone, (int)UT_TimeSystem.Instance().GetLocalTimeZone());
        }

        Scenes.Loaded += _OnSceneLoaded;
        DebugEnvSelect = 0;
        m_kCoroutine = RunRoutine(_Initialize_New());
    }

    protected override void OnDestroyed()
    {
        GameLoop.Paused -= OnPaused;
        GameLoop.Quitting -= OnQuitting;
        Scenes.Loaded -= _OnSceneLoaded;
        m_kShadowPool = null;
        m_kShadowPoolScript = null;
        MessageHelper.RemoveListener(MessageName.MN_ExitBattlefield, OnExitBattlefield);

        SysResProduce.Instance().Exit();
        SYSAreaPathSystem.Instance().Exit();
        SYSLevelSystem.Instance().Exit();
        SYSTaskSystem.Instance().Exit();
        SYSLotteryCard.Instance().Exit();
        SYSSensitiveWord.Instance().Exit();
        SYSShopSystem.Instance().Exit();
        SYSRuneSystem.Instance().Exit();
        SYSLuckyBag.Instance().Exit();
        SYSRuneLevel.Instance().Exit();
        SYSSingleArenaSystem.Instance().Exit();
        OSSLog.Player.GameEnd();
        ResourceMgr.DoDispose();
        GrayLogUtil.DisableGrayLog();
    }

    /// <summary>The platform SDK sends its answers to an object of this name.</summary>
    private static void CreateCallbackObject()
    {
        var callbacks = Scenes.Find(CallbackObjectName) ?? new SceneObject(CallbackObjectName);
        Scenes.Keep(callbacks);
        callbacks.GetOrAdd<SdkCallback>();
    }

    /// <summary>Runs the boot from its beginning, as soon as the start scene allows it.</summary>
    private IEnumerator _Initialize_New()
    {
        Data!.ServerStamp = DateTime.UtcNow.ToString("ddMMyyyyHHmmss", CultureInfo.InvariantCulture);
        IsInitialized = false;
        InitializationPercentage = 0;
        InitSystemProcess = 0;
        InitializationDesc = "";
        CsvManager.Release();
        while (!InitStartFlag)
        {
            yield return null;
        }

        yield return _initializer!.Init();

        UIManager.Instance().Init();
        m_kShadowPool = ResourceMgr.SyncLoadResource("ForceBuildIn/ShadowPoolPrefab", true, false);
        if (m_kShadowPool != null)
        {
            Scenes.Keep(m_kShadowPool);
            m_kShadowPoolScript = m_kShadowPool.Get<ShadowPool>();
        }

        MessageHelper.AddListener(MessageName.MN_ExitBattlefield, OnExitBattlefield);
        OSSLog.Player.GameStart();
        OSSLog.Player.SetAccountID();
        IsInitialized = true;
        TellFarewell();

        if (_fullscreenBlackFrame == null
            && ResourceMgr.SyncLoadResource("ForceBuildIn/UI_FULLSCREEN_BLACK_FRAME_Prefab", true, false) is { } frame)
        {
            Scenes.Keep(frame);
            _fullscreenBlackFrame = frame.Get<UIFullScreenBlack>();
            ShowFullScreenBlackFrame(SYSSceneHelp.Instance().IsInCityScene(GetCurScene()));
        }
    }

    private void OnPaused(bool paused)
    {
        var sdk = GetSdk()!;
        sdk.ShowOrHideFloatingIcon(!paused);
        if (paused)
        {
            PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_PauseGame);
            return;
        }

        if (sdk.InSdkView)
        {
            sdk.InSdkView = false;
        }
        else
        {
            sdk.PostResumeGame();
        }

        if (IsInitialized && UT_TimeSystem.Instance().IsUpdatedServerTime())
        {
            m_kSender!.Send(null, ProtocolType.CS_TIME_SYNC);
        }
    }

    private void OnQuitting()
    {
        m_kConnector?.Logout();
        _initializer?.DoDispose();
        TimerManager.RemoveAllTimer();
    }
}
