namespace Engine;

/// <summary>
/// Plays named clips on its object and what is below. One plays at a time; while it fades in, the last one still shows.
/// The clips of a baked figure on the object or below are among them.
/// </summary>
public sealed partial class ClipPlayer : Component, IMover, IPoser
{
    private readonly List<ClipState> _states = [];
    private readonly List<string> _queue = [];
    private readonly Dictionary<PoseClip, BoundClip> _bound = [];
    private ClipState? _current;
    private ClipState? _leaving;
    private float _fade;
    private float _fadeLength;
    private bool _posed;

    /// <summary>Played when no name is given.</summary>
    [Layout(Optional = true)]
    public PoseClip? Default { get; set; }

    /// <summary>Starts the default clip whenever it is switched on.</summary>
    [Layout(Optional = true)]
    public bool AutoPlay { get; set; }

    /// <summary>The clips that come with the template, under their own names.</summary>
    [Layout(Optional = true)]
    public PoseClip[] Clips
    {
        get => [.. _states.Select(static s => s.Clip)];
        set
        {
            _states.Clear();

            // A preview has none of the clips that it names.
            foreach (var clip in value.OfType<PoseClip>())
            {
                AddClip(clip, clip.Name);
            }
        }
    }

    /// <summary>In the order of adding.</summary>
    public IEnumerable<ClipState> States
    {
        get
        {
            TakeDefault();
            return _states;
        }
    }

    public ClipState? this[string name]
    {
        get
        {
            TakeDefault();
            foreach (var state in _states)
            {
                if (state.Name == name)
                {
                    return state;
                }
            }
            return null;
        }
    }

    public void AddClip(PoseClip clip, string name)
    {
        _states.RemoveAll(s => s.Name == name);
        _states.Add(new ClipState(name, clip));
    }

    /// <summary>Answers false when there is no such clip.</summary>
    public bool Play(string? name = null) => Change(name, 0);

    public bool CrossFade(string name, float seconds = 0.3f) => Change(name, seconds);

    /// <summary>Plays it when the present one has ended.</summary>
    public void Queue(string name)
    {
        if (IsPlaying())
        {
            _queue.Add(name);
        }
        else
        {
            Play(name);
        }
    }

    /// <summary>The pose stays as it is; the next playing starts from the beginning.</summary>
    public void Stop()
    {
        _queue.Clear();
        _leaving = null;
        foreach (var state in _states)
        {
            state.Enabled = false;
            state.Rewind();
        }
        _current = null;
    }

    public bool IsPlaying(string? name = null) => _current is { Enabled: true } && (name is null || _current.Name == name);

    /// <summary>Shows the present state's pose at once.</summary>
    public void Sample() => Show();

    void IMover.Advance()
    {
        if (_current is null)
        {
            return;
        }
        var wasPlaying = _current.Enabled || !_posed;
        if (_leaving is not null)
        {
            _leaving.Advance(FrameTime.Delta, Owner);
            _fade += FrameTime.Delta;
            wasPlaying = true;
        }
        _current?.Advance(FrameTime.Delta, Owner);
        if (wasPlaying)
        {
            Show();
        }
        if (_current is { Finished: true } && _queue.Count > 0)
        {
            var next = _queue[0];
            _queue.RemoveAt(0);
            Play(next);
        }
    }

    void IPoser.ShowFresh()
    {
        if (!_posed && !IsDestroyed)
        {
            Show();
        }
    }

    private protected override void EngineSwitchedOn()
    {
        TakeFigure();
        if (AutoPlay && Default != null)
        {
            Stop();
            Play();
        }
    }

    private bool Change(string? name, float fade)
    {
        TakeDefault();
        if ((name ?? Default.OrNull()?.Name) is not { } wanted || this[wanted] is not { } state)
        {
            return false;
        }
        if (state == _current && state.Enabled)
        {
            return true;
        }
        if (state.Finished)
        {
            state.Rewind();
        }
        _leaving = fade > 0 && _current is { Enabled: true } ? _current : null;
        if (_current is not null && _leaving is null && _current != state)
        {
            _current.Enabled = false;
            _current.Rewind();
        }
        (_fade, _fadeLength) = (0, fade);
        _current = state;
        state.Enabled = true;
        _posed = false;
        FreshPoses.Add(this);
        return true;
    }

    private void Show()
    {
        if (_current is null)
        {
            return;
        }
        _posed = true;
        var weight = 1f;
        if (_leaving is not null)
        {
            weight = Math.Clamp(_fade / _fadeLength, 0, 1);
            if (weight < 1)
            {
                Bind(_leaving.Clip).Apply(_leaving.Wrapped(), 1);
            }
            else
            {
                _leaving.Enabled = false;
                _leaving.Rewind();
                _leaving = null;
            }
        }
        Bind(_current.Clip).Apply(_current.Wrapped(), weight);
        ShowFigure(weight);
    }

    private BoundClip Bind(PoseClip clip) => BoundClip.Of(clip, Owner, _bound);

    private void TakeDefault()
    {
        TakeFigure();
        if (Default != null && !_states.Exists(s => s.Clip == Default))
        {
            AddClip(Default, Default.Name);
        }
    }
}
