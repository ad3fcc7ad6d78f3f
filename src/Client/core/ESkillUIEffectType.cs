namespace Client;

/// <summary>How a damage number looks.</summary>
public enum ESkillUIEffectType
{
    SUI_NoramlAttack = 0,
    SUI_SpecialAttack = 1,
    SUI_Skill = 2,
    SUI_LossOfLife = 3,
    SUI_Other = 4,
    SUI_RageSkill = 5,
    SUI_Count = 6,
}
