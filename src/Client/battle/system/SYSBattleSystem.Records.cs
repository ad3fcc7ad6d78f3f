using Shared;
using velmorprotocol;

namespace Client;

// Replays, their comments, and the battles that the player has saved.
public partial class SYSBattleSystem
{
    public const int Max_TmpBattleRecord_Count = 10;

    /// <summary>On each side the ids of those who join later begin here.</summary>
    private const int FirstLateId = 5001;

    public int m_nLastCommentIndex = -1;

    private readonly List<BattleInfo> m_kListRecentlyBattleData = [];
    private List<string> m_kSavedListContent = [];
    private EBattleComment m_eCommentSwitch = EBattleComment.EBC_Open;
    private bool m_bIsRecord;
    private bool m_bIsCommentDisplay;

    /// <summary>Fights a recorded battle again, with the player's own troop on the red side.</summary>
    /// <param name="isCommentDisplay">It is watched by choice; others are the player's own and begin at once.</param>
    public void WatchRecord(BattleData? battledata, bool bRecordCenter, List<string>? listContent, bool isCommentDisplay)
    {
        // On a copy: a record that was turned round already would be another battle when it is watched again.
        var record = NetReciever.Serializer.DeepClone(battledata);
        LeaveOutUnknownTactics(record?.attack, ESide.SIDE_Red);
        LeaveOutUnknownTactics(record?.defence, ESide.SIDE_Blue);
        LeaveOutUnknownTactics(record?.npc, ESide.SIDE_Neutral);
        if (record is null || !IsPlayable(record))
        {
            DebugEx.LogError("battledata error.");
            return;
        }

        record.runmode = (int)(record.limitround != 0 ? EDllRunMode.RM_REPLAY | EDllRunMode.RM_TIMELIMIT : EDllRunMode.RM_REPLAY);

        // Neutral warriors always fight for red, so with them the turned record would be another battle.
        var reversed = record.defence!.pid == PlayerId && record.npc?.warriors is null or [];
        if (reversed)
        {
            TurnRound(record);
        }

        if (!EndsAsTold(record, reversed))
        {
            SYSInfoSystem.ToastKey("Battle_RecordOfOldRules");
            return;
        }

        if (isCommentDisplay && SYSBuzhen.Instance().AsksBeforeOther(
            () => WatchRecord(battledata, bRecordCenter, listContent, isCommentDisplay)))
        {
            return;
        }

        if (record.rules != Battle.CardBattle.Rules)
        {
            SYSInfoSystem.ToastKey("Battle_OlderRules");
        }

        (m_bDemon, m_bIsRecord, m_bIsCommentDisplay) = (false, bRecordCenter, isCommentDisplay);
        SetBattleRecordComment(listContent);
        Fight(record, reversed, true);
    }

    public void WatchRecordAsFight(BattleData? battledata) => WatchRecord(battledata, false, null, false);

    public bool GetRecordCenterFlag() => m_bIsRecord;

    public bool GetCommentDisplayStatus() => m_bIsCommentDisplay;

    public void SetBattleRecordComment(List<string>? listContent) => m_kSavedListContent = listContent ?? m_kSavedListContent;

    public List<string> GetBattleRecordComment() => m_kSavedListContent;

    /// <summary>Those who watch a duel or the grand arena together talk about it meanwhile.</summary>
    public bool IsTalkedAbout => m_iBattleType == (int)EBattleType.EBT_Date
        || SYSBuduiSystem.Instance().IsGlobalArena((EBattleType)m_iBattleType);

    public List<string> GetComment() =>
        m_iBattleType == (int)EBattleType.EBT_Date
            ? SYSChat.Instance().GetDateRoomMsg(SYSDate.Instance().GetMyRoomId())
            : m_kSavedListContent;

    public void InitBattleComment() => m_nLastCommentIndex = -1;

    public EBattleComment GetBattleCommentSwitch() => m_eCommentSwitch;

    public void SetBattleCommentSwitch() =>
        m_eCommentSwitch = m_eCommentSwitch == EBattleComment.EBC_Close ? EBattleComment.EBC_Open : EBattleComment.EBC_Close;

    /// <summary>Keeps the current battle, newest first, until the game ends.</summary>
    public void AddRecentlyBattle(BattleInfo? data)
    {
        if (data is null)
        {
            return;
        }

        BattleDataRemoveItem(Max_TmpBattleRecord_Count - 1);
        data.battledata = NetReciever.Serializer.DeepClone(m_kRecordData);
        m_kListRecentlyBattleData.Insert(0, data);
        SYSInfoSystem.ToastKey("SaveSuccess");
    }

    public List<BattleInfo> GetSavedBattleData() => m_kListRecentlyBattleData;

    public void BattleDataRemoveItem(int i)
    {
        if (i >= 0 && i < m_kListRecentlyBattleData.Count)
        {
            m_kListRecentlyBattleData.RemoveAt(i);
        }
    }

    /// <summary>None when the bytes are something else.</summary>
    internal static BattleData? ReadRecord(byte[] bytes)
    {
        try
        {
            return NetReciever.Serializer.Deserialize(new MemoryStream(bytes), null, typeof(BattleData)) as BattleData;
        }
#pragma warning disable CA1031 // anything may come, such as an error page
        catch (Exception)
#pragma warning restore CA1031
        {
            return null;
        }
    }

    /// <summary>Exchanges the sides of a record, so that it is the same battle seen from the other end of the field.</summary>
    internal static void TurnRound(BattleData record)
    {
        var (attacker, defender) = (record.attack!, record.defence!);
        Mirror(defender, -VelmorDef.MAX_WARRIORS_PER_SIDE);
        Mirror(attacker, VelmorDef.MAX_WARRIORS_PER_SIDE);

        // What holds for the whole battle is read from the red troop.
        (defender.weather_pool, defender.init_morale) = (attacker.weather_pool, attacker.init_morale);
        (defender.cost_morale_coef, defender.cost_morale_const) = (attacker.cost_morale_coef, attacker.cost_morale_const);
        (record.attack, record.defence, record.fromwin) = (defender, attacker, !record.fromwin);
    }

    private static void Mirror(BattleTroop troop, int idShift)
    {
        troop.warriors?.ForEach(static warrior =>
            (warrior.fStartPosX, warrior.fStartPosY) = (-warrior.fStartPosX, -warrior.fStartPosY));
        troop.equipments?.ForEach(static piece => (piece.posx, piece.posy) = (-piece.posx, -piece.posy));
        troop.skillQueue?.items?.ForEach(cast => cast.casterGID += idShift);
    }

    /// <summary>
    /// The battle goes on without a warrior whose tactic doesn't exist.
    /// Ids follow the places, so those behind him move up, as casters too.
    /// </summary>
    private static void LeaveOutUnknownTactics(BattleTroop? troop, ESide side)
    {
        var warriors = troop?.warriors ?? [];
        for (var at = warriors.Count - 1; at >= 0; at--)
        {
            if (CSVZhanfa.Instance().GetItem(warriors[at].nZhanfa) is not null)
            {
                continue;
            }

            DebugEx.LogError($"Unexist zhanfa:{warriors[at].nZhanfa}");
            var isLate = warriors[at].nJoinRound != 0;
            var first = ((int)side * VelmorDef.MAX_WARRIORS_PER_SIDE) + (isLate ? FirstLateId : 1);
            var id = first + warriors.Take(at).Count(other => other.nJoinRound != 0 == isLate);
            warriors.RemoveAt(at);
            troop!.skillQueue?.items?.RemoveAll(cast => cast.casterGID == id);
            troop.skillQueue?.items?.ForEach(cast => cast.casterGID -=
                cast.casterGID > id && cast.casterGID < first + FirstLateId - 1 ? 1 : 0);
        }
    }

    // The rules may have changed since it was fought, and the other side would win now.
    private bool EndsAsTold(BattleData record, bool reversed)
    {
        Fight(record, reversed, false);
        LogicDllInterface.DoServerVerify();
        return LogicDllInterface.GetRedSideWin() == 1 == record.fromwin;
    }

    // A record may come from another version of the game, or be made up.
    private static bool IsPlayable(BattleData record) =>
        record is { attack.warriors.Count: > 0, defence.warriors.Count: > 0 } && Enum.IsDefined((EBattleType)record.type)
        && new[] { record.attack, record.defence, record.npc }.OfType<BattleTroop>().All(static troop =>
            (troop.warriors ?? []).TrueForAll(IsPlayable) && (troop.equipments ?? []).TrueForAll(IsPlayable));

    // Only the warriors of levels can be shown coming late.
    private static bool IsPlayable(WarriorDesc warrior) =>
        (warrior.nSkillID == 0 || CSVSkill.Instance().GetItem(warrior.nSkillID) is not null)
        && (CSVLevelWarriors.Instance().GetItem(warrior.csvid) is not null
            || (warrior.nJoinRound == 0 && CSVCard.Instance().GetItem(warrior.csvid) is not null))
        && warrior.nMiliType is >= 0 and < (int)EMiliType.MT_Count
        && warrior.nTroops > 0
        && float.IsFinite(warrior.fStartPosX + warrior.fStartPosY);

    private static bool IsPlayable(EquipDesc piece) =>
        float.IsFinite(piece.posx + piece.posy + (piece.growth?.Sum(grown => grown.value) ?? 0));
}
