using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Rotations by angles, and numbers as text.</summary>
public static class Geo
{
    private const float Degree = MathF.PI / 180;

    /// <summary>Degrees about z, then x, then y.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    /// <summary>The angles that give this rotation, each from 0 up to 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var sinX = 2 * (q.W * q.X - q.Y * q.Z);
        float x, y, z;
        if (MathF.Abs(sinX) > 0.99999f)
        {
            // Straight up or down, y and z turn about the same axis.
            x = MathF.CopySign(MathF.PI / 2, sinX);
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            x = MathF.Asin(sinX);
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(Round360(x / Degree), Round360(y / Degree), Round360(z / Degree));
    }

    /// <summary>Between two vectors along the arc that joins them, with a length that changes evenly.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        var (a, b) = (from.Length(), to.Length());
        var cosine = a * b == 0 ? 1 : Math.Clamp(Vector3.Dot(from, to) / (a * b), -1, 1);
        var angle = MathF.Acos(cosine);

        // Close together the arc is a line, and opposite each other any arc would do.
        return MathF.Sin(angle) < 0.0001f
            ? Vector3.Lerp(from, to, share)
            : (from / a * MathF.Sin((1 - share) * angle) + to / b * MathF.Sin(share * angle)) / MathF.Sin(angle)
                * float.Lerp(a, b, share);
    }

    /// <summary>The rotation that carries z forward to this way and keeps y up.</summary>
    public static Quaternion Facing(Vector3 way)
    {
        var flat = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
        return Quaternion.CreateFromYawPitchRoll(flat > 0 ? MathF.Atan2(way.X, way.Z) : 0, -MathF.Atan2(way.Y, flat), 0);
    }

    /// <summary>Scales, turns and then moves.</summary>
    public static Matrix4x4 Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var m = Matrix4x4.CreateFromQuaternion(rotation);
        m.M11 *= scale.X;
        m.M12 *= scale.X;
        m.M13 *= scale.X;
        m.M21 *= scale.Y;
        m.M22 *= scale.Y;
        m.M23 *= scale.Y;
        m.M31 *= scale.Z;
        m.M32 *= scale.Z;
        m.M33 *= scale.Z;
        m.Translation = position;
        return m;
    }

    /// <summary>"(1.0, 2.5)", the same in every language.</summary>
    public static string Text(Vector2 v) => string.Create(CultureInfo.InvariantCulture, $"({v.X:F1}, {v.Y:F1})");

    public static string Text(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"({v.X:F1}, {v.Y:F1}, {v.Z:F1})");

    public static string Text(Vector4 v) =>
        string.Create(CultureInfo.InvariantCulture, $"({v.X:F1}, {v.Y:F1}, {v.Z:F1}, {v.W:F1})");

    private static float Round360(float degrees)
    {
        var turned = degrees % 360;
        return turned < 0 ? turned + 360 : turned;
    }
}
