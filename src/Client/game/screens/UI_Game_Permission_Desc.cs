namespace Client;

/// <summary>Tells which permissions the game needs and why.</summary>
public class UI_Game_Permission_Desc : UIScriptBase
{
    public void SetCheckChannel() => Unfinished.Request();
}
