namespace Battle;

/// <summary>One stream of chance per battle.</summary>
internal struct BattleRandom(uint seed)
{
    private ulong _state = unchecked((seed * 0x9E3779B97F4A7C15UL) + 17);

    public static ulong Mix(ulong value)
    {
        value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9UL;
        value = (value ^ (value >> 27)) * 0x94D049BB133111EBUL;
        return value ^ (value >> 31);
    }

    public int Below(int limit)
    {
        _state += 0x9E3779B97F4A7C15UL;
        return (int)(((Mix(_state) >> 32) * (ulong)limit) >> 32);
    }

    /// <summary>Draws only when the outcome is open.</summary>
    public bool Chance(long rate) => rate >= Fixed.One || (rate > 0 && Below((int)Fixed.One) < rate);
}
