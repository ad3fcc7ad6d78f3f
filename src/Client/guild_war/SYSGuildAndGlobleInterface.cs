namespace Client;

/// <summary>The war that is running now, whichever it is.</summary>
public class SYSGuildAndGlobleInterface : Singleton<SYSGuildAndGlobleInterface>
{
    public bool m_bFighting;
    public bool m_bInGuildBattle;
    public string m_sDefeatEnemy = "";

    public void ReEntryWar() => Unfinished.Request();
}
