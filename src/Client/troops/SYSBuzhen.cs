using Shared;

namespace Client;

/// <summary>The formation before a battle: both sides, what stands where, and how the battle starts.</summary>
public class SYSBuzhen : Singleton<SYSBuzhen>
{
    public int m_nLevelId = -1;

    public bool IsTeamBattleType() => false;
    public void EnterBuzhenScene(EBattleType eType, int nLevelId, bool bAuto, bool bExit, bool bEditor, int nPlanIndex) => Unfinished.Request();
    public void DisplayBattle(velmorprotocol.BattleData? battledata) => Unfinished.Request();
    public void SetBuzhenDataHead(ESide eSide, string strName, List<int>? kList, List<int>? skinList, int nZhanLi, List<int>? skillList) => Unfinished.Request();
    public void SetArenaBuffData(int buffType, string strName, string strContent) => Unfinished.Request();
    public void SetChampionData(int targetPlayerId, int championRegionId, int championTroopIndex, int championTroopPower) => Unfinished.Request();
    public void SetGeneralTeamInfo(int nTType, velmorprotocol.OneTeam? oneTeam) => Unfinished.Request();
    public void SetGeneralTeamMyPos(int nPos) => Unfinished.Request();
    public EBattleType GetBuzhenBattleType() => default;
    public int GetBuzhenID() => m_nLevelId;
    public bool HasBuzhenData() => false;
    public void RefreshBuzhenData() => Unfinished.Request();
    public void ClearBuzhenData() => Unfinished.Request();
    public bool IsGlobalBosslevel() => false;
    public bool IsMasterlevel() => false;
    public bool IsExWarrior(int csvid) => false;
    public int GetGlobalBossCityId() => 0;
    public int GetGeneralTeamMyPos() => 0;
    public velmorprotocol.OneTeam? GetGeneralTeamMyTeam() => null;
    public int GetGeneralTeamMyTeamType() => 0;
    public bool IsGeneralTeamCaptain(int nPlayerId) => false;
    public List<velmorprotocol.WarriorDesc> GetBuzhenWarriors(ESide eSide) => [];
    public int GetBuzhenWarriorZhanliBySide(ESide eSide) => 0;
    public void SendInvitePlayer(int nTeamType, int nServerId, int nPlayerId, int nSeat) => Unfinished.Request();
    public void SendLeaveTeam(int nTeamType) => Unfinished.Request();

    public List<int> GetEnemyHead() => [];
    public List<int> GetEnemySkin() => [];
    public List<int>? GetEnemySkill() => null;
    public int GetEnemySkillIdByCsvId(int nCsvID) => 0;
    public bool IsCanAutoFriendLevel() => false;
    public float GetTeamBuZhenOffSetZ(int pos) => 0;
    public bool IsAnySkillConfiged() => false;
    public int OnGetTroopIndexByCSVID(int nCsvID) => -1;
    public int GetWarriorBuzhenIndexByCSVID(int nCsvID) => -1;
    public void UpdateRedEquipment(EquipmentManager.Equip? item) => Unfinished.Request();
    public void RemoveEquipInBuzhen(EquipmentManager.Equip? item) => Unfinished.Request();
    public List<UnitSkillData?> GetBuzhenWarriorSkillDatas(ESide eSide) => [];
    public int GetExWarriorType() => 0;
    public void UpdateWarriorZhanfaInBuzhen(ESide eSide, int nCSVID, int nZhanfaId) => Unfinished.Request();
    public List<EquipmentManager.Equip> GetBuzhenEquipmentData(ESide eSide) => [];

    public EquipmentManager.Equip? AddEquipmentRedData(int nTypeID, float fx, float fz, bool bBuzhen)
    {
        Unfinished.Request();
        return null;
    }

    public int GetExBuZhenAreaIDByPSkill(List<velmorprotocol.WarriorDesc> warriors) => 0;
}
