using Engine;

namespace Desktop;

/// <summary>
/// Adds up what a route plays, as a sound device does. That cuts off what is louder than it can play,
/// and the player hears a crackle.
/// </summary>
internal sealed class SoundWatch
{
    /// <summary>Longer ones are music: they are decoded only where they count.</summary>
    private const int LongestKept = 10 * OpusTrack.Rate;

    private readonly List<Part> _parts = [];
    private readonly Dictionary<SoundData, float[]> _kept = [];
    private float _loudest = 1;

    /// <summary>The loudest moment, if a device can't play it.</summary>
    public string? Complaint { get; private set; }

    /// <summary>To be called once a frame.</summary>
    public void Hear()
    {
        if (GameLoop.Audio is not SoundDevice device)
        {
            return;
        }

        _parts.AddRange(device.TakeUnheard().Select(voice => new Part(voice)));
        _parts.RemoveAll(static part => part.HasEnded);
        int frames = (int)(FrameTime.RealDelta * OpusTrack.Rate);
        float volume = device.Volume * Mixer.Headroom;
        if (MayBeTooLoud())
        {
            _parts.ForEach(part => part.Learn(SamplesOf));
        }

        if (MayBeTooLoud())
        {
            var sum = new float[frames * 2];
            _parts.ForEach(part => part.AddTo(sum));
            float peak = sum.Length == 0 ? 0 : sum.Max(MathF.Abs) * volume;
            if (peak > _loudest)
            {
                _loudest = peak;
                var names = _parts.Where(static part => part.Highest > 0).CountBy(static part => part.Name);
                Complaint = $"the sound is {peak:f2} times as loud as a device can play: "
                    + string.Join(", ", names.Select(static name => $"{name.Value} x {name.Key}"));
            }
        }

        _parts.ForEach(part => part.Pass(frames));

        bool MayBeTooLoud() => _parts.Sum(static part => part.Highest) * volume > _loudest;
    }

    private float[]? SamplesOf(SoundData data)
    {
        if (data.Head.Length > LongestKept)
        {
            return null;
        }

        if (!_kept.TryGetValue(data, out float[]? samples))
        {
            using var track = data.Open();
            _kept[data] = samples = new float[track.Length * track.Channels];
            track.Read(samples);
        }

        return samples;
    }

    private sealed class Part(Voice voice)
    {
        private readonly long _length = voice.Data.Head.Length;
        private readonly int _channels = voice.Data.Head.Channels;
        private float _peak = 1;
        private bool _isKnown;

        /// <summary>All of it, or null for music.</summary>
        private float[]? _samples;
        private OpusTrack? _track;
        private double _at = voice.From;

        public string Name => voice.Data.Name;

        public bool HasEnded => voice.Stopped || (_at >= _length && !voice.Loops);

        /// <summary>It never gets louder than this.</summary>
        public float Highest => voice.Paused ? 0 : voice.Volume * _peak;

        /// <summary>Decoding takes time, and few moments are loud enough to need it.</summary>
        public void Learn(Func<SoundData, float[]?> samplesOf)
        {
            if (!_isKnown)
            {
                _isKnown = true;
                _samples = samplesOf(voice.Data);
                _peak = _samples is { Length: > 0 } ? _samples.Max(MathF.Abs) : 1;
            }
        }

        public void AddTo(float[] sum)
        {
            if (Highest == 0 || _length == 0)
            {
                return;
            }

            int frames = sum.Length / 2;
            var (from, first) = _samples is null ? (Decode(frames), (long)_at) : (_samples, 0);
            for (int i = 0; i < frames; i++)
            {
                long frame = (long)(_at + (i * voice.Pitch));
                if (frame >= _length && !voice.Loops)
                {
                    break;
                }

                long place = ((frame - first) % _length) * _channels;
                if (place + _channels <= from.Length)
                {
                    sum[2 * i] += from[place] * voice.Volume;
                    sum[(2 * i) + 1] += from[place + _channels - 1] * voice.Volume;
                }
            }
        }

        public void Pass(int frames)
        {
            _at += voice.Paused ? 0 : frames * voice.Pitch;
            if (voice.Loops && _length > 0)
            {
                _at %= _length;
            }
        }

        private float[] Decode(int frames)
        {
            _track ??= voice.Data.Open();
            if (_track.Position != (long)_at)
            {
                _track.Seek((long)_at);
            }

            var into = new float[(int)MathF.Ceiling(frames * voice.Pitch) * _channels];
            _track.Read(into);
            return into;
        }
    }
}
