using System.Numerics;

namespace Engine;

public enum EmitterShape { Point, Ball, Disc, Box, Cone }

/// <summary>
/// Throws particles: small pictures that face the camera. The settings are ranges and curves over each particle's life, so that
/// fire, dust, sparks and rain differ only in numbers. Sizes and speeds grow with the object's scale.
/// </summary>
public sealed partial class Emitter : Drawable, IMover
{
    /// <summary>Particles a second.</summary>
    [Layout(Optional = true)] public float Rate { get; set; } = 20;

    /// <summary>Further particles for each metre that it moves: the dust of a march.</summary>
    [Layout(Optional = true)] public float PerMetre { get; set; }

    /// <summary>Thrown at once at each start.</summary>
    [Layout(Optional = true)] public int Burst { get; set; }

    /// <summary>Seconds from playing to the first particle.</summary>
    [Layout(Optional = true)] public float Delay { get; set; }

    /// <summary>Starts as if it had been throwing for a while: weather, and fires that have been burning for long.</summary>
    [Layout(Optional = true)] public bool Warm { get; set; }

    /// <summary>Seconds of throwing; 0 goes on for ever.</summary>
    [Layout(Optional = true)] public float Duration { get; set; }

    /// <summary>Starts again after <see cref="Duration"/>.</summary>
    [Layout(Optional = true)] public bool Loop { get; set; } = true;

    /// <summary>How often a looping one starts; 0 for ever.</summary>
    [Layout(Optional = true)] public int Rounds { get; set; }

    [Layout(Optional = true)] public int Limit { get; set; } = 500;

    /// <summary>Plays whenever it is switched on.</summary>
    [Layout(Optional = true)] public bool AutoPlay { get; set; } = true;

    [Layout(Optional = true)] public EmitterShape Shape { get; set; } = EmitterShape.Cone;

    /// <summary>Half sizes of the box, or the radius in x.</summary>
    [Layout(Optional = true)] public Vector3 ShapeSize { get; set; } = new(0.2f);

    /// <summary>Opening of the cone, in degrees off its middle, which is the object's up.</summary>
    [Layout(Optional = true)] public float Spread { get; set; } = 15;

    /// <summary>Least and most, in seconds.</summary>
    [Layout(Optional = true)] public Vector2 Life { get; set; } = new(1, 1.5f);

    [Layout(Optional = true)] public Vector2 Speed { get; set; } = new(1, 2);

    [Layout(Optional = true)] public Vector2 Size { get; set; } = new(0.2f, 0.4f);

    /// <summary>Degrees a second.</summary>
    [Layout(Optional = true)] public Vector2 Spin { get; set; }

    /// <summary>Speed that all start with, besides their own.</summary>
    [Layout(Optional = true)] public Vector3 Drift { get; set; }

    /// <summary>Speed-up by wind and weight.</summary>
    [Layout(Optional = true)] public Vector3 Pull { get; set; }

    /// <summary>Part of the speed that is lost each second.</summary>
    [Layout(Optional = true)] public float Drag { get; set; }

    /// <summary>Random side movement.</summary>
    [Layout(Optional = true)] public float Turbulence { get; set; }

    /// <summary>Factor on the size over the life, 0 to 1.</summary>
    [Layout(Optional = true)] public ValueCurve? SizeOverLife { get; set; }

    /// <summary>Evenly spread over the life.</summary>
    [Layout(Optional = true)] public Color[] Colours { get; set; } = [Color.White, Color.White with { A = 0 }];

    /// <summary>Draws particles longer along their way, by this part of their speed: rain and sparks.</summary>
    [Layout(Optional = true)] public float Stretch { get; set; }

    /// <summary>Particles lie flat instead of facing the camera: rings on the ground.</summary>
    [Layout(Optional = true)] public bool Lying { get; set; }

    /// <summary>Columns and rows of the texture, played over the life.</summary>
    [Layout(Optional = true)] public Vector2 Frames { get; set; } = Vector2.One;

    /// <summary>Particles move along with the object.</summary>
    [Layout(Optional = true)] public bool Local { get; set; }

    public bool Emitting { get; set; }

    /// <summary>Living particles.</summary>
    public int Count { get; private set; }

    public bool IsAlive => Emitting || Count > 0;

    public override Bounds WorldBounds => Count == 0 ? new Bounds(Transform.Position, default)
        : Local ? _bounds.Moved(Transform.ToWorld)
        : _bounds;

    /// <summary>The first particles come when things next move, so that an effect can be placed after it was made.</summary>
    public void Play()
    {
        Emitting = true;
        (_age, _owed, _begun, _round) = (-Delay, 0, false, 1);
    }

    /// <summary>Living particles finish.</summary>
    public void Stop() => Emitting = false;

    public void Clear() => Count = 0;

    private protected override void EngineSwitchedOn()
    {
        base.EngineSwitchedOn();
        Clear();
        Emitting = false;
        if (AutoPlay)
        {
            Play();
        }
    }
}
