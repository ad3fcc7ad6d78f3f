using System.Numerics;

namespace Engine;

/// <summary>Plays a clip. It keeps its own time, so clips end without a sound device too.</summary>
public sealed class SoundSource : Component, IMover
{
    private IVoice? _voice;
    private float _wait;
    private float _volume = 1;
    private float _pitch = 1;
    private float _time;
    private bool _paused;

    [Layout(Optional = true)]
    public SoundClip? Clip { get; set; }

    [Layout(Optional = true)]
    public bool Loop { get; set; }

    /// <summary>Plays whenever it is switched on.</summary>
    [Layout(Optional = true)]
    public bool AutoPlay { get; set; }

    public bool IsPlaying { get; private set; }

    [Layout(Optional = true)]
    public float Volume
    {
        get => _volume;
        set
        {
            _volume = Math.Clamp(value, 0, 1);
            _voice?.Change(Heard, _pitch);
        }
    }

    [Layout(Optional = true)]
    public float Pitch
    {
        get => _pitch;
        set
        {
            _pitch = value;
            _voice?.Change(Heard, _pitch);
        }
    }

    /// <summary>In the clip, in seconds.</summary>
    public float Time
    {
        get => _time;
        set
        {
            _time = value;
            if (IsPlaying && !_paused && _wait <= 0)
            {
                Sound();
            }
        }
    }

    /// <summary>
    /// It sounds from its place: in full up to <see cref="MinDistance"/> from the main camera,
    /// and not at all from <see cref="MaxDistance"/> on.
    /// </summary>
    [Layout(Optional = true)]
    public bool Spatial { get; set; }

    [Layout(Optional = true)]
    public float MinDistance { get; set; } = 1;

    [Layout(Optional = true)]
    public float MaxDistance { get; set; } = 500;

    private float Heard
    {
        get
        {
            if (!Spatial || Camera.Main is not { } ear)
            {
                return _volume;
            }
            var beyond = Vector3.Distance(ear.Transform.Position, Transform.Position) - MinDistance;
            return _volume * (1 - Math.Clamp(beyond / MathF.Max(1e-3f, MaxDistance - MinDistance), 0, 1));
        }
    }

    /// <summary>From the start, or on from where it was paused.</summary>
    public void Play() => PlayAfter(0);

    public void PlayAfter(float seconds)
    {
        var goOn = _paused;
        Silence();
        if (Clip == null || !Running)
        {
            return;
        }
        IsPlaying = true;
        _time = goOn ? _time : 0;
        _wait = seconds;
        if (_wait <= 0)
        {
            Sound();
        }
    }

    public void Pause()
    {
        if (IsPlaying)
        {
            IsPlaying = false;
            _paused = true;
            _voice?.Pause(true);
        }
    }

    public void Stop()
    {
        Silence();
        _time = 0;
    }

    void IMover.Advance()
    {
        if (!IsPlaying)
        {
            return;
        }
        if (Clip == null)
        {
            Stop();
            return;
        }
        if (_wait > 0)
        {
            _wait -= FrameTime.RealDelta;
            if (_wait <= 0)
            {
                Sound();
            }
            return;
        }
        if (Spatial)
        {
            _voice?.Change(Heard, _pitch);
        }
        _time += FrameTime.RealDelta * MathF.Max(0.01f, _pitch);
        if (_time < Clip.Length)
        {
            return;
        }
        if (Loop && Clip.Length > 0)
        {
            _time %= Clip.Length;
        }
        else
        {
            Stop();
        }
    }

    private protected override void EngineSwitchedOn()
    {
        if (AutoPlay)
        {
            Play();
        }
    }

    private protected override void EngineSwitchedOff() => Stop();

    private void Sound()
    {
        _voice?.Stop();
        _voice = GameLoop.Audio.Start(Clip!, _time, Loop, Heard, _pitch);
    }

    private void Silence()
    {
        _voice?.Stop();
        _voice = null;
        IsPlaying = _paused = false;
    }
}
