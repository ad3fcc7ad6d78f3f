using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A light that reaches a little way around its object: a lantern, a fire, a lit doorway.</summary>
public sealed class Lamp : Component
{
    private static readonly LiveList<Lamp> _live = new(Hooks.Lamp);
    private static readonly Comparison<LampLight> _nearestFirst = static (a, b) =>
        Vector3.DistanceSquared(a.Position, _eye).CompareTo(Vector3.DistanceSquared(b.Position, _eye));
    private static Vector3 _eye;

    /// <summary>May exceed 1.</summary>
    [Layout(Optional = true)]
    public Color Light { get; set; } = new(2.6f, 1.25f, 0.42f);

    [Layout(Optional = true)]
    public float Reach { get; set; } = 5.6f;

    /// <summary>Radius of the ball of light that is seen around it; 0 shows none.</summary>
    [Layout(Optional = true)]
    public float Halo { get; set; } = 1.2f;

    internal static void Fill(CameraView view)
    {
        var lamps = view.Lamps;
        lamps.Clear();
        var seen = 0;
        foreach (var lamp in view.Flat ? [] : _live.Read())
        {
            var light = new LampLight(lamp.Transform.Position, lamp.Light, lamp.Reach, lamp.Halo);
            lamps.Insert(view.Frustum.Sees(light.Position, light.Reach) ? seen++ : lamps.Count, light);
        }
        view.SeenLamps = seen;
        _eye = view.Position;
        CollectionsMarshal.AsSpan(lamps)[..seen].Sort(_nearestFirst);
    }

    /// <summary>The light of all lamps on something small that has sides all around.</summary>
    internal static Vector3 LightAt(Vector3 place, CameraView view)
    {
        var sum = Vector3.Zero;
        foreach (ref readonly var lamp in CollectionsMarshal.AsSpan(view.Lamps)[..view.SeenLamps])
        {
            var near = MathF.Max(0, 1 - Vector3.Distance(place, lamp.Position) / lamp.Reach);
            sum += new Vector3(lamp.Light.R, lamp.Light.G, lamp.Light.B) * (near * near * 0.5f);
        }
        return sum;
    }

    private protected override void EngineSwitchedOn() => _live.Join(this);
}

/// <summary>A lamp as the device gets it.</summary>
public readonly record struct LampLight(Vector3 Position, Color Light, float Reach, float Halo);
