namespace Shared;

/// <summary>The modes of the rune dungeon.</summary>
public enum RuneType
{
    Hundred = 0,
    FierceBattle = 1,
    Kyushu = 2,
}
