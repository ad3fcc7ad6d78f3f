namespace Battle;

/// <summary>A running hash of numbers.</summary>
internal struct Fingerprint()
{
    public ulong Value { get; private set; } = 14695981039346656037UL;

    public void Add(params ReadOnlySpan<long> numbers)
    {
        foreach (var number in numbers)
        {
            for (var at = 0; at < 64; at += 8)
            {
                Value = (Value ^ (byte)(number >> at)) * 1099511628211UL;
            }
        }
    }
}
