using System.Numerics;
using Engine;

namespace Client;

/// <summary>Shakes a camera while the effect that carries it plays. Cameras read the offsets of their kind each frame.</summary>
public abstract class FxShake : Component
{
    [Layout(Optional = true)] public float Seconds = 0.4f;

    /// <summary>Before the first shake.</summary>
    [Layout(Optional = true)] public float Delay;

    /// <summary>How far it moves to each side, in units of the camera's scene.</summary>
    [Layout(Optional = true)] public Vector3 Strength = new(0.15f, 0.2f, 0);

    /// <summary>How far it rolls, in degrees.</summary>
    [Layout(Optional = true)] public float Roll = 0.6f;

    [Layout(Optional = true)] public float ShakesPerSecond = 14;

    private float _time;
    private bool _isShaking;

    protected abstract void Tell(bool isShaking, Vector3 position, Quaternion rotation);

    protected override void OnSwitchedOn() => _time = -Delay;

    protected override void OnEveryFrame()
    {
        _time += FrameTime.Delta;
        if (_time >= 0 && _time < Seconds)
        {
            // Each axis swings at a pace of its own and all die away together.
            var (left, swing) = (1 - _time / Seconds, _time * ShakesPerSecond * MathF.Tau);
            var offset = new Vector3(MathF.Sin(swing), MathF.Sin(swing * 1.31f + 1), MathF.Sin(swing * 0.77f + 2))
                * Strength * left;
            _isShaking = true;
            Tell(true, offset,
                Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Sin(swing * 0.9f) * Roll * left * MathF.PI / 180));
        }
        else
        {
            End();
        }
    }

    protected override void OnSwitchedOff() => End();

    private void End()
    {
        if (_isShaking)
        {
            _isShaking = false;
            Tell(false, default, Quaternion.Identity);
        }
    }
}
