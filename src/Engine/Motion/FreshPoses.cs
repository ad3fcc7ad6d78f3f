namespace Engine;

/// <summary>A player whose pose may not show yet.</summary>
internal interface IPoser
{
    void ShowFresh();
}

/// <summary>
/// What began to play after this frame's clips had moved:
/// its first pose still has to show before anything is drawn.
/// </summary>
internal static class FreshPoses
{
    private static readonly List<IPoser> _waiting = [];

    public static void Add(IPoser poser) => _waiting.Add(poser);

    public static void Show()
    {
        for (var i = 0; i < _waiting.Count; i++)
        {
            _waiting[i].ShowFresh();
        }
        _waiting.Clear();
    }

    public static void Clear() => _waiting.Clear();
}
