namespace Shared;

/// <summary>The kinds of effect that a skill has.</summary>
[Flags]
public enum ESkillTypeBit
{
    STB_None = 0,
    STB_Strenthen = 1,
    STB_Weaken = 2,
    STB_Cure = 4,
    STB_Damage = 8,
}
