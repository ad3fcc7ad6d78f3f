using System.Numerics;

namespace Client;

/// <summary>Easing curves, and rotations that look along a direction.</summary>
public static class MathUtils
{
    public enum EaseType
    {
        easeInQuad, easeOutQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic, easeInQuart, easeOutQuart,
        easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint, easeInSine, easeOutSine, easeInOutSine, easeInExpo,
        easeOutExpo, easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc, linear, spring, easeInBounce, easeOutBounce,
        easeInOutBounce, easeInBack, easeOutBack, easeInOutBack, easeInElastic, easeOutElastic, easeInOutElastic, punch,
    }

    private const float Period = 0.3f;

    private static readonly Func<float, float, float, float>[] _curves =
    [
        easeInQuad, easeOutQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic, easeInQuart, easeOutQuart,
        easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint, easeInSine, easeOutSine, easeInOutSine, easeInExpo,
        easeOutExpo, easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc, linear, spring, easeInBounce, easeOutBounce,
        easeInOutBounce, easeInBack, easeOutBack, easeInOutBack, easeInElastic, easeOutElastic, easeInOutElastic,
    ];

    public static Quaternion LookDir(Vector3 kDir, bool ignoreY)
    {
        if (ignoreY)
        {
            kDir.Y = 0;
        }

        return kDir.Length() > 1e-5f ? Engine.Geo.Facing(Vector3.Normalize(kDir)) : Quaternion.Identity;
    }

    public static float ease(float start, float end, float value, EaseType easeType) =>
        (uint)easeType < (uint)_curves.Length ? _curves[(int)easeType](start, end, value) : 0;

    /// <summary>An angle in degrees on the shorter way between two others.</summary>
    public static float clerp(float start, float end, float value) => (end - start) switch
    {
        < -180 => start + ((360 - start + end) * value),
        > 180 => start - ((360 - end + start) * value),
        _ => start + ((end - start) * value),
    };

    public static float punch(float amplitude, float value) =>
        value is 0 or 1 ? 0 : amplitude * MathF.Pow(2, -10 * value) * MathF.Sin(value * MathF.Tau / Period);

    public static float easeInQuad(float start, float end, float value) => start + ((end - start) * In(value, 2));
    public static float easeOutQuad(float start, float end, float value) => start + ((end - start) * Out(value, 2));
    public static float easeInOutQuad(float start, float end, float value) => start + ((end - start) * InOut(value, 2));
    public static float easeInCubic(float start, float end, float value) => start + ((end - start) * In(value, 3));
    public static float easeOutCubic(float start, float end, float value) => start + ((end - start) * Out(value, 3));
    public static float easeInOutCubic(float start, float end, float value) => start + ((end - start) * InOut(value, 3));
    public static float easeInQuart(float start, float end, float value) => start + ((end - start) * In(value, 4));
    public static float easeOutQuart(float start, float end, float value) => start + ((end - start) * Out(value, 4));
    public static float easeInOutQuart(float start, float end, float value) => start + ((end - start) * InOut(value, 4));
    public static float easeInQuint(float start, float end, float value) => start + ((end - start) * In(value, 5));
    public static float easeOutQuint(float start, float end, float value) => start + ((end - start) * Out(value, 5));
    public static float easeInOutQuint(float start, float end, float value) => start + ((end - start) * InOut(value, 5));

    public static float easeInSine(float start, float end, float value) =>
        start + ((end - start) * (1 - MathF.Cos(value * MathF.PI / 2)));
    public static float easeOutSine(float start, float end, float value) =>
        start + ((end - start) * MathF.Sin(value * MathF.PI / 2));
    public static float easeInOutSine(float start, float end, float value) =>
        start + ((end - start) * (1 - MathF.Cos(MathF.PI * value)) / 2);

    public static float easeInExpo(float start, float end, float value) =>
        start + ((end - start) * MathF.Pow(2, 10 * (value - 1)));
    public static float easeOutExpo(float start, float end, float value) =>
        start + ((end - start) * (1 - MathF.Pow(2, -10 * value)));

    public static float easeInOutExpo(float start, float end, float value)
    {
        float u = (value * 2) - 1;
        return start + ((end - start) / 2 * (u < 0 ? MathF.Pow(2, 10 * u) : 2 - MathF.Pow(2, -10 * u)));
    }

    public static float easeInCirc(float start, float end, float value) => start + ((end - start) * (1 - Circle(value)));
    public static float easeOutCirc(float start, float end, float value) => start + ((end - start) * Circle(value - 1));

    public static float easeInOutCirc(float start, float end, float value)
    {
        float u = value * 2;
        return start + ((end - start) / 2 * (u < 1 ? 1 - Circle(u) : Circle(u - 2) + 1));
    }

    public static float linear(float start, float end, float value) => start + ((end - start) * Math.Clamp(value, 0, 1));

    public static float spring(float start, float end, float value)
    {
        float c = Math.Clamp(value, 0, 1);
        float swing = MathF.Sin(MathF.PI * c * (0.2f + (2.5f * c * c * c))) * MathF.Pow(1 - c, 2.2f);
        return start + ((end - start) * (c + swing) * (1 + (1.2f * (1 - c))));
    }

    public static float easeInBounce(float start, float end, float value) => start + ((end - start) * (1 - Bounce(1 - value)));
    public static float easeOutBounce(float start, float end, float value) => start + ((end - start) * Bounce(value));

    public static float easeInOutBounce(float start, float end, float value) =>
        start + ((end - start) * (value < 0.5f ? 1 - Bounce(1 - (value * 2)) : Bounce((value * 2) - 1) + 1) / 2);

    public static float easeInBack(float start, float end, float value) => start + ((end - start) * Back(value, 1.70158f));
    public static float easeOutBack(float start, float end, float value) =>
        start + ((end - start) * (1 - Back(1 - value, 1.70158f)));

    public static float easeInOutBack(float start, float end, float value)
    {
        float u = value * 2;
        return start + ((end - start) / 2 * (u < 1 ? Back(u, 2.5949094f) : 2 - Back(2 - u, 2.5949094f)));
    }

    public static float easeInElastic(float start, float end, float value) =>
        value == 0 ? start : value == 1 ? end : start - ((end - start) * MathF.Pow(2, 10 * (value - 1)) * Wave(value - 1));

    public static float easeOutElastic(float start, float end, float value) =>
        value == 0 ? start : value == 1 ? end : start + ((end - start) * ((MathF.Pow(2, -10 * value) * Wave(value)) + 1));

    public static float easeInOutElastic(float start, float end, float value)
    {
        if (value is 0 or 1)
        {
            return value == 0 ? start : end;
        }

        float v = (value * 2) - 1;
        return start
            + ((end - start) * (v < 0 ? -0.5f * MathF.Pow(2, 10 * v) * Wave(v) : (0.5f * MathF.Pow(2, -10 * v) * Wave(v)) + 1));
    }

    private static float Power(float value, int exponent)
    {
        float result = value;
        for (int i = 1; i < exponent; i++)
        {
            result *= value;
        }

        return result;
    }

    private static float In(float t, int exponent) => Power(t, exponent);

    private static float Out(float t, int exponent) => 1 - Power(1 - t, exponent);

    private static float InOut(float t, int exponent) =>
        (t < 0.5f ? Power(t * 2, exponent) : 2 - Power(2 - (t * 2), exponent)) / 2;

    private static float Circle(float t) => MathF.Sqrt(1 - (t * t));

    private static float Back(float t, float overshoot) => t * t * (((overshoot + 1) * t) - overshoot);

    private static float Wave(float t) => MathF.Sin((t - (Period / 4)) * MathF.Tau / Period);

    private static float Bounce(float t)
    {
        const float Width = 2.75f;
        (float middle, float height) = t < 1 / Width ? (0, 0)
            : t < 2 / Width ? (1.5f, 0.75f)
            : t < 2.5f / Width ? (2.25f, 0.9375f)
            : (2.625f, 0.984375f);
        t -= middle / Width;
        return (7.5625f * t * t) + height;
    }
}
