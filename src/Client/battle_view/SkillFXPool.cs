using Engine;

namespace Client;

/// <summary>Effects of skills on their targets.</summary>
public class SkillFXPool : Component
{
    public void AddSkillTarget(int nSkillId, int nSkillIndex, int kWarriorIds, int nWarriorFire, SkillType type) => Unfinished.Request();
    public void prepareFXPool(int nSkillIndex) => Unfinished.Request();
    public void ShowFx() => Unfinished.Request();
}
