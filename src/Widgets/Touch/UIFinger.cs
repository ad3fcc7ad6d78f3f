using System.Collections;
using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Taps a widget as a player's finger would: by the place where it stands on the screen, so whatever lies over it gets the
/// touch. Widgets are named by the field that their layout fills: "m_kBtnBuy", "UIShop.m_kBtnBuy", "m_kTabs[1]", or
/// "UIMailItem[2].m_kBtnGet" for the third mail of a list. Any other name is that of an object.
/// </summary>
public static class UIFinger
{
    /// <summary>Taps that a key stands for: of several quick ones each hits another place, and still they are one row.</summary>
    public const int OfKeys = 100;

    /// <summary>Places to try when the middle of a tap area is cut off or covered.</summary>
    private static readonly Vector2[] _places =
    [
        default, new(0, 0.4f), new(0, -0.4f), new(-0.4f, 0), new(0.4f, 0),
        new(-0.4f, 0.4f), new(0.4f, 0.4f), new(-0.4f, -0.4f), new(0.4f, -0.4f),
    ];

    /// <summary>Presses and lets go in the next two frames. Answers null, or why it can't.</summary>
    public static string? Tap(string name) => WhyNot(name) ?? Tap(Find(name)!);

    public static string? Tap(SceneObject go, int finger = 0)
    {
        var why = Place(go, out var at);
        if (why is null)
        {
            GameLoop.Input.Press(at, finger);
            GameLoop.Input.Release(at, finger);
        }

        return why;
    }

    /// <summary>Whether a tap would reach the widget now.</summary>
    public static bool CanTap(string name) => WhyNot(name) is null;

    /// <summary>What would keep a tap from the widget now, or null.</summary>
    public static string? WhyNot(string name) => Find(name) is { } go ? WhyNot(go) : $"nothing on the screen is called {name}";

    public static string? WhyNot(SceneObject go) => Place(go, out _);

    /// <summary>The object that a name means; of several, the one in front.</summary>
    public static SceneObject? Find(string name)
    {
        var dot = name.LastIndexOf('.');
        var (field, place) = Split(name[(dot + 1)..]);
        var (owner, row) = dot < 0 ? (null, null) : Split(name[..dot]);
        var holders = Scenes.All<Component>()
            .Where(part => owner is null || part.GetType().Name == owner)
            .Select(part => (Part: part, Field: ComponentType.Of(part.GetType()).Field(field)))
            .Where(holder => holder.Field is not null)
            .ToList();
        if (row is { } wanted)
        {
            holders = wanted < holders.Count ? [holders[wanted]] : [];
        }

        return holders.Select(holder => ObjectOf(holder.Field!.Get(holder.Part), place))
            .Where(go => go is { ActiveInScene: true })
            .OrderByDescending(go => UIDrawPanel.Find(go!.Transform, false)?.mRealDepth ?? -1).FirstOrDefault()
            ?? Scenes.Find(name);
    }

    /// <summary>Where to touch the object, in pixels of the screen.</summary>
    private static string? Place(SceneObject go, out Vector2 at)
    {
        at = default;
        if (UITouchCamera.main.OrNull() is not { Enabled: true, Owner.ActiveInScene: true } touches)
        {
            return "touches are switched off";
        }

        if (!go.ActiveInScene)
        {
            return $"{go.Name} is hidden";
        }

        // A picture or text inside a button stands for the button.
        if ((go.GetBelow<BoxCollider>() ?? AreaAround(go)) is not { Enabled: true } area)
        {
            return $"{go.Name} takes no taps";
        }

        SceneObject? front = null;
        foreach (var place in _places)
        {
            var point = area.Transform.PointToWorld(area.Centre + new Vector3(place, 0) * area.Size);
            var screen = touches.camera.WorldToScreen(point);

            // A backdrop is far larger than the screen, and is free only at the screen's edge.
            var wanted = new Vector2(screen.X, screen.Y);
            at = Vector2.Clamp(wanted, Vector2.Zero, new Vector2(View.Width - 1, View.Height - 1));
            var touched = touches.Front(at, out _);
            if (ReferenceEquals(touched, area.Owner))
            {
                return null;
            }

            front = at == wanted ? touched : front;
        }

        return front is null ? $"{go.Name} lies outside the screen" : $"{go.Name} lies under {front.Name}";
    }

    /// <summary>An icon in a row has its own area switched off, so that the row gets the tap.</summary>
    private static BoxCollider? AreaAround(SceneObject? go) =>
        go?.GetAbove<BoxCollider>() is not { } area ? null : area.Enabled ? area : AreaAround(area.Transform.Parent?.Owner);

    private static SceneObject? ObjectOf(object? value, int? place) => value switch
    {
        SceneObject go => go.OrNull(),
        Component part => part.OrNull()?.Owner,
        Transform t => t.OrNull()?.Owner,
        IList list when (place ?? 0) < list.Count => ObjectOf(list[place ?? 0], null),
        _ => null,
    };

    private static (string Name, int? Place) Split(string name)
    {
        var bracket = name.IndexOf('[', StringComparison.Ordinal);
        return bracket > 0 && int.TryParse(name.AsSpan(bracket + 1).TrimEnd(']'), out var place)
            ? (name[..bracket], place)
            : (name, null);
    }
}
