using System.Numerics;

namespace Engine;

/// <summary>A light that reaches a little way around its object: a lantern, a fire, a lit doorway.</summary>
public sealed class Lamp : Component
{
    private static readonly LiveList<Lamp> _live = new(Hooks.Lamp);
    private static readonly Comparison<LampLight> _nearestFirst = static (a, b) => Vector3.DistanceSquared(a.Position, _eye).CompareTo(Vector3.DistanceSquared(b.Position, _eye));
    private static Vector3 _eye;

    /// <summary>May exceed 1.</summary>
    [Layout(Optional = true)]
    public Color Light { get; set; } = new(2.6f, 1.25f, 0.42f);

    [Layout(Optional = true)]
    public float Reach { get; set; } = 5.6f;

    internal static void Fill(CameraView view)
    {
        view.Lamps.Clear();
        foreach (var lamp in _live.Read())
        {
            if (view.Frustum.Sees(lamp.Transform.Position, lamp.Reach))
            {
                view.Lamps.Add(new LampLight(lamp.Transform.Position, lamp.Light, lamp.Reach));
            }
        }
        _eye = view.Position;
        view.Lamps.Sort(_nearestFirst);
    }

    private protected override void EngineSwitchedOn() => _live.Join(this);
}

/// <summary>A lamp as the device gets it.</summary>
public readonly record struct LampLight(Vector3 Position, Color Light, float Reach);
