using Concentus;

namespace Desktop;

/// <summary>Decodes an Ogg Opus file piece by piece, as 48,000 frames a second.</summary>
internal sealed class OpusTrack : IDisposable
{
    public const int Rate = 48000;

    /// <summary>The longest packet that the format allows, in frames.</summary>
    private const int LongestPacket = Rate * 120 / 1000;

    /// <summary>The decoder needs to hear this much before a place to sound right there.</summary>
    private const int RunUp = Rate * 80 / 1000;

    private readonly OggPages _pages;
    private readonly IOpusDecoder _decoder;
    private readonly float[] _packet;
    private readonly OpusHead _head;
    private int _start;
    private int _end;
    private long _skip;

    /// <exception cref="InvalidDataException">This is no Ogg Opus file with one or two channels.</exception>
    public OpusTrack(ReadOnlyMemory<byte> file)
    {
        _pages = new OggPages(file);
        _head = OpusHead.Read(_pages);
        _decoder = OpusCodecFactory.CreateDecoder(Rate, Channels);
        _packet = new float[LongestPacket * Channels];
        Seek(0);
    }

    public int Channels => _head.Channels;

    /// <summary>In frames.</summary>
    public long Length => _head.Length;

    /// <summary>The frame that is read next.</summary>
    public long Position { get; private set; }

    /// <summary>
    /// Decodes some noise in each of the format's modes, so that the decoder is compiled before the
    /// opening of the first sound runs out.
    /// </summary>
    public static void WarmUp()
    {
        using var decoder = OpusCodecFactory.CreateDecoder(Rate, 2);
        var (noise, packet, samples) = (new Random(1), new byte[160], new float[LongestPacket * 2]);
        ReadOnlySpan<byte> modes = [0xFC, 0xF8, 0x7C, 0x4C];
        for (int i = 0; i < 60; i++)
        {
            noise.NextBytes(packet);
            packet[0] = modes[i % modes.Length];
            Decode(decoder, packet, samples);
        }
    }

    public void Seek(long frame)
    {
        long granule = Math.Clamp(frame, 0, Length) + _head.PreSkip;
        long start = _pages.Seek(granule - RunUp);
        if (start == 0)
        {
            _pages.Rewind();
            _pages.Next();
            _pages.Next();
        }

        _decoder.ResetState();
        _start = _end = 0;
        _skip = granule - start;
        Position = granule - _head.PreSkip;
    }

    /// <summary>Fills as much as there is and answers the number of frames; 0 at the end.</summary>
    public int Read(Span<float> into)
    {
        int wanted = (int)Math.Min(into.Length / Channels, Length - Position);
        int done = 0;
        while (done < wanted && (_start < _end || Decode()))
        {
            int count = Math.Min(wanted - done, _end - _start);
            _packet.AsSpan(_start * Channels, count * Channels).CopyTo(into[(done * Channels)..]);
            _start += count;
            done += count;
        }

        Position += done;
        return done;
    }

    private bool Decode()
    {
        while (_pages.Next() is { } packet)
        {
            int frames = Decode(_decoder, packet.Span, _packet);
            int skipped = (int)Math.Min(_skip, frames);
            _skip -= skipped;
            if (skipped < frames)
            {
                (_start, _end) = (skipped, frames);
                if (_head.Gain != 1)
                {
                    foreach (ref float sample in _packet.AsSpan(0, frames * Channels))
                    {
                        sample *= _head.Gain;
                    }
                }

                return true;
            }
        }

        return false;
    }

    /// <summary>A damaged packet is left out, as if it had been lost on its way.</summary>
    private static int Decode(IOpusDecoder decoder, ReadOnlySpan<byte> packet, float[] into)
    {
        try
        {
            return decoder.Decode(packet, into, LongestPacket);
        }
        catch (OpusException)
        {
            return 0;
        }
    }

    public void Dispose() => _decoder.Dispose();
}
