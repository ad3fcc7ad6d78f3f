namespace Client;

/// <summary>Runs battles and plays their records.</summary>
public class SYSBattleSystem : Singleton<SYSBattleSystem>
{
    public bool m_bWin;
    public int m_iBattleType;
    public velmorprotocol.BattleData? m_kBattleData;

    public void Init()
    {
    }

    public void Update()
    {
    }

    public int GetBattleType() => m_iBattleType;
    public int GetCurLevelID() => -1;
    public BATTLE_CONVERSATION GetCurBattleDialogState() => BATTLE_CONVERSATION.BC_NONE;
    public bool GetModeRunning(EDllRunMode eMode) => false;
    public int GetWinStateDirtyflag() => 0;
    public Shared.CSVSkill.Item? GetCSVSkill(int nSkillId, SkillType eType) => null;
    public velmorprotocol.BattleData? GetCleanBattleData() => null;
    public List<velmorprotocol.BattleInfo> GetSavedBattleData() => [];
    public void BattleDataRemoveItem(int i) => Unfinished.Request();
    public void WatchRecord(velmorprotocol.BattleData? battledata, bool bRecordCenter, List<string>? listContent, bool isCommentDisplay) => Unfinished.Request();
    public void ShowLocalBattleInfo(int iBattleID) => Unfinished.Request();
}
