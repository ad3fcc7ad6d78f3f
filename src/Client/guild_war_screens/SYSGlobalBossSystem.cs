namespace Client;

/// <summary>The world boss.</summary>
public class SYSGlobalBossSystem : Singleton<SYSGlobalBossSystem>
{
    public int ZhanLingCount { get; set; }
    public int MaxZhanling { get; set; }
    public int BuyOneceZhanlingCount { get; set; }
    public int CurrentZhanLingPrice { get; set; }
    public int LeftBuyZhanLingCount { get; set; }

    public void Init()
    {
    }

    public bool HasOpen() => false;
    public bool AttackIsOpen() => false;
    public int GetRuinedScene(int level) => 0;
    public void TryShowMovie(Action callback, string movieName) => callback();
    public bool HasShowCircle() => false;
    public void OnCircleShowed() => Unfinished.Request();
    public void OpenTalkingUI() => Unfinished.Request();

    public bool TryAddNpc(string npcName, ref UINpcTalkControl.NpcTalkData data) => false;

    public void OnBuyZhanLing() => Unfinished.Request();
    public velmorprotocol.GlobalBossCity? GetCityInfoById(int id) => null;

    public string GetGlobalBossCurCityNum() => "";
    public string OnMarketCheck(int nMarketID) => "";
    public bool CheckActivityLock(int nActivityID) => false;
    public void ResetPref() => Unfinished.Request();

    public List<string> GetReportInfo() => [];
    public List<string> GetBuffInfo() => [];

    /// <summary>The limit of fights and the fights used.</summary>
    public string[] GetGlobalBossConigAndCurAttackNum() => ["0", "0"];

    public List<UIRankingItemFiller.UIData> GetRankInfo() => [];
    public string GetMyRankIndex() => "";
    public List<GlobalBossAwardItem> GetGlobalBossAwardList(int nType) => [];
    public List<GlobalBossAwardRankItem> GetAwardRankInfo() => [];
}
