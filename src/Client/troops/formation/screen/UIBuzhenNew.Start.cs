using Engine;
using Shared;
using velmorprotocol;
using static Shared.EBattleType;

namespace Client;

/// <summary>The ways out of the formation: into the battle, with the formation saved, or back.</summary>
public partial class UIBuzhenNew
{
    private const float LongPause = 30;
    private const float WaitShowsAfter = 0.5f;
    private const float WaitEndsAfter = 5;
    private const int CasualFight = 1;

    // Types of activity whose battles start in a way of their own.
    private const int RichCardActivity = 1;
    private const int GongFangActivity = 2;
    private const int YellowScarvesActivity = 5;

    private float m_fReClickTimeInterval = 3;
    private float m_fFightClickTime;

    private static SYSActivityYellowBattle? YellowScarves => SYSBuzhen.ActivityType == YellowScarvesActivity
        ? SYSActivitySystem.Instance().GetAcivity(SYSActivitySystem.Instance().GetCurrentActivityID()) as SYSActivityYellowBattle
        : null;

    private static string? LeavingQuestion => Formation.GetBuzhenBattleType() switch
    {
        EBT_Activity when SYSBuzhen.ActivityType == YellowScarvesActivity => "FatigueDeductedAlready",
        EBT_Activity or EBT_RichCard => "MilitaryOrdersDeductedAlready",
        EBT_Arena_PVP or EBT_Arena_PVE => "ArenaExitNotice",
        EBT_Cupcountry_PVP => "UI_CupCountry_Harassing19",
        EBT_TopArena => "UI_TopArena10",
        EBT_Guild or EBT_Global => "UI_GuildWar_Quit",
        _ => null,
    };

    // The last start may still be answered.
    private bool IsTooEarly => m_fFightClickTime != 0 && MathF.Abs(FrameTime.Now - m_fFightClickTime) < m_fReClickTimeInterval;

    /// <summary>What was moved or chosen here and isn't stored yet.</summary>
    public bool HasUnsaved => !IsSpecial && (Formation.IsRearranged || m_kPanelConfig.IsChanged());

    /// <summary>Saves and asks for the battle. Each try doubles the pause before the next one counts.</summary>
    public void Fight()
    {
        if (IsTooEarly)
        {
            return;
        }

        m_fFightClickTime = FrameTime.Now;
        m_fReClickTimeInterval = m_fReClickTimeInterval < LongPause ? m_fReClickTimeInterval * 2 : LongPause;
        SavePosition();
        SaveSkills();
        MessageHelper.Broadcast(MessageName.MN_BuzhenFinished, true);
        if (AskForBattle())
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, "Audio/Common/ceremony", false, 1, null);
            SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_PRO_BATTLE_INFO, WaitShowsAfter,
                WaitEndsAfter);
        }
    }

    public void SavePosition()
    {
        Army.ExSaveAndSend_TroopsBuzhenInfo(Formation.GetBuzhenWarriors(ESide.SIDE_Red));
        m_kPanelFactory.OrNull()?.SaveEquipmentData();
    }

    /// <summary>Leaves without a battle, and takes back what entering had begun.</summary>
    public void close()
    {
        Formation.m_nLevelId = -1;
        if (m_eBattleType is EBT_Guild or EBT_Global)
        {
            Formation.ClearBuzhenData();
            SYSGuildAndGlobleInterface.Instance().ReEntryWar();
            return;
        }

        TakeBack();

        // The answer to a save must not rebuild the field that is being left.
        MessageHelper.Broadcast(MessageName.MN_BuzhenFinished, true);
        Formation.ClearBuzhenData();
        MessageHelper.Broadcast(MessageName.MN_ExitBattlefield);
    }

    /// <summary>Tells the server that what entering had begun isn't fought.</summary>
    public static void TakeBack()
    {
        switch (Formation.GetBuzhenBattleType())
        {
            case EBT_Activity when YellowScarves is { } activity:
                activity.ClearBattleInfo();
                activity.SendDropReq();
                break;
            case EBT_Arena_PVP or EBT_Arena_PVE:
                SYSBuduiSystem.SendNumbers(ProtocolType.CS_ARENA_CANCEL, 0);
                break;
            case EBT_Cupcountry_PVP:
                SYSBuduiSystem.SendNumbers(ProtocolType.CS_PVP_A_BUZHEN, 0);
                MessageHelper.Broadcast(MessageName.MN_CC_CupCountryHideUI, true);
                break;
            case EBT_TopArena when SYSTopArenaSystem.Instance().GetBuzhenMode() == ETopArenaBuzhenMode.EM_Battle:
                SYSTopArenaSystem.Instance().ReqCancelBattle();
                break;
        }
    }

    public static void AskToLeave(UIMessageBoxConfirm.OnConfirm leave) =>
        Windows.AskBeforeLoss(LeavingQuestion is { } key ? ConstString.Lan(key) : "", leave);

    protected void OnSaveClick()
    {
        if (m_eBattleType == EBT_CupTeam)
        {
            SYSTeamBattleSystem.Instance().UpdateSelfInfo();
        }

        if (IsSpecial)
        {
            SaveBattleTroop();
        }
        else
        {
            SavePosition();
            SaveSkills();
            Wire.Send(new GameEvent { eventtype = (int)ProtocolType.CS_BUZHEN_TYPE, uintparam = [(uint)m_eBattleType] },
                ProtocolType.CS_BUZHEN_TYPE);
        }

        close();
    }

    protected void OnCloseClick()
    {
        if (Formation.GetExitMode())
        {
            AskToLeave(close);
        }
        else if (m_bEditorMode && m_kPanelConfig.IsOpen())
        {
            m_kPanelConfig.close();
        }
        else
        {
            close();
        }
    }

    private static bool AskForActivityBattle()
    {
        var activity = SYSActivitySystem.Instance().GetCurrentActivityID();
        switch (SYSBuzhen.ActivityType)
        {
            case null:
                return false;
            case SYSBuzhen.EquipmentActivity:
                SYSBuduiSystem.SendNumbers(
                    ProtocolType.CS_Equipment_Jion_Activity, SYSEquipmentSystem.Instance().m_CurModeType, activity);
                return true;
            case var type:
                YellowScarves?.SendFightReq();
                YellowScarves?.ClearBattleInfo();
                SYSBuduiSystem.SendNumbers(ProtocolType.CS_ACTIVITY_EVENT, type switch
                {
                    RichCardActivity => [activity, 2],
                    GongFangActivity => [activity, 3],
                    _ => [],
                });
                return true;
        }
    }

    private static void AskForCasualFight(params int[] numbers) =>
        Wire.Send(new GameEvent { eventtype = CasualFight, intparam = [.. numbers] }, ProtocolType.CS_CASUAL_FIGHT);

    /// <returns>Whether the battle is to be waited for.</returns>
    private bool AskForBattle()
    {
        switch (m_eBattleType)
        {
            case EBT_RES_PRODUCE_PVP or EBT_PlunderPVEBattle:
                SysResProduce.Instance().Fight(m_nLevelId);
                break;
            case EBT_Challenge:
                SYSChallengeSystem.Instance().SendChangeIndexRequest();
                AskForLevel();
                break;
            case EBT_PVE or EBT_TuiTu or EBT_MASTER_LEVEL or EBT_MASTER_MIRROR or EBT_GLOBALBOSS_PVE:
                AskForLevel();
                break;
            case EBT_Activity or EBT_GongFang or EBT_RichCard:
                return AskForActivityBattle();
            case EBT_Arena_PVP or EBT_Arena_PVE:
                SYSBuduiSystem.SendNumbers(ProtocolType.CS_ARENA_DO_BATTLE, 0);
                break;
            case EBT_Casual_Fight:
                AskForCasualFight(m_nLevelId, m_bAutoFight ? 1 : 0);
                break;
            case EBT_Cupcountry_PVP:
                SYSCupCountrySystem.Instance().SetPVPFlag(true);
                SYSCupCountrySystem.Instance().m_kReEnter = true;
                SYSBuduiSystem.SendNumbers(ProtocolType.CS_PVP_A_BUZHEN, 1);
                break;
            case EBT_TopTeam_Statue:
                var champion = Formation.GetTopTeamChampionData();
                AskForCasualFight(m_nLevelId, (int)EBT_TopTeam, champion.nChampionRegionId, champion.nChampionTroopIndex);
                break;
            case EBT_RuneLevel:
                SYSRuneLevel.Instance().OnReqRuneFight();
                break;
            case EBT_TopArena:
                SYSTopArenaSystem.Instance().ReqDoBattle();
                break;
        }

        // A team's battle is started by the server, when all are ready.
        return !Formation.IsTeamBattleType();
    }

    private void AskForLevel() => Wire.Send(
        new CSBattle
        {
            prototype = (int)ProtocolType.CS_BATTLE,
            battleType = (int)m_eBattleType,
            battleValue = m_nLevelId,
            autoDecomposeMWeapon = GameGlobalData.Instance().IsAutoDecomposeMWeapon(),
        },
        ProtocolType.CS_BATTLE);

    private void SaveSkills()
    {
        if (!m_kPanelConfig.IsChanged())
        {
            return;
        }

        m_kPanelConfig.SaveConfig();
        if (!IsSpecial)
        {
            Army.SaveAndSendSkillConfig(m_kPanelConfig.GetConfigFlags(m_eBattleType, m_nPlanIndex),
                m_kPanelConfig.GetJianghunCard());
        }
    }

    private void SaveBattleTroop()
    {
        Army.SetTroopWarriorSkillPriorityData(m_eBattleType, m_nPlanIndex,
            m_kPanelConfig.GetConfigFlags(m_eBattleType, m_nPlanIndex));
        Army.SetTroopEquipment(m_eBattleType, m_nPlanIndex, Formation.GetBuzhenEquipmentData(ESide.SIDE_Red));
        Army.OnReqSetBattleTroop(m_eBattleType, m_nPlanIndex,
            Army.GetJianghunIndexByCsvId(m_eBattleType, m_nPlanIndex, ChosenSoul(m_eBattleType, m_nPlanIndex)));
    }
}
