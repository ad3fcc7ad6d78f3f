namespace Client;

/// <summary>The head of one of the player's cards.</summary>
public class UIPortraitByGuid : UIPortrait
{
    public void SetGuid(int nGuid) => Unfinished.Request();
    public void SetCard(int nCsvId, int nSkillId, int nSkinId) => Unfinished.Request();

    public void SetFxManager(bool bFlag) => Unfinished.Request();
    public void SetGray(bool bGray) => Unfinished.Request();
}
