namespace Battle;

/// <summary>What happened in a round, as the battlefield knows it.</summary>
public static class ActionType
{
    public const int Move = 1;
    public const int Attack = 2;
    public const int SkillCast = 3;
    public const int Dead = 5;
    public const int Cure = 6;
    public const int Win = 7;
    public const int PassiveSkill = 10;
    public const int Idle = 11;
    public const int Equipment = 13;
    public const int EquipmentTrigger = 14;
    public const int EquipmentEffect = 15;
    public const int SoulGain = 16;
    public const int Shield = 17;
    public const int Summon = 18;
    public const int EffectOnly = 19;
    public const int Charge = 20;
    public const int RageSkill = 21;
    public const int Rage = 22;
    public const int Repel = 23;
    public const int RageDamage = 24;
    public const int Jiangli = 25;
    public const int RageCritical = 26;
}
