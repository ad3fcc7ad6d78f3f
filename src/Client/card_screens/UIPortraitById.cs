namespace Client;

/// <summary>The head of any card.</summary>
public class UIPortraitById : UIPortrait
{
    public void SetId(int nCsvId, int nSkillId, stValueGroup? kTalent, int nSkinId) => Unfinished.Request();
    public void SetCard(Card? kCard) => Unfinished.Request();
    public void SetDefaultCard(int nQuality) => Unfinished.Request();
    public void SetEmptyCard() => Unfinished.Request();

    public UIPortrait? m_kUIPortrait;

    public void SetOutlineEffect(bool bFlag) => Unfinished.Request();
    public void SetDead(bool bDead) => Unfinished.Request();
    public void SetFakeCard(int nQuality, string strPicture, int nFateSkill) => Unfinished.Request();
}
