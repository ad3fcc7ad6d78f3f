namespace Battle;

/// <summary>What a troop does in a round of a siege, as the siege view knows it.</summary>
public static class SiegeState
{
    public const int Idle = 0;
    public const int Move = 1;
    public const int Attack = 2;
    public const int Fury = 3;
    public const int ClimbUp = 4;
    public const int ClimbDown = 5;
    public const int Dead = 6;
    public const int Born = 7;
}

/// <summary>One troop's news of a round.</summary>
public readonly record struct SiegeEvent(
    int State, int Side, int Index, int P1 = 0, int P2 = 0, int P3 = 0, int P4 = 0, int P5 = 0, int P6 = 0, int P7 = 0);

/// <summary>Kinds of troops in a siege.</summary>
internal static class SiegeType
{
    public const int Spear = 0;
    public const int Archer = 1;
    public const int Cavalry = 2;
    public const int Ladder = 3;
    public const int Catapult = 4;
    public const int Ram = 5;
    public const int Wall = 6;

    public static bool IsEngine(int type) => type is >= Ladder and <= Ram;
}

/// <summary>A player's troop or a siege engine. Places are hundredths of a unit.</summary>
internal sealed class SiegeTroop(int side, int index, int player, int type, int born, int strength, int x, int z)
{
    public readonly int Side = side;
    public readonly int Index = index;
    public int Player = player;
    public int Type = type;
    public int Born = born;
    public int Strength = strength;
    public int X = x;
    public int Z = z;
    public bool OnWall;
    public int Climbing;
    public int Phase;
    public int Form = 100;
    public int DeadSince;
    public SiegeTroop? Engine;
    public SiegeTroop? Crew;
    public int Killed;
    public int Torn;

    public bool IsAlive => Crew?.IsAlive ?? Strength > 0;
    public int Mean => (int)(((long)Born + Strength) / 2);
}
