using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Keeps the names over a crowd readable: far ones are smaller, one that would lie under another gives way, and under a button of
/// the screen it is pale.
/// </summary>
public sealed class FloatingName(Transform name)
{
    /// <summary>Who gives way to whom: the later to the earlier, and among equals the farther, then the younger name.</summary>
    public enum Rank
    {
        Own,
        Place,
        Other,
    }

    private const float ChangesInASecond = 7;
    private const float UnderAButton = 0.3f;

    /// <summary>Names that merely touch read as one.</summary>
    private static readonly Vector2 _air = new(14, 5);

    private static int _frame;
    private static int _count;

    // This frame's and the last one's. Only those of one frame can be compared: people walk.
    private readonly (Rank Rank, float Depth, int Number)[] _orders = new (Rank, float, int)[2];
    private readonly int _number = ++_count;
    private int _placed = -1;

    private static List<FloatingName> _seen = [];
    private static List<FloatingName> _coming = [];

    private static readonly ScreenRoom _room = new();

    private Vector2 _middle;
    private Vector2 _size;
    private float _shown;
    private float _opacity = 1;

    /// <summary>Names are placed one after the other, so each looks at those of the frame before.</summary>
    /// <param name="space">Where all names stand.</param>
    public static void NextFrame(Transform space)
    {
        _room.Measure(space);
        (_seen, _coming) = (_coming, _seen);
        _coming.Clear();
        _frame++;
    }

    /// <summary>Puts a name of this size on a point of the screen. False while it has given way.</summary>
    public bool Follow(Vector3 onScreen, float screenScale, Vector2 size, Rank rank)
    {
        Vector3 place = UIPlayerNameBarItem.PlaceOf(onScreen, screenScale, name.LocalPosition.Z);
        float scale = Math.Clamp(1.12f - onScreen.Z / 80, 0.86f, 1);
        (_size, _orders[_frame & 1]) = (size * scale, (rank, onScreen.Z, _number));
        if (_placed != _frame - 1)
        {
            _orders[~_frame & 1] = _orders[_frame & 1];
        }

        _placed = _frame;
        _middle = new Vector2(place.X, place.Y + _size.Y / 2);
        float wanted = IsUnderAnother() ? 0 : 1;
        if (wanted > 0)
        {
            _coming.Add(this);
        }

        float step = ChangesInASecond * FrameTime.Delta;
        _shown += Math.Clamp(wanted - _shown, -step, step);
        name.LocalPosition = place;
        name.LocalScale = new Vector3(scale * _shown, scale * _shown, 1);
        Fade(_room.IsFree(ScreenRoom.Around(_middle, _size)) ? 1 : UnderAButton, step);
        return _shown > 0;
    }

    private void Fade(float wanted, float step)
    {
        if (_opacity != wanted)
        {
            _opacity += Math.Clamp(wanted - _opacity, -step, step);
            TweenFade.FadeNearest(name, _opacity);
        }
    }

    private bool IsUnderAnother()
    {
        int last = ~_frame & 1;
        foreach (FloatingName other in _seen)
        {
            Vector2 gap = Vector2.Abs(other._middle - _middle) - (other._size + _size) / 2 - _air;
            if (gap is { X: < 0, Y: < 0 } && other._orders[last].CompareTo(_orders[last]) < 0)
            {
                return true;
            }
        }

        return false;
    }
}
