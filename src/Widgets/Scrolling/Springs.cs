using System.Numerics;

namespace Widgets;

/// <summary>Motion that slows down, in steps of whole milliseconds so that it looks the same at any frame rate.</summary>
public static class Springs
{
    /// <summary>The part of the way to its target that a spring goes in this time.</summary>
    public static float Part(float strength, float seconds) => 1 - MathF.Pow(1 - strength * 0.001f, Milliseconds(seconds));

    /// <summary>Slows a momentum down and answers how far it carries in this time.</summary>
    public static Vector3 Dampen(ref Vector3 momentum, float strength, float seconds)
    {
        var perMillisecond = 1 - strength * 0.001f;
        var left = MathF.Pow(perMillisecond, Milliseconds(seconds));
        var way = momentum * ((left - 1) / MathF.Log(perMillisecond)) * 0.06f;
        momentum *= left;
        return way;
    }

    private static float Milliseconds(float seconds) => MathF.Round(MathF.Min(seconds, 1) * 1000);
}
