using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// Runs battles and plays their records: feeds the rules with both sides,
/// reads their rounds and reports the end.
/// </summary>
public partial class SYSBattleSystem : Singleton<SYSBattleSystem>
{
    private const int FullStrength = 100;

    /// <summary>1 or 2. This and the next are kept from battle to battle, until the game is closed.</summary>
    public int BattleSpeedLevel = 1;

    public bool m_auto;

    /// <summary>The server's reply, later the report. A replay leaves it alone.</summary>
    public BattleInfo? m_kSCBattleInfo;

    /// <summary>The current battle's inputs as they are worked with: golems join its lists.</summary>
    public BattleData? m_kBattleData;

    /// <summary>The same inputs untouched, to be saved as a record.</summary>
    public BattleData? m_kRecordData;

    public int m_iBattleType;
    public float m_fEncourageMoral;
    public int m_iRandNum;

    /// <summary>The demonstration battle runs: it has no server, no morale and no report.</summary>
    public bool m_bDemon;

    /// <summary>Neither troop is the player's.</summary>
    public bool m_bWatchMode;

    public bool m_bShowTeammatesHP;
    public bool m_bIsShowChat = true;
    public int m_nFramesPerSecond = 4;

    /// <summary>The stage of each warrior's charge, which the bars write and the skill effects read.</summary>
    public Dictionary<int, int> m_kChargeData = [];

    private BATTLE_CONVERSATION m_eCurBattleConversation = BATTLE_CONVERSATION.BC_NONE;

    public void Init()
    {
        LogicDllInterface.SetOpenLog(true);
        LoadTables();
        var dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_PRO_BATTLE_INFO, RecieveSCProBattleInfo);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_MWEAPON_BATTLE_REWARD, OnBattleResult);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_BattleRestart, OnRestartBattle);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_BattleExtraInfo, OnRestartBattleExtraInfo);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_BattleException, OnBattleException);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_ArenaInBattle, OnEventArenaInBattle);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_ArenaInBattleOverTime, OnEventArenaInBattleOverTime);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_ARENA_AUTO_BATTLE_RESULT, OnRecAutoFightResult);
    }

    /// <summary>The server's answer to any request for a battle.</summary>
    public void RecieveSCProBattleInfo(int iMsgType, Stream kStream)
    {
        m_kSCBattleInfo = NetReciever.DeserializeResetPosition<BattleInfo>(kStream, true);
        if (m_kSCBattleInfo is not { battledata: { attack: not null, defence: not null } inputs } info)
        {
            return;
        }

        (m_bDemon, m_bIsRecord, m_bRestartConfirm) = (false, false, false);
        Fight(inputs, false, true);

        // A duel leads back to the war, even one that is resumed in a city.
        SYSCupCountrySystem.Instance().SetPVPFlag((EBattleType)m_iBattleType == EBattleType.EBT_Cupcountry_PVP);
        if ((EBattleType)m_iBattleType is EBattleType.EBT_PVE or EBattleType.EBT_Challenge or EBattleType.EBT_GLOBALBOSS_PVE)
        {
            var level = ParameterOf(info, 0);
            SYSBuzhen.Instance().m_nLevelId = level;
            GameGlobalData.Instance().SetSelectedLevel(level, false);
        }

        SYSInfoSystem.Instance().AddClientLog(EClientLogType.ECLT_BattleVerify, "");
    }

    public int GetBattleType() => m_iBattleType;

    public BattleInfo? GetBattleData() => m_kSCBattleInfo;

    public BattleData? GetRecordBattleData() => m_kBattleData;

    public BattleData? GetCleanBattleData() => m_kRecordData;

    public bool GetModeRunning(EDllRunMode mode) => m_kBattleData is { } battle && (battle.runmode & (int)mode) != 0;

    /// <summary>It is a record. A fight in the top arena only ends like one.</summary>
    public bool IsShownAgain => m_kRecordData is { } record && (record.runmode & (int)EDllRunMode.RM_REPLAY) != 0;

    /// <summary>A duel in the Kungfu rooms comes as a record too, though the player sees it for the first time.</summary>
    public bool IsOwnDuel => (EBattleType)m_iBattleType == EBattleType.EBT_Kungfu && !m_bWatchMode && !m_bIsCommentDisplay;

    /// <summary>-1 asks about the current battle.</summary>
    public bool IsTeamBattleType(int type) =>
        (EBattleType)(type == -1 ? m_iBattleType : type) is EBattleType.EBT_Bandit or EBattleType.EBT_ANNIVER_Bandit;

    /// <summary>-1 for replays and for battles against players.</summary>
    public int GetCurLevelID()
    {
        var hasNoLevel = (EBattleType)m_iBattleType
            is EBattleType.EBT_RES_PRODUCE_PVP or EBattleType.EBT_Arena_PVP or EBattleType.EBT_Arena_PVE
                or EBattleType.EBT_TopTeam;
        return hasNoLevel || GetModeRunning(EDllRunMode.RM_REPLAY) ? -1 : ParameterOf(m_kSCBattleInfo, 0);
    }

    public int GetActivityID() => ParameterOf(m_kSCBattleInfo, 1);

    /// <summary>What the player's army was worth in this battle, in per cent. Only the yellow banners tire it.</summary>
    public int GetStrength() => (EBattleType)m_iBattleType == EBattleType.EBT_Activity
        && CSVActivity.Instance().GetItem(GetActivityID())?.nType == (int)EActivityType.EAT_YellowBattle
        && ParameterOf(m_kSCBattleInfo, 2) is > 0 and var strength
            ? strength
            : FullStrength;

    /// <summary>With the check, a battle that can't be played by hand counts as automatic.</summary>
    public bool GetAuto(bool need_check) => m_auto || (need_check && !GetModeRunning(EDllRunMode.RM_MANUAL));

    public void SwitchAuto(bool need_check)
    {
        if (!need_check || GetModeRunning(EDllRunMode.RM_MANUAL))
        {
            m_auto = !m_auto;
        }
    }

    public void SetCurBattleDialogState(BATTLE_CONVERSATION eState) => m_eCurBattleConversation = eState;

    public BATTLE_CONVERSATION GetCurBattleDialogState() => m_eCurBattleConversation;

    private static uint PlayerId => PlayerData.Instance().GetPlayerID();

    private static int ParameterOf(BattleInfo? info, int at) => info?.iparam is { } values && at < values.Count ? values[at] : -1;
}
