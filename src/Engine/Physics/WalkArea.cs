using System.Numerics;

namespace Engine;

/// <summary>The ground on which a scene's agents walk, seen from above as (x, z).</summary>
public sealed class WalkArea : Component
{
    private WalkMap? _map;

    [Layout]
    public Vector2[] Outline { get; set; } = [];

    /// <summary>Buildings and other things to walk around.</summary>
    [Layout(Optional = true)]
    public Vector2[][] Blocks { get; set; } = [];

    /// <summary>How far agents keep off the walls.</summary>
    [Layout(Optional = true)]
    public float Margin { get; set; } = 0.5f;

    /// <summary>Bridges along z: the middle as (x, z), half the width and half the length.</summary>
    [Layout(Optional = true)]
    public Vector4[] Arches { get; set; } = [];

    [Layout(Optional = true)]
    public float ArchHeight { get; set; }

    /// <summary>People who stand about are walked around, too.</summary>
    public void Keep(IEnumerable<Vector2> people)
    {
        const float Half = 0.1f;
        Blocks = [.. Blocks, .. people.Select(p => new[]
        {
            p + new Vector2(-Half, -Half), p + new Vector2(Half, -Half), p + new Vector2(Half, Half),
            p + new Vector2(-Half, Half),
        })];
        _map = null;
        OnSwitchedOn();
    }

    protected override void OnSwitchedOn()
    {
        if (Outline.Length > 2)
        {
            WalkAgents.Map = _map ??= new WalkMap(Outline, Blocks, Margin) { Height = HeightAt };
        }
    }

    protected override void OnSwitchedOff()
    {
        if (WalkAgents.Map == _map)
        {
            WalkAgents.Map = null;
        }
    }

    private float HeightAt(Vector2 place)
    {
        foreach (var arch in Arches)
        {
            var along = (place.Y - arch.Y) / arch.W;
            if (MathF.Abs(place.X - arch.X) < arch.Z && MathF.Abs(along) < 1)
            {
                return ArchHeight * (1 - along * along);
            }
        }
        return 0;
    }
}
