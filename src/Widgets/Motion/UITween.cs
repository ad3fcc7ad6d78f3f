using Engine;

namespace Widgets;

/// <summary>
/// Moves one value of its object over a time. Switching it off stops it and keeps the value. At each end the handlers run
/// once, in order; one of them may start the tween again.
/// </summary>
public abstract class UITween : Component
{
    public enum Loop
    {
        Once,
        Repeat,
        PingPong,
    }

    [Layout] public float duration = 1;
    [Layout] public float delay;

    /// <summary>From 0 to 1 over the time; null moves evenly.</summary>
    [Layout(Optional = true)] public ValueCurve? curve;

    [Layout] public Loop loop;

    /// <summary>Runs in real time, whether the game is paused or runs faster.</summary>
    [Layout] public bool realTime = true;

    private float _waited;
    private bool _backward;

    public List<Action> finished { get; } = [];

    /// <summary>How far it is, from 0 to 1.</summary>
    public float progress { get; private set; }

    /// <summary>From the present place to the end.</summary>
    public void PlayForward() => Play(false);

    /// <summary>From the present place to the start.</summary>
    public void PlayBackward() => Play(true);

    /// <summary>Shows the start value at once and waits there.</summary>
    public void ToStart()
    {
        progress = 0;
        _waited = 0;
        _backward = false;
        Apply(Shaped(0));
    }

    /// <summary>From the start, at once.</summary>
    public void Replay()
    {
        ToStart();
        PlayForward();
    }

    protected static T Begin<T>(SceneObject go, float duration) where T : UITween, new()
    {
        var tween = go.GetOrAdd<T>();
        tween.duration = duration;
        tween.delay = 0;
        tween.loop = Loop.Once;
        tween._waited = 0;
        tween._backward = false;
        tween.progress = 0;
        tween.Enabled = true;
        return tween;
    }

    /// <summary>Shows the value at a part of the way. Curves may go a little past both ends.</summary>
    protected abstract void Apply(float part);

    protected override void OnEveryFrame()
    {
        var step = realTime ? FrameTime.RealDelta : FrameTime.Delta;
        if (_waited < delay)
        {
            _waited += step;
            if (_waited < delay)
            {
                return;
            }

            step = _waited - delay;
        }

        var way = duration > 0 ? step / duration : 1;
        var to = progress + (_backward ? -way : way);
        if (_backward ? to > 0 : to < 1)
        {
            progress = to;
            Apply(Shaped(to));
            return;
        }

        progress = Math.Clamp(to, 0, 1);
        Apply(Shaped(progress));
        switch (loop)
        {
            case Loop.Repeat:
                progress = _backward ? 1 : 0;
                return;
            case Loop.PingPong:
                _backward = !_backward;
                return;
            default:
                Enabled = false;
                foreach (var handler in finished.ToArray())
                {
                    handler();
                }

                return;
        }
    }

    private void Play(bool backward)
    {
        _backward = backward;
        Enabled = true;
    }

    private float Shaped(float part) => curve?.Evaluate(part) ?? part;
}
