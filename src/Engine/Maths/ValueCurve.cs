namespace Engine;

/// <summary>One point of a curve, with the slopes towards and from it.</summary>
public record struct CurveKey(float Time, float Value, float SlopeIn = 0, float SlopeOut = 0);

public enum CurveEnd { Hold, Loop, PingPong }

/// <summary>A number that changes over time, smooth through its keys.</summary>
public sealed class ValueCurve
{
    private readonly CurveKey[] _keys;

    /// <summary>Keys by time.</summary>
    public ValueCurve(params CurveKey[] keys) => _keys = keys;

    public IReadOnlyList<CurveKey> Keys => _keys;

    /// <summary>What holds before the first and after the last key.</summary>
    public CurveEnd Ends { get; init; }

    public float Length => _keys.Length == 0 ? 0 : _keys[^1].Time;

    public static ValueCurve Line(float t0, float v0, float t1, float v1)
    {
        var slope = t1 == t0 ? 0 : (v1 - v0) / (t1 - t0);
        return new ValueCurve(new CurveKey(t0, v0, slope, slope), new CurveKey(t1, v1, slope, slope));
    }

    /// <summary>Starts and ends slowly.</summary>
    public static ValueCurve Smooth(float t0, float v0, float t1, float v1) => new(new CurveKey(t0, v0), new CurveKey(t1, v1));

    public float Evaluate(float t)
    {
        if (_keys.Length == 0)
        {
            return 0;
        }
        t = Fold(t);
        if (t <= _keys[0].Time)
        {
            return _keys[0].Value;
        }
        if (t >= _keys[^1].Time)
        {
            return _keys[^1].Value;
        }
        var i = 1;
        while (_keys[i].Time < t)
        {
            i++;
        }
        ref readonly var a = ref _keys[i - 1];
        ref readonly var b = ref _keys[i];
        var span = b.Time - a.Time;
        if (!float.IsFinite(a.SlopeOut) || !float.IsFinite(b.SlopeIn))
        {
            return a.Value; // a step
        }
        var x = (t - a.Time) / span;
        var x2 = x * x;
        var x3 = x2 * x;
        return (2 * x3 - 3 * x2 + 1) * a.Value + (x3 - 2 * x2 + x) * span * a.SlopeOut + (3 * x2 - 2 * x3) * b.Value
            + (x3 - x2) * span * b.SlopeIn;
    }

    private float Fold(float t)
    {
        var start = _keys[0].Time;
        var length = _keys[^1].Time - start;
        if (Ends == CurveEnd.Hold || length <= 0 || (t >= start && t <= start + length))
        {
            return t;
        }
        var turns = (t - start) / length;
        var whole = MathF.Floor(turns);
        var part = turns - whole;
        return start + length * (Ends == CurveEnd.PingPong && ((int)whole & 1) != 0 ? 1 - part : part);
    }
}
