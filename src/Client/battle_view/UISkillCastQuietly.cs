using Engine;

namespace Client;

/// <summary>Lists skills that were cast beside the fight.</summary>
public class UISkillCastQuietly : Component
{
    public void Show(int warriorId, int skillId) => Unfinished.Request();
    public void ShowTeamSkillCast(int warriorId, int skillId) => Unfinished.Request();
}
