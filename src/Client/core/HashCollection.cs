namespace TVG;

public static class HashCollection
{
    /// <summary>The BKDR hash of the text's UTF-16 code units, never negative.</summary>
    public static int BkdrHash(string str)
    {
        var hash = 0;
        foreach (var unit in str)
        {
            hash = unchecked((hash * 131) + unit);
        }

        return hash & int.MaxValue;
    }
}
