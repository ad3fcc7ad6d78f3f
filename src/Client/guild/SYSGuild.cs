namespace Client;

/// <summary>The player's guild.</summary>
public class SYSGuild : Singleton<SYSGuild>
{
    public FULLSCREENUI m_eGuildUI = FULLSCREENUI.UI_Guild_Scene;

    public void Init()
    {
    }

    public int GetDonateNum() => 0;
    public velmorprotocol.SCGuildBaseInfo? OnGetGuildBaseInfo() => null;
    public velmorprotocol.SCReqGuildMemberList? GetGuildMember() => null;
    public string GetMyGuildName() => "";
    public void EnterGuildScene(bool dontsave) => Unfinished.Request();
    public void ShowGuildUI(bool FullSceenUI) => Unfinished.Request();
    public velmorprotocol.SCGuildMemberInfo? GetMemberInfo() => null;
    public velmorprotocol.SCGuildList? GetGuildList() => null;
    public void ReqAllGuildList() => Unfinished.Request();
    public int GetMaxMemberCount(int nLevel) => 1;
    public string GetPostName(int nType) => "";

    public string OnFromatNews(velmorprotocol.GuildNewsInfo? kInfo) => "";
    public UIGuildIcon? GetGuildIcon() => null;
}
