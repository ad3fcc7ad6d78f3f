namespace Client;

/// <summary>The formation of the drill mode.</summary>
public class SYSYanwuBuzhen : Singleton<SYSYanwuBuzhen>
{
    public void DisplayBattle(velmorprotocol.BattleData? battledata) => Unfinished.Request();
    public void SetYanwuPendingFightingInfo(List<int> csvIds, float time, string name, int zhanli) => Unfinished.Request();
    public void OnReceiveBuzhenInfo(List<velmorprotocol.TroopData>? troopData) => Unfinished.Request();
    public YanwuBuzhenMode GetMode() => YanwuBuzhenMode.PendingFighting;
    public YanwuPendingFightingInfo? GetPendingFightInfo() => null;
    public void OpenBuzhen(YanwuBuzhenMode eMode) => Unfinished.Request();

    public bool m_bFirstEnterBuzhen { get; set; }

    public void RequestCheckSkillConfig(Action<bool> callback) => Unfinished.Request();
}
