namespace Client;

/// <summary>What equipment can keep a warrior from.</summary>
public enum ESpecialAbility
{
    ESAB_None = 0,
    ESAB_CantCastSkill = 1,
    ESAB_CantMove = 2,
    ESAB_CantBeAttack = 3,
    ESAB_CantBeSkill = 4,
}
