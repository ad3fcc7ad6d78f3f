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

    protected override void OnSwitchedOn()
    {
        if (Outline.Length > 2)
        {
            WalkAgents.Map = _map ??= new WalkMap(Outline, Blocks, Margin);
        }
    }

    protected override void OnSwitchedOff()
    {
        if (WalkAgents.Map == _map)
        {
            WalkAgents.Map = null;
        }
    }
}
