using System.Numerics;

namespace Engine;

/// <summary>A shape that rays hit and that reports visitors when it is a trigger.</summary>
public abstract class Collider : Component
{
    internal static readonly LiveList<Collider> Live = new(Hooks.Collide);

    /// <summary>Reports what enters it, and stops nothing.</summary>
    [Layout(Optional = true)]
    public bool IsTrigger { get; set; }

    /// <summary>The body on this object or the nearest above it.</summary>
    public Body? Body => Owner.GetAbove<Body>();

    public abstract Bounds WorldBounds { get; }

    /// <summary>Distance along the ray to where it enters; a ray that starts inside doesn't hit.</summary>
    internal abstract bool Meets(in Ray ray, float length, out float distance);

    /// <summary>The point of the shape that lies furthest that way.</summary>
    internal abstract Vector3 Furthest(Vector3 way);

    private protected override void EngineSwitchedOn() => Live.Join(this);
}

/// <summary>Marks an object that moves about, so that triggers notice it. Nothing is pushed or falls.</summary>
public sealed class Body : Component
{
    internal static readonly LiveList<Body> Live = new(Hooks.Body);

    [Layout(Optional = true)]
    public bool Kinematic { get; set; } = true;

    [Layout(Optional = true)]
    public bool Gravity { get; set; }

    private protected override void EngineSwitchedOn() => Live.Join(this);
}
