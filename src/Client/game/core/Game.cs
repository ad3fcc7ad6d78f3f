using Engine;

namespace Client;

/// <summary>The game object of the client process: network, scenes, login and the per-frame loop.</summary>
public partial class Game : TVG.Game.IGame
{
    public static float LOAD_SCENE_RATIO = 0.7f;
    public static bool _bOBBCheck;

    public int m_iUID;
    public bool switchAccount;
    public Battlefield? m_kBattlefield;
    public BattleBuzhen? m_kBattleBuzhen;
    public CupCountryBattlefield? m_kCupCountryBattleField;
    public bool IsPlayerEnter;
    public bool m_bHasNewAnn;
    public bool InitStartFlag;
    public string sdkEnvParam = "produce";
    public bool endSelectEnv;
    public ulong m_iFrame;
    public float lastShowSdkLoginViewTime;

    // The default game ids of the development and the usual region.
    private const int DevelopmentGameId = 1797;
    private const int UsualGameId = 1700;
    private const float LoginViewPause = 0.2f;

    private SceneObject? m_kShadowPool;
    private ShadowPool? m_kShadowPoolScript;
    private UIGuideManager? m_kGuide;
    private CommandHelper? _CommandHelper;

    public override int UID => m_iUID;
    public bool LoginCheck { get; set; }
    public bool IsInitialized { get; set; }
    public float InitializationPercentage { get; set; }
    public string InitializationDesc { get; set; } = "";
    public int InitSystemProcess { get; set; }
    public bool MovieIsPlaying { get; set; }
    public SceneObject? UiCamera { get; set; }
    public new GameData? Data { get => base.Data as GameData; set => base.Data = value; }

    public new static Game? Instance() => TVG.Game.IGame.Instance() as Game;

    public SdkInterface? GetSdk() => _sdk as SdkInterface;

    public Battlefield? GetBattlefield() => m_kBattlefield.OrNull();

    public void SetBattlefield(Battlefield? battlefield) => m_kBattlefield = battlefield;

    public BattleBuzhen? GetBattleBuzhen() => m_kBattleBuzhen.OrNull();

    public void SetBattleBuzhen(BattleBuzhen? buzhen) => m_kBattleBuzhen = buzhen;

    public CupCountryBattlefield? GetCupCountryBattleField() => m_kCupCountryBattleField.OrNull();

    public void SetCupCountryBattlefield(CupCountryBattlefield? battlefield) => m_kCupCountryBattleField = battlefield;

    public ShadowPool? GetShadowPool() => m_kShadowPoolScript.OrNull();

    public UIGuideManager GetGuide() => m_kGuide = m_kGuide.OrNull() ?? Owner.Add<UIGuideManager>();

    public void SdkDoSomething(int nIndex) => GetSdk()?.CallSdkMethod($"DoSomething{nIndex}");

    public bool SdkHasDoSomething(int nIndex) => GetSdk()?.CallSdkMethodReturnBool($"HasDoSomething{nIndex}") == true;

    public void ShowSdkLoginView()
    {
        if (GetSdk() is { } sdk && !sdk.IsLogined() && FrameTime.Now - lastShowSdkLoginViewTime > LoginViewPause)
        {
            lastShowSdkLoginViewTime = FrameTime.Now;
            sdk.ShowLoginView();
        }
    }

    public int GetGameId() => GetSdk()?.GetGameId() is { } id and not 0 ? id : DefaultGameId;

    public static int DefaultGameId => I18nResourcesMgr.CurrentRegion == "_Dev" ? DevelopmentGameId : UsualGameId;

    /// <summary>Whether this is the US edition.</summary>
    public bool IsDLXsdktype() => Shared.Channels.IsUs(GetSdk()?.GetChannelType() ?? 0);

    /// <summary>Whether the assets built into this build are unpacked.</summary>
    public bool GetExtractedFlag() => Prefs.Has("EXTRACTED") && Prefs.Int("EXTRACTED") == Data!.BuildInVersion;

    public void ResetResourceUrl()
    {
        TVG.Game.WrappedDataSDK.SwitchCdn(CdnStrategy.GetCdn(false) ?? "");
        Data!.ResourceRootUrl = $"{CdnStrategy.SwitchCdn()}/{Data.ResourceRelativeUrl}";
    }

    public void UnloadUnusedResources() => RunRoutine(nameof(UnloadResources));

    public void OnSdkResultPullCharDetail() => SYSServerSystem.Instance().GenServerCharDetailInfo();

    public void OnReqAnn() => RunRoutine(_LoadAnnouncement());

    /// <summary>The developers' console stays over all scenes.</summary>
    public void StartCommandHelper()
    {
        if (TVG.ResourceMgr.SyncLoadResource("ForceBuildIn/UI_CommandHelper_Prefab", true, false) is { } helper)
        {
            Scenes.Keep(helper);
            _CommandHelper = helper.Get<CommandHelper>();
        }
    }

    public void ShowCommandHelper(bool isOn)
    {
        if (isOn && _CommandHelper.OrNull() is null)
        {
            StartCommandHelper();
        }

        _CommandHelper.OrNull()?.Owner.SetActive(isOn);
    }

    /// <summary>No service takes the logs, so nothing is sent.</summary>
    public void ReportLog(EClientLogType type)
    {
    }

    /// <summary>Does nothing; kept for scripts and platforms that know it by name.</summary>
    public void OpenHelperLog()
    {
    }

    /// <summary>Does nothing; kept for scripts and platforms that know it by name.</summary>
    public void GTest()
    {
    }

    /// <summary>Does nothing; kept for scripts and platforms that know it by name.</summary>
    public void ResetGameData()
    {
    }

    private System.Collections.IEnumerator UnloadResources()
    {
        yield return Memory.DropUnused();
    }
}
