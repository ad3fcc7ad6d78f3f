namespace Client;

/// <summary>The draws at the border.</summary>
public class UICardShopBorder : UIScriptBase
{
    public void ShowStageByShopType(ECardShopType eType) => Unfinished.Request();
}
