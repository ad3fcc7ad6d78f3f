namespace Engine;

/// <summary>Objects that end with the frame, or later.</summary>
internal static class Doomed
{
    private static readonly List<(EngineObject Object, double Due)> _waiting = [];

    public static void Add(EngineObject o, float after) => _waiting.Add((o, FrameTime.Exact + after));

    public static void End()
    {
        var kept = 0;
        for (var i = 0; i < _waiting.Count; i++)
        {
            if (_waiting[i].Due <= FrameTime.Exact)
            {
                Scenes.DestroyNow(_waiting[i].Object);
            }
            else
            {
                _waiting[kept++] = _waiting[i];
            }
        }
        _waiting.RemoveRange(kept, _waiting.Count - kept);
    }

    public static void Clear() => _waiting.Clear();
}
