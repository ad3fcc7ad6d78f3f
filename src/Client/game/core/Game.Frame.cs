using Engine;

namespace Client;

/// <summary>What happens in each frame.</summary>
public partial class Game
{
    private const int SlowSystemsEvery = 30;

    private static readonly Dictionary<Key, float> _timeScales = new()
    {
        [Key.Up] = 4,
        [Key.Down] = 1,
        [Key.Left] = 0.1f,
        [Key.Right] = 10,
    };

    private static readonly Dictionary<Key, (FULLSCREENUI Window, int Param)> _developerWindows = new()
    {
        [Key.T] = (FULLSCREENUI.UI_TUITU, 0),
        [Key.V] = (FULLSCREENUI.UI_MAIL, 0),
        [Key.F7] = (FULLSCREENUI.UI_Ranking, 0),
        [Key.F8] = (FULLSCREENUI.UI_TrainingBookStore, 1000),
        [Key.F9] = (FULLSCREENUI.UI_PLAYER_RETURN, 0),
        [Key.K] = (FULLSCREENUI.UI_KakaoFriend, 0),
        [Key.R] = (FULLSCREENUI.UI_Robot, 0),
    };

    private const int SystemsReady = 100;

    private bool _inExitConfirmation;

    protected override void OnEveryFrame()
    {
        m_iFrame++;
        HandleBackKey();
        UIGoKey.Listen();
        if (!IsInitialized)
        {
            return;
        }

        NetUpdate();

        // A boot that failed has finished too, but left the systems without their tables.
        if (InitSystemProcess == SystemsReady)
        {
            SystemsUpdate();
        }

        ScriptMgr.Instance().Update((int)m_iFrame, FrameTime.Now, FrameTime.RealNow, FrameTime.Delta);
        BroadcastLoadingProgress();
        WatchConnection();
        if (Device.InEditor)
        {
            HandleDeveloperKeys();
        }
    }

    protected override void OnDrawOverlay() => DebugOutput.Instance().Update();

    private static void SystemsUpdate()
    {
        TimerManager.Update();
        if (FrameTime.FrameCount % SlowSystemsEvery == 0)
        {
            SYSInfoSystem.Instance().Update();
            SYSLevelSystem.Instance().Update();
            SYSCardSystem.Instance().Update();
            SYSActivitySystem.Instance().Update();
            SYSGuildBattleSystem.Instance().Update();
            SYSGlobalBattleSystem.Instance().Update();
            SYSLuckyBag.Instance().Update();
        }

        SYSAdventureSystem.Instance().Update();
        SYSTaskSystem.Instance().Update();
        SYSRemotePlayerSystem.Instance().Update();
        SYSBroadcastSystem.Instance().Update();
        SYSDefeatGuideSystem.Instance().Update();
        SYSFriendSystem.Instance().Update();
        SYSBuduiSystem.updateOssLog();
        SYSBattleSystem.Instance().Update();
        TechSystem.UpdateOssLog();
        SYSOther.Instance().Update();
        SYSTeamBattleSystem.Instance().Update();
        SYSFriendSystemKK.Instance().Update();
        SYSLotteryCard.Instance().Update();
        SYSBuduiSystem.Instance().Update();
        SYSGuildTeamBattleSystem.Instance().Update();
        SYSFriendSystem_Line.Instance().Update();
        SYSChat.Instance().Update();
        SYSRankingSystem.Instance().Update();
        SYSSchool.Instance().Update();
        GameSystems.Update();
    }

    private void HandleBackKey()
    {
        if (!Keys.Released(Key.Escape))
        {
            _inExitConfirmation = false;
            return;
        }

        // A question lies over the guide that begins below it.
        var guide = m_kGuide.OrNull() is { m_bRunning: true } running ? running : null;
        if (UIBackKey.TapFront(guide?.m_kGuide.OrNull()))
        {
            return;
        }

        if (guide is not null)
        {
            guide.Close();
        }
        else if (UIManager.Instance().GetTopUI() is { } top)
        {
            top.SendDown("OnReturn");
        }
        else if (!_inExitConfirmation && !SYSSceneHelp.Instance().IsInBattleScene(m_eCurScene))
        {
            _inExitConfirmation = true;
            if (GetSdk() is { } sdk && sdk.HasExit())
            {
                sdk.PreExit();
            }
            else
            {
                ShowAskQuit();
            }
        }
    }

    private void HandleDeveloperKeys()
    {
        foreach (var (key, scale) in _timeScales)
        {
            if (Keys.Released(key))
            {
                FrameTime.Scale = scale;
            }
        }

        if (_CommandHelper.OrNull() is { } helper && helper.ShouldIgnoreOtherDebugInput())
        {
            return;
        }

        if (Keys.Released(Key.G) || Keys.Released(Key.P))
        {
            ScriptMgr.Instance().GC();
        }

        foreach (var (key, (window, param)) in _developerWindows)
        {
            if (Keys.Released(key))
            {
                UIManager.Instance().ShowUI(window, param, 0);
            }
        }

        if (Keys.Released(Key.L))
        {
            SYSGuildAndGlobleInterface.Instance().isInGuildBattle = true;
            LoadScene(ELevel.LVL_Guild_Battle, false, false, 0);
        }
        else if (Keys.Released(Key.Z))
        {
            PostLogout();
        }
        else if (Keys.Released(Key.C))
        {
            // Reserved: keeps the keys below from acting in the same frame.
        }
        else if (Keys.Released(Key.A))
        {
            AskHotUpdate(HotUpdataType.HUT_NECESSARY);
        }
        else if (Keys.Released(Key.S))
        {
            AskHotUpdate(HotUpdataType.HUT_OPTIONAL);
        }
        else if (Keys.Released(Key.M))
        {
            LoadScene(ELevel.LVL_Jinzhou, false, false, 0);
        }
    }

    private static void AskHotUpdate(HotUpdataType type)
    {
        SYSInfoSystem.Instance().m_iHotUpdateNecessary = type;
        SYSInfoSystem.Instance().AskHotUpdate();
    }
}
