namespace Battle;

/// <summary>Special effects of a skill part.</summary>
internal static class Special
{
    public const int Stun = 1;
    public const int Silence = 2;
    public const int Untouchable = 3;
    public const int SkillProof = 4;
    public const int Shield = 5;
    public const int Cleanse = 6;
    public const int Strip = 7;
    public const int Push = 8;
    public const int Taunt = 9;
    public const int ChargeUp = 10;
    public const int Seal = 11;
}
