using System.Numerics;

namespace Engine;

/// <summary>
/// Plain buttons and texts on top of everything, for developers.
/// Works inside <see cref="Component.OnDrawOverlay"/>; places are pixels from the top left.
/// </summary>
public static class Overlay
{
    private static readonly List<OverlayItem> _items = [];
    private static bool _drawing;

    /// <summary>Applied to the places of what follows.</summary>
    public static Matrix4x4 Matrix { get; set; } = Matrix4x4.Identity;

    /// <summary>What was asked for in the last frame. The desktop draws it.</summary>
    public static IReadOnlyList<OverlayItem> Items => _items;

    /// <summary>Answers whether it was clicked in this frame.</summary>
    public static bool Button(Rect place, string text)
    {
        var shown = Add(place, text, OverlayKind.Button);
        return _drawing && Pointer.Released && shown.Contains(FromTop(Pointer.Position));
    }

    public static void Label(Rect place, string text) => Add(place, text, OverlayKind.Label);

    /// <summary>Answers the text as it is after this frame's typing, when the pointer is over it.</summary>
    public static string TextArea(Rect place, string text)
    {
        var shown = Add(place, text, OverlayKind.TextArea);
        if (!_drawing || !shown.Contains(FromTop(Pointer.Position)))
        {
            return text;
        }
        text += Keys.Typed;
        return Keys.Pressed(Key.Backspace) && text.Length > 0 ? text[..^1] : Keys.Pressed(Key.Enter) ? text + "\n" : text;
    }

    internal static void Begin()
    {
        _items.Clear();
        _drawing = true;
        Matrix = Matrix4x4.Identity;
    }

    internal static void End() => _drawing = false;

    private static Vector2 FromTop(Vector2 p) => new(p.X, View.Height - p.Y);

    private static Rect Add(Rect place, string text, OverlayKind kind)
    {
        var low = Vector2.Transform(new Vector2(place.X, place.Y), Matrix);
        var high = Vector2.Transform(new Vector2(place.Right, place.Top), Matrix);
        var shown = new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
        if (_drawing)
        {
            _items.Add(new OverlayItem(shown, text, kind));
        }
        return shown;
    }
}

public enum OverlayKind { Label, Button, TextArea }

public readonly record struct OverlayItem(Rect Place, string Text, OverlayKind Kind);
