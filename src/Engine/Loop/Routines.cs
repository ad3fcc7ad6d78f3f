namespace Engine;

/// <summary>All live routines, in the order of starting.</summary>
internal static class Routines
{
    private static readonly List<Routine> _all = [];

    public static void Add(Routine r) => _all.Add(r);

    public static void Resume(bool atFrameEnd)
    {
        var count = _all.Count;
        var ended = false;
        for (var i = 0; i < count && i < _all.Count; i++)
        {
            _all[i].Resume(atFrameEnd);
            ended |= _all[i].Ended;
        }
        if (ended)
        {
            _all.RemoveAll(static r => r.Ended);
        }
    }

    /// <summary>Whether one goes on after the cameras have drawn: it may want to read the screen.</summary>
    public static bool WaitForPicture => _all.Exists(static r => r.WaitsForPicture);

    public static void Clear() => _all.Clear();
}
