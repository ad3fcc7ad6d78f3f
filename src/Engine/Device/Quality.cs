namespace Engine;

/// <summary>How much the device is asked to draw. The game's own rules set it.</summary>
public static class Quality
{
    private static readonly HashSet<string> _keywords = [];

    /// <summary>0 is the plainest.</summary>
    public static int Level { get; set; } = 2;

    /// <summary>The processor draws, for want of a graphics chip.</summary>
    public static bool InSoftware { get; set; }

    /// <summary>Words that switch variants of shaders on.</summary>
    public static IReadOnlyCollection<string> Keywords => _keywords;

    public static void SetKeyword(string word, bool on)
    {
        if (on)
        {
            _keywords.Add(word);
        }
        else
        {
            _keywords.Remove(word);
        }
    }
}
