using System.Numerics;

namespace Engine;

/// <summary>
/// A mark that playing passes at a time of a clip. Its text names a method of the object's components,
/// or is just a text for their mark hook.
/// </summary>
public readonly record struct ClipMark(float Time, string Text);

public enum KeyStyle
{
    /// <summary>Evenly from key to key.</summary>
    Line,

    /// <summary>Slows down at each key.</summary>
    Ease,

    /// <summary>Holds until the next key.</summary>
    Step,
}

/// <summary>A number, vector, rotation or colour at a time.</summary>
public readonly record struct PoseKey(float Time, Vector4 Value);

/// <summary>
/// One moving value. <paramref name="Path"/> names the child it belongs to, or is empty for the object itself.
/// <paramref name="Property"/> is "position", "rotation" (a quaternion), "euler", "scale", "active",
/// or a number of a component, such as "UILabel.Alpha".
/// </summary>
public sealed record PoseTrack(string Path, string Property, PoseKey[] Keys, KeyStyle Style = KeyStyle.Line)
{
    public Vector4 At(float time)
    {
        if (time <= Keys[0].Time)
        {
            return Keys[0].Value;
        }
        if (time >= Keys[^1].Time)
        {
            return Keys[^1].Value;
        }
        int low = 0, high = Keys.Length - 1;
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (Keys[middle].Time <= time)
            {
                low = middle;
            }
            else
            {
                high = middle;
            }
        }
        var (a, b) = (Keys[low], Keys[high]);
        var t = Style == KeyStyle.Step ? 0 : (time - a.Time) / (b.Time - a.Time);
        return Mix(a.Value, b.Value, Style == KeyStyle.Ease ? t * t * (3 - 2 * t) : t);
    }

    internal Vector4 Mix(Vector4 a, Vector4 b, float t)
    {
        if (Property != "rotation")
        {
            return Vector4.Lerp(a, b, t);
        }
        // The shorter way round.
        return Vector4.Normalize(Vector4.Lerp(Vector4.Dot(a, b) < 0 ? -a : a, b, t));
    }
}

/// <summary>
/// Values that move together over time. A clip without tracks still has its length,
/// for which the game's logic waits.
/// </summary>
public sealed class PoseClip : Asset
{
    public PoseClip(string name, float length)
    {
        Name = name;
        Length = length;
    }

    public float Length { get; }

    public bool Loop { get; init; }

    public PoseTrack[] Tracks { get; init; } = [];

    /// <summary>By time.</summary>
    public ClipMark[] Marks { get; init; } = [];
}
