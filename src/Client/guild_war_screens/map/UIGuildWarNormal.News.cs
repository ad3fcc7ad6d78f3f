using System.Collections;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

// What happens to the player and his side, told as it happens.
public partial class UIGuildWarNormal
{
    public const string FxRollPath = "Fx/UI/Guild/Fx_UI_LianSha";
    public const int m_siCoolDownType = 6;

    private const int RollDepth = 30;
    private const uint Streak = 0;
    private const uint Terminated = 1;
    private const uint BaseStreak = 6;
    private const uint GreatStreak = 4;
    private const float QuietAtFirst = 5;
    private const float LongestKillNotice = 10;
    private const float StateNoticeStays = 2;
    private const float RollsBeforeCounting = 0.75f;

    /// <summary>A little tired, tired, and worn out.</summary>
    public Color[] tiredColor =
        [new(250 / 255f, 202 / 255f, 60 / 255f), new(235 / 255f, 118 / 255f, 16 / 255f), new(223 / 255f, 52 / 255f, 2 / 255f)];

    /// <summary>The numbers that count the battle in, by what they say.</summary>
    [Layout] public SceneObject[] m_kCoolDownNum = [];

    [Layout] public SceneObject m_kNum;
    [Layout] public RollText m_kKillPrompt;
    [Layout] public SceneObject m_kFxRollRoot;
    [Layout] public float m_kDelayShow;
    [Layout] public UIPicture m_kTexTired;
    [Layout] public SceneObject m_kOBJState;
    [Layout] public UIPicture m_kTexState;
    [Layout] public SceneObject m_kOBJStateNoticeNew;
    [Layout] public UIPicture m_kTexStateNotice;
    [Layout] public SceneObject m_kOBJKillInfo;
    [Layout] public UILabel m_kLabKillInfo;

    public SceneObject? m_kFxRoll;
    public bool m_bShowCooldown;
    public int m_iGuildBattleDirty = -1;
    public bool m_bPromptDie;
    public uint m_nRewardNum;
    public float m_fEnterTime;
    public EActionStateType m_eMyState;
    public bool m_bStateInit;

    private bool _isCountingIn;

    private float _fUpdateChangeCityTime;
    private float _fUpdateNoticeKillInfoTime;
    private float _fShowKillInfoTime;

    /// <summary>The battle begins.</summary>
    public void ShowCoolDown() => m_bShowCooldown = true;

    /// <summary>At the end from the ranking, which also includes what a fight paid that outlasted the war.</summary>
    public void ShowEarned(uint earned)
    {
        m_nRewardNum = earned;
        m_kLabKillNum.text = Text(earned);
    }

    private static string IconOf(EActionStateType state) => state switch
    {
        EActionStateType.EAST_Move => "icon_walking_tex",
        EActionStateType.EAST_Fight => "icon_startfight_tex",
        EActionStateType.EAST_Fight_City => "icon_zhanling_tex",
        EActionStateType.EAST_Stay => "icon_zhushou_tex",
        _ => "",
    };

    private static string NoticeOf(EActionStateType state) => state switch
    {
        EActionStateType.EAST_Move => "icon_notice02_tex",
        EActionStateType.EAST_Stay => "icon_notice03_tex",
        EActionStateType.EAST_Fight_City => "icon_notice01_tex",
        _ => "",
    };

    private static bool Draw(UIPicture picture, string name) =>
        name.Length > 0 && RenderUtility.LoadUITextureColored(picture, Pictures + name, true);

    private static void Notice(string key, params object?[] words) => SYSInfoSystem.Toast(ConstString.LanFormat(key, words));

    private void ShowState()
    {
        if (!IsDue(ref _fUpdateChangeCityTime) || War.GetMyState() < 0 || War.GetMyStatyType() == m_eMyState)
        {
            return;
        }

        m_eMyState = War.GetMyStatyType();
        if (m_bStateInit)
        {
            RunRoutine(TellState(m_eMyState));
        }

        m_kOBJState.SetActive(Draw(m_kTexState, IconOf(m_eMyState)));
        m_bStateInit = true;
    }

    private IEnumerator TellState(EActionStateType state)
    {
        if (Draw(m_kTexStateNotice, NoticeOf(state)))
        {
            m_kOBJStateNoticeNew.SetActive(true);
            yield return new WaitSeconds(StateNoticeStays);
            m_kOBJStateNoticeNew.SetActive(false);
        }
    }

    private void TellKills()
    {
        if (!IsDue(ref _fUpdateNoticeKillInfoTime))
        {
            return;
        }

        if (m_kOBJKillInfo.Active)
        {
            // A routine that was cut off with its view leaves the strip standing.
            _fShowKillInfoTime += SlowlyEvery;
            if (_fShowKillInfoTime > LongestKillNotice)
            {
                m_kOBJKillInfo.SetActive(false);
                _fShowKillInfoTime = 0;
            }
        }
        else if (War.GetNoticeKillInfo() is { Length: > 0 } text)
        {
            RunRoutine(TellKill(text));
        }
    }

    private IEnumerator TellKill(string text)
    {
        const float Stays = 4, Leaves = 3;
        m_kLabKillInfo.text = text;
        m_kOBJKillInfo.SetActive(true);
        var strip = m_kOBJKillInfo.Get<ClipPlayer>();
        strip?.Stop();
        strip?.Play("tip01_01");
        yield return new WaitSeconds(Stays);
        strip?.Play("tip01_02");
        yield return new WaitSeconds(Leaves);
        m_kOBJKillInfo.SetActive(false);
        _fShowKillInfoTime = 0;
    }

    private void TellRewards()
    {
        if (FrameTime.Now - m_fEnterTime < QuietAtFirst || m_kKillPrompt.Showing()
            || War.GetRewardFeedList() is not [var reward, ..])
        {
            return;
        }

        War.GetRewardFeedList().RemoveAt(0);
        RunRoutine(FlashStreak());
        var paid = ConstString.LanFormat("UI_GuildReward", reward.reward_value);
        if (reward.feedType is Streak or BaseStreak)
        {
            m_kKillPrompt.SetData([ConstString.LanFormat("UI_GuildKillNum", reward.kill_streak_num), paid],
                reward.kill_streak_num > GreatStreak ? CustomColor.Red : CustomColor.Yellow);
        }
        else if (reward.feedType == Terminated)
        {
            m_kKillPrompt.SetData([ConstString.Lan("UI_GuildTerminate"), paid], CustomColor.Red);
        }

        RunRoutine(CountUp(reward.reward_value));
    }

    private IEnumerator FlashStreak()
    {
        m_kFxRoll.OrNull()?.SetActive(false);
        yield return new WaitSeconds(m_kDelayShow);
        m_kFxRoll.OrNull()?.SetActive(true);
    }

    private IEnumerator CountUp(uint value)
    {
        yield return new WaitSeconds(RollsBeforeCounting * m_kKillPrompt.m_kTime);
        if (m_kGuildWar.m_kBtnFinish.Active)
        {
            // The ranking counts it.
            yield break;
        }

        var (from, since) = (m_nRewardNum, FrameTime.Now);
        m_nRewardNum += value;
        while (FrameTime.Now - since < 1)
        {
            m_kLabKillNum.text = Text(from + (uint)((m_nRewardNum - from) * (FrameTime.Now - since)));
            yield return null;
        }

        m_kLabKillNum.text = Text(m_nRewardNum);
    }

    private void CountInWhenAsked()
    {
        if (m_bShowCooldown)
        {
            m_bShowCooldown = false;
            RunRoutine(CountIn());
        }
    }

    private IEnumerator CountIn()
    {
        _isCountingIn = true;
        Scenes.Destroy(War.tips);
        m_kTitleDesc.OrNull()?.SetActive(false);
        ShowCount(true);
        AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, "Audio/GuildWar/Ready", false, 1, null);
        for (var number = m_siCoolDownType - 1; number >= 0; number--)
        {
            m_kCoolDownNum[number].SetActive(true);
            yield return new WaitSeconds(1);
        }

        Begin();
    }

    private void Begin()
    {
        _isCountingIn = false;
        Array.ForEach(m_kCoolDownNum, static number => number.SetActive(false));
        ShowCount(false);
        HideActions();
        m_kHelpPanel.SetActive(false);
        m_kOBJStateNoticeNew.SetActive(false);
        ShowStage();
        AudioPlayer.Play(AUDIO_TYPE.AT_Guild, "Audio/GuildWar/GuildWar_fight", true, 1, null);
    }

    private void ShowCount(bool on)
    {
        m_kNum.SetActive(on);
        m_kObjs.SetActive(!on);
    }

    /// <summary>What the war has noted for the player is told once.</summary>
    private void TellWhatHappened()
    {
        if (War.GetFightingWhenEnter())
        {
            War.SetFightingWhenEnter(false);
            Notice("UI_GuildWar_EnterFightPrompt");
        }

        if (War.GetBattleDirty() != m_iGuildBattleDirty)
        {
            m_iGuildBattleDirty = War.GetBattleDirty();
            if (War.GetTargetBuilding() != 0)
            {
                War.SetTargetBuilding(0);
                m_kPanelConfirm.SetActive(true);
            }
        }

        ShowFatigue();
        if (War.GetDefenceCity() != 0)
        {
            TellPost((int)War.GetDefenceCity());
            War.SetDefenceCity(0);
        }

        if (!m_bPromptDie && m_bJoin && HasUsedAll)
        {
            (m_bPromptDie, War.m_sDefeatEnemy) = (true, "");
            Notice("UI_GuildWar_UseOut");
        }
        else if (!War.m_bFighting && War.m_sDefeatEnemy.Length > 0 && War.GetMyState() != (int)player_state.STATE_FIGHTING)
        {
            // A player who left before the end may have won all the same.
            if (War.GetMyBattleCount() > War.m_iUsedBefore)
            {
                Notice("UI_GuildWar_DeadToHome", War.m_sDefeatEnemy);
            }

            War.m_sDefeatEnemy = "";
        }

        if (War.GetKickedFlag())
        {
            War.SetKickedFlag(false);
            Notice("UI_GuildWar_AtHome");
        }
    }

    private void ShowFatigue()
    {
        var layers = m_bJoin ? War.GetTired() : 0;
        m_kBtnTired.SetActive(layers > 0);
        if (layers > 0)
        {
            m_kTexTired.color = tiredColor[layers switch { <= 3 => 0, <= 6 => 1, _ => 2 }];
        }
    }

    private static void TellPost(int building)
    {
        var name = War.GetBuildName(building);
        if (CSVGuildWarTitle.Instance().GetItem(War.RowOf(building)?.Title ?? 0) is { } title)
        {
            Notice("UI_GuildWar_DefenceAtTitle", name, title.strTitleName);
        }
        else
        {
            Notice("UI_GuildWar_DefenceAt", name);
        }
    }
}
