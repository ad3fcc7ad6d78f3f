using Shared;

namespace velmorprotocol;

/// <summary>A battle request.</summary>
[Message(16)]
public sealed class CSBattle
{
    [Always(1)] public int prototype;
    [Always(2)] public int battleType;
    [Always(3)] public int battleValue; // the level id of the battle
    [Field(4)] public bool autoDecomposeMWeapon; // the player's setting to decompose won items automatically
}
