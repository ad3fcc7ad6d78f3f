using System.Collections;
using Engine;
using TVG;

namespace Client;

/// <summary>Scene changes: every one goes through the small transition scene, with the loading screen in front.</summary>
public partial class Game
{
    public ELevel m_eCurScene;
    public ELevel m_eLastBattleScene = ELevel.LVL_BattleField_0;
    public string ScenesTransition = "98ScenesTransition";
    public SceneObject? m_kSceneInitObject;

    private const int LoadPriority = 100;
    private const float TransitionShare = 0.5f;

    private SceneLoad? _loadingSceneOp;
    private SceneLoad? _loadingTransitionSceneOp;
    private SceneObject? _uiLoading;
    private UIFullScreenBlack? _fullscreenBlackFrame;
    public bool m_bLoadingScene;
    private bool m_bLoadWithoutUI;
    private string? _nextField;

    public ELevel GetCurScene() => m_eCurScene;

    public bool IsLoadingScene() => _uiLoading != null;

    public void LoadScene(ELevel eLevel, bool bAutoDestroy, bool bWithoutUI, int nType)
    {
        var help = SYSSceneHelp.Instance();
        if (help.IsInCityScene(eLevel))
        {
            eLevel = GetCitySceneByTime(eLevel);
        }

        if (m_bLoadingScene)
        {
            DebugEx.LogError($"[scene is loading]   {eLevel}");
            return;
        }

        if (eLevel == m_eCurScene && help.CurrentSceneName == help.GetSceneName(eLevel))
        {
            DebugEx.LogError($"[Loading scene]{eLevel} Twice!!");
            return;
        }

        DebugEx.Log($"[Loading scene] .. {eLevel}");
        if (eLevel != ELevel.LVL_Start)
        {
            m_bLoadWithoutUI = bWithoutUI;
            if (_uiLoading == null)
            {
                _uiLoading = UIManager.Instance().GetLoadingUI();
            }

            if (_uiLoading.OrNull() is { } loading)
            {
                if (!bWithoutUI)
                {
                    Scenes.Keep(loading);
                }

                loading.Get<UILoading>()?.SetType(nType);
            }
        }

        UIManager.Instance().ClearUI();
        RunRoutine(_LoadScene(eLevel));
    }

    /// <summary>The night look of a city from 18 to 7 o'clock.</summary>
    public ELevel GetCitySceneByTime(ELevel eLevel)
    {
        var hour = UT_TimeSystem.ServerTimeToDate().Hour;
        return (eLevel, hour is >= 7 and <= 17) switch
        {
            (ELevel.LVL_Town, false) => ELevel.LVL_Town_Night,
            (ELevel.LVL_Jinzhou, false) => ELevel.LVL_Jinzhou_Night,
            (ELevel.LVL_Junying, false) => ELevel.LVL_Junying_Night,
            _ => eLevel,
        };
    }

    public void LoadLastCityScene() => LoadScene((ELevel)GameGlobalData.Instance().GetLastCityMapID(), false, false, 0);

    /// <summary>Two battles in a row use different fields.</summary>
    /// <param name="field">A scene that stands in for the usual one; empty for none.</param>
    public void LoadBattleScene(string field = "")
    {
        if (m_eLastBattleScene is not (ELevel.LVL_BattleField_0 or ELevel.LVL_BattleField_1))
        {
            m_eLastBattleScene = ELevel.LVL_BattleField_1;
        }

        if (SYSBuzhen.Instance().IsTeamBattleType())
        {
            m_eLastBattleScene = ELevel.LVL_BattleField_0;
        }

        UIManager.Instance().SetLastShowUI();
        SYSSceneHelp.Instance().StandIn = field.Length > 0 ? (m_eLastBattleScene, field) : null;
        LoadScene(m_eLastBattleScene, false, false, 0);
        m_eLastBattleScene = m_eLastBattleScene == ELevel.LVL_BattleField_0 ? ELevel.LVL_BattleField_1 : ELevel.LVL_BattleField_0;
    }

    public void LoadCupCountryBattleScene(velmorprotocol.CCBattleData? data) =>
        LoadScene(ELevel.LVL_CupCountryBattleField, false, false, 0);

    public void ClearLoadingObject()
    {
        Scenes.Destroy(_uiLoading);
        _uiLoading = null;
        Memory.DropUnusedSoon();
        if (SYSSceneHelp.Instance().IsInCityScene(m_eCurScene))
        {
            Milestones.Reach("city");
        }
    }

    public void ActivateSceneInitObject()
    {
        if (m_kSceneInitObject.OrNull() is { Active: false } init)
        {
            init.SetActive(true);
            m_kSceneInitObject = null;
        }
    }

    public void ShowFullScreenBlackFrame(bool bShow) => _fullscreenBlackFrame.OrNull()?.ShowBase(bShow);

    public SceneObject? GetFullscreenBlackFrame() => _fullscreenBlackFrame.OrNull()?.Owner;

    /// <summary>A battle is paid for before it comes: its field waits where a load that is under way would refuse it.</summary>
    public void LoadBattleSceneNext(string field)
    {
        var isWaiting = _nextField is not null;
        _nextField = field;
        if (!isWaiting)
        {
            RunRoutine(LoadNextField());
        }
    }

    private static void BroadcastProgress(float share) => MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, share);

    private IEnumerator LoadNextField()
    {
        while (m_bLoadingScene)
        {
            yield return null;

            // A player who is being led out of the game has no battle any more.
            if (_wayOut is not null || !IsPlayerEnter)
            {
                _nextField = null;
                yield break;
            }
        }

        var field = _nextField!;
        _nextField = null;
        LoadBattleScene(field);
    }

    private IEnumerator _LoadScene(ELevel nLevel)
    {
        m_eCurScene = nLevel;
        m_bLoadingScene = true;
        ResourceMgr.ClearCachedLoadedAsset();
        if (_uiLoading != null)
        {
            _loadingTransitionSceneOp = ResourceMgr.AsyncLoadScene(ScenesTransition);
            _loadingTransitionSceneOp.Priority = LoadPriority;
            yield return _loadingTransitionSceneOp;
            yield return Memory.DropUnused();
            Memory.Collect();
        }

        _loadingSceneOp = ResourceMgr.AsyncLoadScene(SYSSceneHelp.Instance().GetSceneName(nLevel) ?? "");
        _loadingSceneOp.Priority = LoadPriority;
        yield return _loadingSceneOp;
        if (_uiLoading != null)
        {
            yield return Memory.DropUnused();
            Memory.GiveBack();
        }

        Owner.Get<ObjectChanger>()?.OnSceneLoaded(nLevel);
    }

    private void _OnSceneLoaded(string scene)
    {
        var help = SYSSceneHelp.Instance();
        var level = help.GetSceneLevel(scene);
        help.CurrentSceneName = scene;
        ShowFullScreenBlackFrame(help.IsInCityScene(level));
        EndMusicOfLastScene(level);
        if (level == ELevel.LVL_ScenesTransition)
        {
            BroadcastProgress(LOAD_SCENE_RATIO * TransitionShare);
            _loadingTransitionSceneOp = null;
            return;
        }

        m_bLoadingScene = false;
        BroadcastProgress(LOAD_SCENE_RATIO);
        m_kSceneInitObject = Scenes.Find("InitObject");
        if (m_kSceneInitObject.OrNull() is { Active: true } init && !m_bLoadWithoutUI)
        {
            init.SetActive(false);
        }

        // In a city the player's figure does this, once it has seen where it comes from.
        if (!help.IsInCityScene(level))
        {
            GameGlobalData.Instance().SetLastMapID((int)m_eCurScene);
        }

        m_eCurScene = level;
        m_bLoadWithoutUI = false;
        _loadingSceneOp = null;
        ResourceMgr.OnSceneLoaded((int)level);
        SetUpScene(level);
        ScriptMgr.Instance().CallScript("on_level_loaded", (int)level);
    }

    // What a window, a victory or the guild's yard has begun would go on under the music of the next place.
    private void EndMusicOfLastScene(ELevel level)
    {
        // A window that closed on the way has given the town its tune back.
        if (level is ELevel.LVL_Start or ELevel.LVL_Disconnection)
        {
            AudioPlayer.StopMusic();
        }

        AudioPlayer.Stop(AUDIO_TYPE.AT_UI_BGM);
        AudioPlayer.Stop(SYSSceneHelp.Instance().GetPlayerSceneType(m_eCurScene) == SceneType.ST_Guild
            ? AUDIO_TYPE.AT_SCENE_BGM : AUDIO_TYPE.AT_Guild);
    }

    private void SetUpScene(ELevel level)
    {
        switch (SYSSceneHelp.Instance().GetPlayerSceneType(level))
        {
            case SceneType.ST_CITY:
                SYSGuildAndGlobleInterface.Instance().ForgetFight();

                // A map that came while the town was loaded hasn't opened, and may be asked for again.
                SYSGuildAndGlobleInterface.Instance().SetInBattleFlag(false);
                SYSCupCountrySystem.Instance().SetPVPFlag(false);
                ShowCityWindows();
                break;
            case SceneType.ST_BATTLEFIELD:
                GameGlobalData.Instance().SetPlayerLocation(ELocationType.LT_BattleScene,
                    GameGlobalData.Instance().GetSelectedLevel());
                break;
            case SceneType.ST_Guild:
                UIManager.Instance().ShowUI(FULLSCREENUI.UI_Guild_Scene, 0, 0);
                BroadcastProgress(1);
                break;
            case SceneType.ST_Guild_War:
                BroadcastProgress(1);
                break;
            case SceneType.ST_CUPCOUNTRY:
                BroadcastProgress(0.9f);
                break;
        }
    }

    // Besides the main window, the one from which the player left for a battle comes back.
    private void ShowCityWindows()
    {
        var windows = UIManager.Instance();
        windows.ShowUI(FULLSCREENUI.UI_MAIN, 0, 0);

        if (windows.m_kLastShowUI is FULLSCREENUI.UI_Activity_RichCardInfo or FULLSCREENUI.UI_Activity_Equipment)
        {
            // It may open nothing, and isn't to be tried again at each return to a town.
            windows.m_kLastShowUI = FULLSCREENUI.UI_MAIN;
            SYSActivitySystem.Instance().OnJoinActivityCheckZhanli(windows.m_nLasUIParam1);
        }
        else if (windows.m_kLastShowUI != FULLSCREENUI.UI_MAIN)
        {
            windows.ShowUI(windows.m_kLastShowUI, windows.m_nLasUIParam1, 0);
        }
    }

    private void BroadcastLoadingProgress()
    {
        if (!m_bLoadingScene)
        {
            return;
        }

        if (_loadingTransitionSceneOp is { } transition)
        {
            BroadcastProgress(transition.Progress * LOAD_SCENE_RATIO * TransitionShare);
        }
        else if (_loadingSceneOp is { } target)
        {
            BroadcastProgress((target.Progress + 1) * LOAD_SCENE_RATIO * TransitionShare);
        }
    }

    private void OnExitBattlefield()
    {
        var guildWar = SYSGuildAndGlobleInterface.Instance();
        var countryWar = SYSCupCountrySystem.Instance();
        if (guildWar.m_bFighting)
        {
            guildWar.m_bFighting = false;
            guildWar.ReEntryWar();
        }
        else if (!countryWar.GetPVPFlag())
        {
            LoadLastCityScene();
        }
        else
        {
            countryWar.SetPVPFlag(false);
            countryWar.ReqQueryInfo();
        }
    }
}
