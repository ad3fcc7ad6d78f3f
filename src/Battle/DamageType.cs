namespace Battle;

/// <summary>Kinds of damage, numbered as the battlefield shows them.</summary>
public static class DamageType
{
    public const int Melee = 3;
    public const int Charge = 4;
    public const int CounterCharge = 5;
    public const int Thrust = 6;
    public const int Shot = 7;
    public const int PiercingShot = 8;
    public const int Cleave = 9;
    public const int ArrowStorm = 10;
    public const int Onslaught = 11;
    public const int ForceSkill = 51;
    public const int Skill = 151;
    public const int Fire = 152;
    public const int Lightning = 153;
    public const int Ice = 154;
    public const int Poison = 155;
    public const int FirstRage = 160;
    public const int LastRage = 199;
    public const int Real = 203;
    public const int Shared = 204;
    public const int Reflected = 300;

    public static bool IsNormal(int type) => type is Melee or Shot;

    public static bool IsSpecial(int type) => type is >= Charge and <= Thrust or >= PiercingShot and <= Onslaught;

    public static bool IsShot(int type) => type is Shot or PiercingShot or ArrowStorm;

    public static bool IsPhysical(int type) => type <= ForceSkill;

    /// <summary>A skill's damage type; a number in its row that is none counts as <see cref="Skill"/>.</summary>
    public static int OfSkill(int type) => type is ForceSkill or (>= Skill and <= Poison) ? type : Skill;
}
