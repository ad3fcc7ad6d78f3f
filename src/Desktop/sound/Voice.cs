using Engine;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>One sound that is playing. The game sets what it wants; the mixer's thread brings it about without clicks.</summary>
internal sealed unsafe class Voice : IVoice
{
    private const int Piece = OpusTrack.Rate / 50;

    /// <summary>
    /// How much is handed over ahead of the device:
    /// enough for a short hold-up, too little to be heard as a delay.
    /// </summary>
    private const float AheadSeconds = .06f;

    private const float FadeSeconds = .012f;

    private readonly Mixer _mixer;
    private volatile float _volume;
    private volatile float _pitch;
    private volatile bool _paused;
    private volatile bool _stopped;

    private long _frame;
    private int _channels;
    private SDL_AudioStream* _stream;
    private float[] _piece = [];
    private float _gain;
    private float _playedPitch = 1;
    private bool _atEnd;

    public Voice(Mixer mixer, SoundData data, float start, bool loop, float volume, float pitch)
    {
        _mixer = mixer;
        Data = data;
        From = _frame = (long)(MathF.Max(0, start) * OpusTrack.Rate);
        Loops = loop;
        _volume = volume;
        _pitch = pitch;

        // A sound that starts at its beginning keeps its attack.
        _gain = start > 0 ? 0 : volume * mixer.Volume;
    }

    public void Change(float volume, float pitch)
    {
        _volume = volume;
        _pitch = pitch;
    }

    public void Pause(bool on) => _paused = on;

    public void Stop() => _stopped = true;

    public SoundData Data { get; }

    /// <summary>The frame at which it began.</summary>
    public long From { get; }

    public float Volume => _volume;

    public float Pitch => _pitch;

    public bool Paused => _paused;

    public bool Loops { get; }

    public bool Stopped => _stopped;

    /// <summary>Its first samples are with the device.</summary>
    public bool Sounding { get; private set; }

    /// <summary>How often the device was found to have run out of samples.</summary>
    public int Gaps { get; private set; }

    /// <summary>All of it has been heard.</summary>
    public bool Ended { get; private set; }

    /// <exception cref="InvalidDataException">The file can't be played.</exception>
    public void Begin(SDL_AudioDeviceID device)
    {
        _channels = Data.Head.Channels;
        _piece = new float[Piece * _channels];
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = _channels, freq = OpusTrack.Rate };
        _stream = SDL_CreateAudioStream(&form, null);
        Ended = _stream == null || !SDL_BindAudioStream(device, _stream);
        Feed();
    }

    /// <summary>Hands over what the device needs next; called by the mixer's thread only.</summary>
    public void Feed()
    {
        if (Ended)
        {
            return;
        }

        Retune();
        if (Sounding && !_atEnd && _gain > 0 && SDL_GetAudioStreamQueued(_stream) == 0)
        {
            Gaps++;
        }

        int ahead = (int)(AheadSeconds * OpusTrack.Rate * MathF.Max(1, _playedPitch)) * _channels * sizeof(float);
        bool more = true;
        while (more && !_atEnd && !(_gain == 0 && _paused && !_stopped) && SDL_GetAudioStreamQueued(_stream) < ahead)
        {
            more = Push();
        }

        if (_atEnd && SDL_GetAudioStreamAvailable(_stream) <= 0)
        {
            Ended = true;
        }
    }

    private void Retune()
    {
        if (_playedPitch != _pitch)
        {
            _playedPitch = Math.Clamp(_pitch, .05f, 10);
            SDL_SetAudioStreamFrequencyRatio(_stream, _playedPitch);
        }
    }

    /// <summary>Answers false when there was nothing to hand over.</summary>
    private bool Push()
    {
        long length = Data.Head.Length;
        if (Loops && _frame >= length)
        {
            _frame = 0;
        }

        int frames = Data.Read(_frame, _piece);
        _frame += frames;
        Fade(frames);
        fixed (float* piece = _piece)
        {
            SDL_PutAudioStreamData(_stream, (nint)piece, frames * _channels * sizeof(float));
        }

        Sounding |= frames > 0;
        if ((frames == 0 && _frame >= length) || (_gain == 0 && _stopped))
        {
            _atEnd = true;
            SDL_FlushAudioStream(_stream);
        }

        return frames > 0;
    }

    private void Fade(int frames)
    {
        float target = _paused || _stopped ? 0 : _volume * _mixer.Volume;
        const float step = 1 / (FadeSeconds * OpusTrack.Rate);
        for (int i = 0; i < frames; i++)
        {
            _gain = _gain < target ? MathF.Min(target, _gain + step) : MathF.Max(target, _gain - step);
            for (int c = 0; c < _channels; c++)
            {
                _piece[(i * _channels) + c] *= _gain;
            }
        }
    }

    public void Free()
    {
        if (_stream != null)
        {
            SDL_DestroyAudioStream(_stream);
        }
    }
}
