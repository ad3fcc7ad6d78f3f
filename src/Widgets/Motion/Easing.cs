using Engine;

namespace Widgets;

/// <summary>How motions begin and end, from 0 to 1.</summary>
public static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <summary>For things that appear: fast at first.</summary>
    public static float OutCubic(float t) => 1 - (1 - t) * (1 - t) * (1 - t);

    /// <summary>For things that disappear: slow at first.</summary>
    public static float InQuad(float t) => t * t;

    /// <summary>For dialogs, rewards and stars: a little past the end and back.</summary>
    public static float OutBack(float t) => 1 + (Overshoot + 1) * MathF.Pow(t - 1, 3) + Overshoot * MathF.Pow(t - 1, 2);

    /// <summary>By name, for layouts; null for an unknown one.</summary>
    public static Func<float, float>? Find(string name) => name switch
    {
        "line" => static t => t,
        "out" => OutCubic,
        "in" => InQuad,
        "back" => OutBack,
        _ => null,
    };

    /// <summary>As a curve that tweens and templates can hold.</summary>
    public static ValueCurve Curve(Func<float, float> shape)
    {
        const int Steps = 8;
        const float Near = 1e-3f;
        var keys = new CurveKey[Steps + 1];
        for (var i = 0; i <= Steps; i++)
        {
            var t = (float)i / Steps;
            var (before, after) = (MathF.Max(0, t - Near), MathF.Min(1, t + Near));
            var slope = (shape(after) - shape(before)) / (after - before);
            keys[i] = new CurveKey(t, shape(t), slope, slope);
        }

        return new ValueCurve(keys);
    }
}
