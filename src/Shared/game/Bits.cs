namespace Shared;

/// <summary>Flags in a byte array, as messages carry them: flag i is bit i mod 8, from the lowest, of byte i / 8.</summary>
public static class Bits
{
    public static bool Has(byte[]? flags, int index) =>
        index >= 0 && index / 8 < flags?.Length && (flags[index / 8] & (1 << (index % 8))) != 0;

    /// <summary>Sets a flag, in a longer array where the given one is too short.</summary>
    public static byte[] With(byte[]? flags, int index)
    {
        flags ??= [];
        if (index / 8 >= flags.Length)
        {
            Array.Resize(ref flags, (index / 8) + 1);
        }

        flags[index / 8] |= (byte)(1 << (index % 8));
        return flags;
    }
}
