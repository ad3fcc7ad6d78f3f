namespace Client;

/// <summary>FNV-1a hashes over a text's UTF-16 code units.</summary>
public static class Extensions
{
    public const uint OffsetBasis32 = 2166136261;
    public const uint FNVPrime32 = 16777619;
    public const ulong OffsetBasis64 = 14695981039346656037;
    public const ulong FNVPrime64 = 1099511628211;

    public static uint ToFNV1a32(this string text)
    {
        uint hash = OffsetBasis32;
        foreach (char unit in text)
        {
            hash = unchecked((hash ^ unit) * FNVPrime32);
        }

        return hash;
    }

    public static int ToFNV1a32S(this string text) => unchecked((int)text.ToFNV1a32());

    public static ulong ToFNV1a64(this string text)
    {
        ulong hash = OffsetBasis64;
        foreach (char unit in text)
        {
            hash = unchecked((hash ^ unit) * FNVPrime64);
        }

        return hash;
    }
}
