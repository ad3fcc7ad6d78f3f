namespace Desktop;

/// <summary>A sound file in memory. Short ones are decoded once and kept, long ones while they play.</summary>
internal sealed class SoundData(ReadOnlyMemory<byte> file) : IDisposable
{
    private const int KeptSeconds = 6;
    private volatile short[]? _decoded;
    private int _channels;
    private int _asked;

    /// <summary>Decodes a short sound beside the game; until then it is decoded anew each time it plays.</summary>
    public void Prepare()
    {
        if (Interlocked.Exchange(ref _asked, 1) == 0)
        {
            ThreadPool.UnsafeQueueUserWorkItem(static data => data.Decode(), this, false);
        }
    }

    private void Decode()
    {
        try
        {
            DecodeShort();
        }
        catch (InvalidDataException)
        {
            // Whoever plays the sound reports it.
        }
    }

    private void DecodeShort()
    {
        using var track = new OpusTrack(file);
        if (track.Length > KeptSeconds * OpusTrack.Rate)
        {
            return;
        }

        var samples = new float[track.Length * track.Channels];
        int frames = track.Read(samples);
        var kept = new short[frames * track.Channels];
        for (int i = 0; i < kept.Length; i++)
        {
            kept[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        }

        _channels = track.Channels;
        _decoded = kept;
    }

    public ISamples Open() => _decoded is { } samples ? new Kept(samples, _channels) : new OpusTrack(file);

    public void Dispose() => _decoded = null;

    private sealed class Kept(short[] samples, int channels) : ISamples
    {
        private long _at;

        public int Channels => channels;

        public void Seek(long frame) => _at = Math.Clamp(frame * channels, 0, samples.Length);

        public int Read(Span<float> into)
        {
            int count = (int)Math.Min(into.Length, samples.Length - _at);
            for (int i = 0; i < count; i++)
            {
                into[i] = samples[_at + i] / (float)short.MaxValue;
            }

            _at += count;
            return count / channels;
        }

        public void Dispose() { }
    }
}
