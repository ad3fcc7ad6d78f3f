namespace Client;

/// <summary>The list of guilds.</summary>
public class UIGuildList : UIScriptBase
{
    public void SetType(bool bType) => Unfinished.Request();
}
