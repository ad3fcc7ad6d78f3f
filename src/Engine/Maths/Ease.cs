using System.Numerics;

namespace Engine;

/// <summary>Smoothing that follows a moving target.</summary>
public static class Ease
{
    /// <summary>
    /// Nears the target like a critically damped spring, in about <paramref name="time"/> seconds and never past it.
    /// The velocity is kept by the caller.
    /// </summary>
    public static float Damp(
        float from, float to, ref float velocity, float time, float maxSpeed = float.PositiveInfinity, float delta = -1)
    {
        delta = delta < 0 ? FrameTime.Delta : delta;
        if (delta <= 0)
        {
            return from;
        }
        time = MathF.Max(0.0001f, time);
        var pull = 2 / time;
        var x = pull * delta;
        var fade = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var reach = maxSpeed * time;
        var away = Math.Clamp(from - to, -reach, reach);
        var target = from - away;
        var step = (velocity + pull * away) * delta;
        velocity = (velocity - pull * step) * fade;
        var result = target + (away + step) * fade;
        if (to > from == result > to)
        {
            result = to;
            velocity = 0;
        }
        return result;
    }

    public static Vector3 Damp(
        Vector3 from, Vector3 to, ref Vector3 velocity, float time, float maxSpeed = float.PositiveInfinity, float delta = -1)
    {
        var (x, y, z) = (velocity.X, velocity.Y, velocity.Z);
        var result = new Vector3(Damp(from.X, to.X, ref x, time, maxSpeed, delta),
            Damp(from.Y, to.Y, ref y, time, maxSpeed, delta), Damp(from.Z, to.Z, ref z, time, maxSpeed, delta));
        velocity = new Vector3(x, y, z);
        return result;
    }
}
