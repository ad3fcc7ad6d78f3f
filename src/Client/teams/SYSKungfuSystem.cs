namespace Client;

/// <summary>The kungfu mode.</summary>
public class SYSKungfuSystem : Singleton<SYSKungfuSystem>
{
    public void Init()
    {
    }

    public bool HasNotice() => false;
    public void ShowBuduiUI(int nParam1) => Unfinished.Request();
    public bool GetEnemyFinishBuZhen() => false;
    public void SendBuZhenFinishRequest() => Unfinished.Request();
    public bool GetOpenFlag() => false;
    public int GeCurTheme() => 0;
    public bool GetCanChallFlag() => false;
    public string GetLevelName(int id) => "";

    public bool m_bFirstEnter = true;
    public bool m_bShowUIKungfuFight;

    public int GetMAXWarriorNum() => 0;
    public int GetMAXWeaponNum() => 0;
    public int GetTroopThemeIndex() => 0;
    public void SendLobbyUIRequest(int nType) => Unfinished.Request();
    public Dictionary<int, int> GetTopTenData() => [];
    public velmorprotocol.SCTopList? m_kDailyTopList;
    public velmorprotocol.SCTopList? GetKungfuDailyTopListData() => m_kDailyTopList;
    public void SetKungfuDailyTopListData(velmorprotocol.SCTopList? kList) => m_kDailyTopList = kList;
    public void SetFirstEnterFlag(bool bFlag) => Unfinished.Request();
}
