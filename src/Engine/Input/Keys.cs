namespace Engine;

/// <summary>The keyboard in this frame. Edge flags hold for one frame.</summary>
public static class Keys
{
    private static readonly State[] _states = new State[Enum.GetValues<Key>().Length];

    [Flags]
    private enum State : byte { None = 0, Held = 1, Pressed = 2, Released = 4 }

    /// <summary>Text entered in this frame, through an input method too.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>What an input method shows of a text to come, if that has changed in this frame.</summary>
    public static string? Composed { get; private set; }

    public static bool Pressed(Key k) => (_states[(int)k] & State.Pressed) != 0;

    public static bool Held(Key k) => (_states[(int)k] & State.Held) != 0;

    public static bool Released(Key k) => (_states[(int)k] & State.Released) != 0;

    internal static void BeginFrame()
    {
        (Typed, Composed) = ("", null);
        foreach (ref var state in _states.AsSpan())
        {
            state &= State.Held;
        }
    }

    /// <summary>A repeated report of a held key counts as a press for text fields, not as a new holding.</summary>
    internal static bool Press(Key k)
    {
        if (Released(k))
        {
            return false;
        }
        _states[(int)k] |= State.Pressed | State.Held;
        return true;
    }

    internal static bool Release(Key k)
    {
        if (Pressed(k))
        {
            return false;
        }
        _states[(int)k] = Held(k) ? State.Released : State.None;
        return true;
    }

    internal static void Type(string text) => Typed += text;

    internal static void Compose(string text) => Composed = text;

    internal static void Reset()
    {
        Array.Clear(_states);
        (Typed, Composed) = ("", null);
    }
}
