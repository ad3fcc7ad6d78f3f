using System.Collections;
using Engine;
using Lua;

namespace Client;

/// <summary>The game object of the client process: network, scenes, login and the per-frame loop.</summary>
public class Game : TVG.Game.IGame
{
    public int m_iUID;
    public bool switchAccount;
    public NetConnector? m_kConnector;
    public NetReciever? m_kReciever;
    public NetSender? m_kSender;
    public Battlefield? m_kBattlefield;
    public BattleBuzhen? m_kBattleBuzhen;
    public CupCountryBattlefield? m_kCupCountryBattleField;
    public ELevel m_eCurScene;
    public ELevel m_eLastBattleScene = ELevel.LVL_BattleField_0;
    public string ScenesTransition = "98ScenesTransition";
    public SceneObject? m_kSceneInitObject;
    public bool IsPlayerEnter;
    public bool m_bHasNewAnn;
    public bool InitStartFlag;
    public string sdkEnvParam = "produce";
    public bool endSelectEnv;
    public ulong m_iFrame;
    public ulong m_iWaitTime;
    public ulong m_iWaitStep;
    public static float LOAD_SCENE_RATIO = 0.7f;
    public static bool _bOBBCheck;

    public bool LoginCheck { get; set; }
    public bool IsInitialized { get; set; }
    public bool IsNetInitialized { get; set; }
    public float InitializationPercentage { get; set; }
    public string InitializationDesc { get; set; } = "";
    public int InitSystemProcess { get; set; }
    public bool MovieIsPlaying { get; set; }
    public SceneObject? UiCamera { get; set; }
    public new GameData? Data { get => base.Data as GameData; set => base.Data = value; }

    public new static Game? Instance() => TVG.Game.IGame.Instance() as Game;
    public SdkInterface? GetSdk() => _sdk as SdkInterface;
    public NetSender? GetNetMsgSender() => m_kSender;
    public NetConnector? GetConnector() => m_kConnector;
    public ELevel GetCurScene() => m_eCurScene;
    public bool IsLoadingScene() => false;
    public Battlefield? GetBattlefield() => m_kBattlefield.OrNull();
    public void SetBattlefield(Battlefield? battlefield) => m_kBattlefield = battlefield;
    public BattleBuzhen? GetBattleBuzhen() => m_kBattleBuzhen.OrNull();
    public void SetBattleBuzhen(BattleBuzhen? buzhen) => m_kBattleBuzhen = buzhen;
    public CupCountryBattlefield? GetCupCountryBattleField() => m_kCupCountryBattleField.OrNull();
    public void SetCupCountryBattlefield(CupCountryBattlefield? battlefield) => m_kCupCountryBattleField = battlefield;
    public ShadowPool? GetShadowPool() => null;
    public UIGuideManager? GetGuide() => null;
    public void InitNetModule() => Unfinished.Request();
    public void NetUpdate() => Unfinished.Request();
    public override bool ParseServerInfo(string text) => false;
    public void OnConnectionLost() => Unfinished.Request();
    public void Disconnect() => Unfinished.Request();
    public void OnLoginSuccessed() => Unfinished.Request();
    public void PostLogout() => Unfinished.Request();
    public void UpdateServerInfoAgain() => Unfinished.Request();
    public void ReleaseGameSystem() => Unfinished.Request();
    public void SYSClearData() => Unfinished.Request();
    public void ClearData() => Unfinished.Request();
    public void LoadScene(ELevel eLevel, bool bAutoDestroy, bool bWithoutUI, int nType) => Unfinished.Request();
    public ELevel GetCitySceneByTime(ELevel eLevel) => eLevel;
    public void LoadLastCityScene() => Unfinished.Request();
    public void LoadBattleScene() => Unfinished.Request();
    public void LoadCupCountryBattleScene(velmorprotocol.CCBattleData? data) => Unfinished.Request();
    public void ClearLoadingObject() => Unfinished.Request();
    public void ActivateSceneInitObject() => Unfinished.Request();
    public void ShowFullScreenBlackFrame(bool bShow) => Unfinished.Request();
    public SceneObject? GetFullscreenBlackFrame() => null;
    public void SdkDoSomething(int nIndex) => Unfinished.Request();
    public bool SdkHasDoSomething(int nIndex) => false;
    public void ShowSdkLoginView() => Unfinished.Request();
    public int GetGameId() => 0;
    public bool IsDLXsdktype() => false;
    public bool GetExtractedFlag() => false;
    public void ResetResourceUrl() => Unfinished.Request();
    public void UnloadUnusedResources() => Unfinished.Request();
    public void OnSdkResultPullCharDetail() => Unfinished.Request();
    public void OnReqAnn() => Unfinished.Request();
    public void ShowAskQuit() => Unfinished.Request();
    public void ShowNetWorkFailure(string strTitle) => Unfinished.Request();
    public void ShowAskUpdateFiles(float deferredUabTotalSize) => Unfinished.Request();
    public void RequestUpdateGame(int result) => Unfinished.Request();
    public void OnRequestUpdateGame() => Unfinished.Request();
    public void OnRequestQuitGame() => Unfinished.Request();
    public void StartCommandHelper() => Unfinished.Request();

    public void ReportLog(EClientLogType type)
    {
    }

    public void OpenHelperLog()
    {
    }

    public void GTest()
    {
    }

    public void ResetGameData()
    {
    }

    public IEnumerator RequestFormWithRecord(string url, LuaTable? formDic, LuaFunction? function, bool isRequestBattleRecord)
    {
        Unfinished.Request();
        yield break;
    }

    public IEnumerator RequestWithBaffle(string url, byte[] postDate, LuaFunction? function, bool loadBaffle)
    {
        Unfinished.Request();
        yield break;
    }

    public IEnumerator YunDunCheck(SceneObject? kGo, string text, Action<SceneObject?> callback)
    {
        Unfinished.Request();
        yield break;
    }
}
