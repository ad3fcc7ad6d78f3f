namespace Client;

/// <summary>Battles for rich cards.</summary>
public class SYSAcivityRichCard : SYSAcivityBase
{
    public List<int> m_lLuckList = [];
    public int m_nLevelRatio;
    public int m_nTopArenaRatio;

    public void OnBattleRestartUpdate(velmorprotocol.GameEvent? e) => Unfinished.Request();
    public void ClearBattleData() => Unfinished.Request();
    public void OnReqDeductOrder() => Unfinished.Request();
    public void OnReqRepeatRichCard(int nTimes) => Unfinished.Request();
}
