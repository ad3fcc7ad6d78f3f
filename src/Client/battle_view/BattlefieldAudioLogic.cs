using Engine;

namespace Client;

/// <summary>The voices and sounds of a battle.</summary>
public class BattlefieldAudioLogic : Component
{
    public void Play() => Unfinished.Request();
    public void PlaySkill(int nWarriorGid, SkillType type) => Unfinished.Request();
}
