using Shared;

namespace Client;

/// <summary>The formation before a battle: both sides, what stands where, and how the battle starts.</summary>
public class SYSBuzhen : Singleton<SYSBuzhen>
{
    public bool IsTeamBattleType() => false;
    public void EnterBuzhenScene(EBattleType eType, int nLevelId, bool bAuto, bool bExit, bool bEditor, int nPlanIndex) => Unfinished.Request();
    public void DisplayBattle(velmorprotocol.BattleData? battledata) => Unfinished.Request();
    public void SetBuzhenDataHead(ESide eSide, string strName, List<int>? kList, List<int>? skinList, int nZhanLi, List<int>? skillList) => Unfinished.Request();
    public void SetArenaBuffData(int buffType, string strName, string strContent) => Unfinished.Request();
    public void SetChampionData(int targetPlayerId, int championRegionId, int championTroopIndex, int championTroopPower) => Unfinished.Request();
    public void SetGeneralTeamInfo(int nTType, velmorprotocol.OneTeam? oneTeam) => Unfinished.Request();
    public void SetGeneralTeamMyPos(int nPos) => Unfinished.Request();
}
