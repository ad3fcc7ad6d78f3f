using System.Numerics;

namespace Engine;

/// <summary>
/// Mouse and fingers in this frame. The finger that has been down longest leads;
/// positions are pixels from the lower left.
/// </summary>
public static class Pointer
{
    private static readonly List<TouchInfo> _touches = [];
    private static int _leader = -1;

    public static Vector2 Position { get; private set; }

    /// <summary>Since the last frame.</summary>
    public static Vector2 Delta { get; private set; }

    /// <summary>The leading touch began in this frame.</summary>
    public static bool Pressed => Leads(TouchPhase.Began);

    public static bool Held => _leader >= 0 && !Released;

    /// <summary>The leading touch ended in this frame.</summary>
    public static bool Released => Leads(TouchPhase.Ended) || Leads(TouchPhase.Cancelled);

    public static IReadOnlyList<TouchInfo> Touches => _touches;

    /// <summary>Notches in this frame, upwards positive.</summary>
    public static float Wheel { get; private set; }

    internal static void BeginFrame()
    {
        Wheel = 0;
        Delta = Position;
        if (Released)
        {
            _leader = -1;
        }
        for (var i = _touches.Count - 1; i >= 0; i--)
        {
            if (_touches[i].Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            {
                _touches.RemoveAt(i);
            }
            else
            {
                _touches[i] = _touches[i] with { Phase = TouchPhase.Still };
            }
        }
        if (_leader < 0 && _touches.Count > 0)
        {
            _leader = _touches[0].Id;
            Position = Delta = _touches[0].Position;
        }
    }

    internal static void EndIntake() => Delta = Position - Delta;

    internal static bool Press(int id, Vector2 at)
    {
        if (Find(id) >= 0)
        {
            return _touches[Find(id)].Phase is not (TouchPhase.Ended or TouchPhase.Cancelled);
        }
        _touches.Add(new TouchInfo(id, at, TouchPhase.Began));
        if (_leader < 0)
        {
            _leader = id;
            Position = at;
        }
        return true;
    }

    /// <summary>
    /// A touch keeps the place where it began or ended for that frame,
    /// or a quick hand would miss what it tapped.
    /// </summary>
    internal static bool Move(int id, Vector2 to)
    {
        var i = Find(id);
        if (i >= 0 && _touches[i].Phase is not (TouchPhase.Still or TouchPhase.Moved))
        {
            return false;
        }
        if (i >= 0 && _touches[i].Position != to)
        {
            _touches[i] = new TouchInfo(id, to, TouchPhase.Moved);
        }
        if (_leader == id || (_leader < 0 && id == 0))
        {
            Position = to;
        }
        return true;
    }

    internal static bool Release(int id, Vector2? at, TouchPhase phase)
    {
        var i = Find(id);
        if (i < 0)
        {
            return true;
        }
        if (_touches[i].Phase == TouchPhase.Began)
        {
            return false;
        }
        _touches[i] = new TouchInfo(id, at ?? _touches[i].Position, phase);
        if (_leader == id)
        {
            Position = _touches[i].Position;
        }
        return true;
    }

    internal static void Turn(float notches) => Wheel += notches;

    internal static void Reset()
    {
        _touches.Clear();
        _leader = -1;
        Position = Delta = default;
        Wheel = 0;
    }

    private static bool Leads(TouchPhase phase) => _leader >= 0 && Find(_leader) is >= 0 and var i && _touches[i].Phase == phase;

    private static int Find(int id)
    {
        for (var i = 0; i < _touches.Count; i++)
        {
            if (_touches[i].Id == id)
            {
                return i;
            }
        }
        return -1;
    }
}
