using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The great battle against the yellow army: its power, the areas to attack, the player's strength,
/// the rankings and the news.
/// </summary>
public partial class UIYellowBattle : UIScriptBase
{
    public const int Max_RankPlayers = 10;
    public const int BasePercent = 25;
    public const int FullStrength = 100;
    public const int NPC_Show_Count = 3;

    private const string Background = "Audio/Activity/YellowBattle/bg";
    private const string Matching = "Audio/Activity/YellowBattle/match";
    private const string Strong = "Audio/Activity/YellowBattle/strong";
    private const string Weak = "Audio/Activity/YellowBattle/weak";

    private static readonly string[] m_arrSpriteSpeechName = ["npc1012", "npc1002", "npc1013"];

    [Layout] public SceneObject m_kPanelRoot;
    [Layout] public SceneObject m_kPanelOver;
    [Layout] public UIPicture m_kTexActivityOver;
    [Layout] public UIPicture m_kIcon;
    [Layout] public UILabel m_kLabLeftZhanli;
    [Layout] public SceneObject[] m_kBtnNpc = [];
    [Layout] public SceneObject[] m_kSpriteNPC = [];
    [Layout] public SceneObject m_kNPCSpeech;
    [Layout] public UIPicture m_kSpriteNPCSpeech;
    [Layout] public UILabel m_kLabNpcName;
    [Layout] public UILabel m_kLabNpcWordsLine;
    [Layout] public UILabel m_kPromptInfo;
    [Layout] public UILabel m_kLabZhanliPercent;
    [Layout] public UILabel m_kLabPlayerKillNum;
    [Layout] public UISlider m_kSliderStrength;
    [Layout] public UILabel m_kLabStrengthPercent;
    [Layout] public SceneObject m_kBtnRecover;
    [Layout] public SceneObject m_kFxEncourage;
    [Layout] public SceneObject m_kFxGainFatigue;
    [Layout] public SceneObject m_kFxMatch;
    [Layout] public SceneObject m_kFxRest;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnClose;

    private int m_nActivityID;
    private SYSActivityYellowBattle? m_kSYSActivityYellowBattle;
    private int m_nDirtyFlag = -1;
    private long m_nActivityZhanli;

    private static UIManager Screens => UIManager.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    /// <summary>The title bar; not while an enemy is being looked for.</summary>
    public void OnTitleReturn()
    {
        if (!m_kPanelMate.Active)
        {
            CloseUI();
            m_kSYSActivityYellowBattle?.SetInYellowBattle(false);
        }
    }

    /// <summary>Closes the words of a leader, or the box that tells of new strength.</summary>
    public void OnCloseSpeech()
    {
        m_kNPCSpeech.SetActive(false);
        m_kPanelMessageBox.SetActive(false);
    }

    protected void OnReturn() => OnTitleReturn();

    protected override void OnCreated()
    {
        InitTitles();
        RenderUtility.LoadUITextureColored(m_kTexActivityOver, "UI/_Word/ActivityOver_Tex", true);
        RenderUtility.LoadUITextureColored(m_kIcon, "UI/_Word/YellowFlag_Tex", true);
        RenderUtility.LoadUITextureColored(m_kSprResting, "UI/_Word/ForceRestSeal_Tex", true);
    }

    protected override void OnFirstFrame()
    {
        var activities = SYSActivitySystem.Instance();
        m_nActivityID = activities.GetCurrentActivityID();
        if (CSVActivity.Instance().GetItem(m_nActivityID)?.nType == (int)EActivityType.EAT_YellowBattle)
        {
            m_kSYSActivityYellowBattle = activities.GetAcivity(m_nActivityID) as SYSActivityYellowBattle;
        }

        m_kSYSActivityYellowBattle?.SetUIOpen(true);
        m_kSYSActivityYellowBattle?.SetInYellowBattle(true);
        Array.ForEach(
            [m_kNPCSpeech, .. m_kSpriteNPC, m_kPanelMate, m_kPanelMessageBox, m_kTexEnemyRole.Owner, m_kLabEnemyName.Owner],
            static part => part.SetActive(false));
        foreach (var label in new[]
        {
            m_kPromptInfo, m_kLabZhanliPercent, m_kLabPlayerKillNum, m_kLabStrengthPercent, m_kLabEnemyZhanli, m_kLabEnemyName,
        })
        {
            label.text = "";
        }

        ClearRows();
        Screens.AddTitleToPanel(m_kPanelRoot, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(CSVActivity.Instance().GetItem(m_nActivityID)?.strDefaultTitle ?? "");
        foreach (var (place, button) in m_kBtnNpc.Index())
        {
            UIEventListener.Get(button).onClick = _ => m_kSYSActivityYellowBattle?.SendJoinReq(place + 1);
        }

        UIEventListener.Get(m_kBtnRecover).onClick = _ => OnRecover();
        UIEventListener.Get(m_kBtnHelp).onClick = _ =>
            Screens.ShowUI(FULLSCREENUI.UI_HELP, false, (int)UIHelp.HelpItem.HI_YellowBattle, 0, null, null);
        UIEventListener.Get(m_kBtnClose).onClick = _ => CloseUI();
        InitEnemies();
    }

    protected override void OnSwitchedOn()
    {
        AudioPlayer.Pause(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_BGM, Background, true, 1, "");
        m_kSYSActivityYellowBattle?.SetUIOpen(true);
    }

    protected override void OnSwitchedOff()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_UI_BGM);
        AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
        m_kSYSActivityYellowBattle?.SetUIOpen(false);
        Array.ForEach(
            [m_kPanelMate, m_kLabEnemyName.Owner, m_kTexEnemyRole.Owner, m_kFxEncourage, m_kFxGainFatigue, m_kFxMatch, m_kFxRest],
            static part => part.SetActive(false));
        (m_bEnterMate, m_bRandShowOver, m_fMateDeltaTime) = (false, false, 0);

        // The countdown has ended with its routine; the server's next message starts it again.
        (m_nLeftRestTime, m_bSending) = (0, false);
    }

    protected override void OnDestroyed() => Array.ForEach([Background, Matching, Strong, Weak], AudioPlayer.Release);

    protected override void OnEveryFrame()
    {
        if (m_kSYSActivityYellowBattle is not { } activity)
        {
            return;
        }

        RefreshTitles();
        if (activity.GetActivityZhanli() <= 0)
        {
            if (!m_kPanelOver.Active)
            {
                RefreshUI();
                m_kPanelOver.SetActive(true);

                // Nobody speaks any more for an army that is beaten.
                m_kNPCSpeech.SetActive(false);
            }

            return;
        }

        m_kPanelOver.SetActive(false);
        if (activity.GetFirstEnter())
        {
            activity.SetFirstEnter(false);
            ShowFx(m_kFxEncourage, "Fx/UI/Fx_Ui_huangjingruqin_jili_001");
        }

        MoveNotice();
        if (activity.GetBattleLevel() != 0)
        {
            Match(activity);
        }
        else if (activity.GetDrityFlag() != m_nDirtyFlag)
        {
            m_nDirtyFlag = activity.GetDrityFlag();
            RefreshUI();
        }
    }

    private static void ShowFx(SceneObject holder, string path)
    {
        for (var old = holder.Transform.ChildCount - 1; old >= 0; old--)
        {
            Scenes.Destroy(holder.Transform.Child(old).Owner);
        }

        UIEffects.Add(holder, path, UIEffects.InFront);
        holder.SetActive(true);
    }

    private static void CloseUI()
    {
        Screens.CloseUI(FULLSCREENUI.UI_Activity_YellowBattle);
        if (!Screens.IsUIOpened(FULLSCREENUI.UI_Play_Daily))
        {
            Screens.ShowUI(FULLSCREENUI.UI_Play_Daily, 1, 0);
        }
    }

    private void OnRecover()
    {
        if (m_kSYSActivityYellowBattle is { } activity && activity.GetPlayerInfo().m_nFatigue < FullStrength)
        {
            Screens.ShowConfirmAskUI(ConstString.LanFormat("FatigueBuy", 100), activity.SendBuyReq, Screens.OnCloseConfirmAskUI);
        }
    }

    private void RefreshUI()
    {
        m_nActivityZhanli = m_kSYSActivityYellowBattle!.GetActivityZhanli();
        m_kLabLeftZhanli.text = ConstString.Before("YellowBattleTotalZhanli", m_nActivityZhanli);
        RefreshNpcs(m_kSYSActivityYellowBattle);
        RefreshRank(m_kSYSActivityYellowBattle);
        RefreshInfo(m_kSYSActivityYellowBattle);
        MoveNotice();
        RunRoutine(_showGainFx());
    }

    private void RefreshNpcs(SYSActivityYellowBattle activity)
    {
        for (var area = 1; area <= NPC_Show_Count; area++)
        {
            var npc = (EActivityYellowBattleNPC)area;
            m_kSpriteNPC[area - 1].SetActive(activity.IsNpcOpen(npc));
            if (activity.IsNpcPrompt(npc))
            {
                RenderUtility.LoadUITextureColored(m_kSpriteNPCSpeech, "Character/Npc/" + m_arrSpriteSpeechName[area - 1], true);
                if (CSVYellowBattleNPCOpen.Instance().GetItem(area) is { } leader)
                {
                    m_kLabNpcName.text = leader.strName;
                    m_kLabNpcWordsLine.text = leader.strDesc.Replace("<br>", "", StringComparison.Ordinal);
                }

                m_kNPCSpeech.SetActive(true);
                activity.SetNpcPromptOver();
            }
        }
    }

    private void RefreshInfo(SYSActivityYellowBattle activity)
    {
        var (own, guild) = (activity.GetPlayerInfo(), activity.GetGuildInfo());
        if (m_curRankType == 0)
        {
            m_kPromptInfo.text = ConstString.Lan("YellowBattleMilitoryInfo");
            m_kLabZhanliPercent.text =
                $"{ConstString.Lan("YellowBattleKillState")}{Math.Min(own.m_nFatigue, FullStrength) + BasePercent}%";
            m_kLabPlayerKillNum.text = ConstString.Before("YellowBattleTotalKill", own.m_nKillWarriors);
        }
        else if (guild.m_sName.Length == 0)
        {
            (m_kPromptInfo.text, m_kLabZhanliPercent.text, m_kLabPlayerKillNum.text) =
                (ConstString.Lan("UI_Guild_NotJoin"), "", "");
        }
        else
        {
            m_kPromptInfo.text = ConstString.Lan("OurGuildInfo");
            m_kLabZhanliPercent.text = $"{ConstString.Lan("JoinCount")}{ConstString.Lan("Colon")}{guild.m_nJoinCount}";
            m_kLabPlayerKillNum.text = ConstString.Before("YellowBattleTotalKill", guild.m_nKilledWarriors);
        }

        m_kLabStrengthPercent.text = $"{own.m_nFatigue:N0}";
        m_kSliderStrength.value = (float)own.m_nFatigue / FullStrength;
        m_kBtnRecover.SetActive(own.m_nFatigue < FullStrength);
        RunRoutine(_showRestAnimation());
    }
}
