namespace Engine;

/// <summary>A clip in a player, with its own time and speed.</summary>
public sealed class ClipState(string name, PoseClip clip)
{
    private float _time;

    public string Name { get; } = name;

    public PoseClip Clip { get; } = clip;

    /// <summary>Negative plays backwards: set the time to the length first.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>A disabled state holds its pose.</summary>
    public bool Enabled { get; set; }

    public float Length => Clip.Length;

    /// <summary>In seconds; keeps growing over loops.</summary>
    public float Time
    {
        get => _time;
        set
        {
            _time = value;
            Finished = false;
        }
    }

    /// <summary>1 at the end of the clip, 2 at the end of the second round.</summary>
    public float NormalizedTime
    {
        get => Length > 0 ? _time / Length : 1;
        set => Time = value * Length;
    }

    /// <summary>Came to its end by itself, so that playing it again starts from the beginning.</summary>
    internal bool Finished { get; private set; }

    internal void Rewind() => Time = Speed < 0 ? Length : 0;

    /// <summary>Moves on and reports the marks passed.</summary>
    internal void Advance(float seconds, SceneObject marksFor)
    {
        if (!Enabled || seconds == 0 || Speed == 0)
        {
            return;
        }
        var from = _time;
        _time += seconds * Speed;
        if (!Clip.Loop && (Speed > 0 ? _time >= Length : _time <= 0))
        {
            _time = Speed > 0 ? Length : 0;
            Finished = true;
            Enabled = false;
        }
        if (Clip.Marks.Length > 0)
        {
            PassMarks(from, _time, marksFor);
        }
    }

    /// <summary>The time within one round.</summary>
    internal float Wrapped()
    {
        if (!Clip.Loop || Length <= 0)
        {
            return Math.Clamp(_time, 0, Length);
        }
        return _time - MathF.Floor(_time / Length) * Length;
    }

    private void PassMarks(float from, float to, SceneObject o)
    {
        var (low, high) = from < to ? (from, to) : (to, from);
        var round = Clip.Loop && Length > 0 ? MathF.Floor(low / Length) * Length : 0;
        for (; round <= high; round += Length)
        {
            foreach (var mark in Clip.Marks)
            {
                // A mark at the very start counts when playing begins there.
                if (mark.Time + round is var at && at <= high && (at > low || (at == 0 && from == 0)))
                {
                    o.PassMark(mark.Text);
                }
            }
            if (!Clip.Loop || Length <= 0)
            {
                return;
            }
        }
    }
}
