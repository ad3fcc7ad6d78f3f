namespace Client;

/// <summary>The troops of the drill mode.</summary>
public class SYSYanwuBudui : Singleton<SYSYanwuBudui>
{
    /// <summary>Hears, whenever the mode's state arrives, whether its plan has a commander.</summary>
    public Action<bool> OnReceiveSaveBuduiInfo { get; set; } = OnReceiveSaveBuduiInfoDefault;

    public static void OnReceiveSaveBuduiInfoDefault(bool bReceived)
    {
    }

    public YanwuCardInfo? FindCardInfoByGuid(int guid) => null;

    public int m_nEnterBuduiUIParam { get; set; }

    public YanwuTroopInfo? FindTroopInfoByCommanderCsvId(int commanderCsvId) => null;
    public int GetCurTrainingAdvTechId(int zhujiang) => 0;
    public YanwuBuduiInfo GetBuduiInfo() => new();
    public List<int> GetAllIdleWujiangCsvIds(YanwuBuduiInfo info, bool onlyFemale) => [];
    public List<int> GetAllIdleWeaponCsvIds(YanwuBuduiInfo info) => [];
    public int GetTrainingGeneralTechId(int csvId) => 0;
    public void RequestSaveBuduiInfo(YanwuBuduiInfo info) => Unfinished.Request();
}
