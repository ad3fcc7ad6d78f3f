using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>One finger from its pressing to its release. Positions are pixels of the screen from the lower left.</summary>
public sealed class UITouch
{
    internal UITouch(int id, Camera by) => (Id, camera) = (id, by);

    public int Id { get; }

    public Vector2 position { get; internal set; }

    /// <summary>Since the last frame.</summary>
    public Vector2 delta { get; internal set; }

    /// <summary>Since the pressing.</summary>
    public Vector2 Travelled { get; internal set; }

    /// <summary>The camera through which the touch goes.</summary>
    public Camera camera { get; }

    /// <summary>The object that was pressed and gets all events up to the release.</summary>
    public SceneObject? pressed { get; internal set; }

    /// <summary>The object now under the finger.</summary>
    public SceneObject? current { get; internal set; }

    /// <summary>Where the touch meets the object under it, in the world.</summary>
    public Vector3 HitPoint { get; internal set; }

    /// <summary>The release will count as a click. A handler may clear it.</summary>
    public bool MayClick { get; set; }

    public bool DragStarted { get; internal set; }

    public bool IsDown { get; internal set; } = true;

    internal float PressedAt { get; set; }

    /// <summary>The list that follows this touch once it drags.</summary>
    internal UIScrollArea? Scrolled { get; set; }

    /// <summary>Where the touch meets a plane; false when it runs along it.</summary>
    public bool MeetsPlane(Vector3 point, Vector3 normal, out Vector3 hit)
    {
        var ray = camera.ScreenRay(new Vector3(position, 0));
        var meets = ray.MeetsPlane(point, normal, out var distance) && distance > 0;
        hit = meets ? ray.At(distance) : default;
        return meets;
    }
}
