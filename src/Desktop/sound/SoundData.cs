using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// The samples of a sound, for all its voices. It starts from the plain opening that its file carries; the rest is decoded
/// piece by piece, a little ahead of whoever reads it. Short sounds keep what was decoded; of long ones, which are music, nothing
/// stays behind the reader. Only the mixer's thread reads.
/// </summary>
internal sealed class SoundData : IDisposable
{
    private const int PieceFrames = OpusTrack.Rate / 10;
    private const int PiecesAhead = 2;
    private const int LongestKept = 30 * OpusTrack.Rate;

    private readonly ReadOnlyMemory<byte> _file;
    private OpusHead? _head;
    private SoundPiece?[] _pieces = [];
    private bool[] _asked = [];
    private int _opened;

    /// <summary>Belongs to the decoder's thread.</summary>
    private OpusTrack? _track;

    public SoundData(ReadOnlyMemory<byte> file) => _file = file;

    private SoundData(OpusHead head) => Take(head);

    public string Name { get; init; } = "";

    /// <exception cref="InvalidDataException">The file can't be played.</exception>
    public OpusHead Head => _head ?? Take(OpusHead.Read(new OggPages(_file)));

    public static SoundData Silence() => new(new OpusHead(2, 0, 1, PieceFrames, new byte[PieceFrames * 2 * sizeof(short)]));

    /// <summary>
    /// Fills at most to the end of a piece and answers the number of frames:
    /// 0 at the end, and while the decoder hasn't got there.
    /// </summary>
    public int Read(long frame, Span<float> into)
    {
        if (frame >= Head.Length)
        {
            return 0;
        }

        int index = (int)(frame / PieceFrames);
        Forget(index - 1);
        for (int ahead = index; ahead <= index + PiecesAhead && ahead < _pieces.Length; ahead++)
        {
            Ask(ahead);
        }

        if (Volatile.Read(ref _pieces[index]) is not { } piece)
        {
            return 0;
        }

        var samples = piece.Samples[((int)(frame % PieceFrames) * Head.Channels)..];
        int count = Math.Min(into.Length, samples.Length);
        for (int i = 0; i < count; i++)
        {
            into[i] = samples[i] / (float)short.MaxValue;
        }

        GC.KeepAlive(piece);
        return count / Head.Channels;
    }

    /// <summary>To read it on one's own.</summary>
    public OpusTrack Open() => new(_file);

    /// <summary>A voice that still plays it goes on.</summary>
    public void Dispose() => SoundDecoder.Do(CloseTrack);

    private OpusHead Take(OpusHead head)
    {
        _head = head;
        _pieces = new SoundPiece?[(head.Length + PieceFrames - 1) / PieceFrames];
        _asked = new bool[_pieces.Length];
        var opening = MemoryMarshal.Cast<byte, short>(head.Opening.Span);
        for (int index = 0; index < _pieces.Length && opening.Length >= SamplesOf(index); index++)
        {
            var piece = _pieces[index] = new SoundPiece(SamplesOf(index));
            opening[..SamplesOf(index)].CopyTo(piece.Samples);
            GC.KeepAlive(piece);
            _asked[index] = true;
            opening = opening[SamplesOf(index)..];
            _opened = index + 1;
        }

        return head;
    }

    private int SamplesOf(int index) => (int)Math.Min(PieceFrames, Head.Length - ((long)index * PieceFrames)) * Head.Channels;

    /// <summary>The opening stays: a loop comes back to it.</summary>
    private void Forget(int index)
    {
        if (Head.Length > LongestKept && index >= _opened && Interlocked.Exchange(ref _pieces[index], null) is { } piece)
        {
            piece.Free();
            _asked[index] = false;
        }
    }

    private void Ask(int index)
    {
        if (!_asked[index])
        {
            _asked[index] = true;
            SoundDecoder.Do(() => Decode(index));
        }
    }

    private void Decode(int index)
    {
        _track ??= new OpusTrack(_file);
        if (_track.Position != (long)index * PieceFrames)
        {
            _track.Seek((long)index * PieceFrames);
        }

        Span<float> samples = stackalloc float[SamplesOf(index)];
        _track.Read(samples);
        var piece = new SoundPiece(samples.Length);
        var into = piece.Samples;
        for (int i = 0; i < into.Length; i++)
        {
            into[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        }

        Volatile.Write(ref _pieces[index], piece);
        if (index == _pieces.Length - 1)
        {
            CloseTrack();
        }
    }

    private void CloseTrack()
    {
        _track?.Dispose();
        _track = null;
    }
}
