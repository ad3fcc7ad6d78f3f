namespace Client;

/// <summary>Battles against the yellow scarves.</summary>
public class SYSActivityYellowBattle : SYSAcivityBase
{
    public void SendFightReq() => Unfinished.Request();
    public void ClearBattleInfo() => Unfinished.Request();
    public void SendDropReq() => Unfinished.Request();
    public void SendGuildReq() => Unfinished.Request();
}
