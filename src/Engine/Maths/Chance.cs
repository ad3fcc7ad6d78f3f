using System.Numerics;

namespace Engine;

/// <summary>The game's random numbers. Set <see cref="Seed"/> to have the same ones again.</summary>
public static class Chance
{
    private static Random _random = new();

    public static int Seed
    {
        set => _random = new Random(value);
    }

    /// <summary>0 to 1.</summary>
    public static float Value => _random.NextSingle();

    public static Vector2 InCircle
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
            return new Vector2(cos, sin) * MathF.Sqrt(Value);
        }
    }

    public static Vector3 InSphere
    {
        get
        {
            while (true)
            {
                var p = new Vector3(Value, Value, Value) * 2 - Vector3.One;
                if (p.LengthSquared() <= 1)
                {
                    return p;
                }
            }
        }
    }

    /// <summary>Both ends can come up.</summary>
    public static float Range(float a, float b) => a + (b - a) * Value;

    /// <summary><paramref name="b"/> never comes up, unless it equals <paramref name="a"/>.</summary>
    public static int Range(int a, int b) => a == b ? a : a < b ? _random.Next(a, b) : _random.Next(b + 1, a + 1);
}
