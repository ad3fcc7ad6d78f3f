using Engine;

namespace Client;

/// <summary>Shows the casting of a skill over the whole screen.</summary>
public class UISkillCast : Component
{
    public void Show(int iCSVID, string strCardTexture, int nSkillID, int nCasterGID, string strCasterName, float fTime, int skinID, int nOwnSkill, SkillType type, bool bShow) => Unfinished.Request();
    public void ShowSkillDesc(bool bShow, int skill_id, SkillType type) => Unfinished.Request();
    public string getSkillDisplayTexture(int nSkillID, int nSkillIndex, int nCasterGID, SkillType type) => "";
    public void playAnim(int nCasterGID) => Unfinished.Request();
}
