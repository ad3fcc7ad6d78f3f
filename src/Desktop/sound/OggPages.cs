using System.Buffers.Binary;

namespace Desktop;

/// <summary>Walks the packets of the first stream in an Ogg file that lies in memory.</summary>
internal sealed class OggPages
{
    private const int HeaderSize = 27;
    private readonly ReadOnlyMemory<byte> _file;
    private readonly List<Page> _pages = [];
    private int _page;
    private int _segment;
    private int _at;

    private sealed record Page(int Table, int Segments, int Body, long Granule, bool Continued);

    /// <exception cref="InvalidDataException">This is no Ogg file or it ends too early.</exception>
    public OggPages(ReadOnlyMemory<byte> file)
    {
        _file = file;
        uint? serial = null;
        for (int at = 0; at < file.Length;)
        {
            var rest = file.Span[at..];
            if (rest.Length < HeaderSize || !rest.StartsWith("OggS"u8) || rest.Length < HeaderSize + rest[26])
            {
                throw new InvalidDataException("This is no whole Ogg file.");
            }

            int segments = rest[26];
            int body = 0;
            foreach (byte length in rest.Slice(HeaderSize, segments))
            {
                body += length;
            }

            if (rest.Length < HeaderSize + segments + body)
            {
                throw new InvalidDataException("This Ogg file ends in the middle of a page.");
            }

            uint stream = BinaryPrimitives.ReadUInt32LittleEndian(rest[14..]);
            serial ??= stream;
            if (stream == serial)
            {
                long granule = BinaryPrimitives.ReadInt64LittleEndian(rest[6..]);
                LastGranule = Math.Max(LastGranule, granule);
                _pages.Add(new Page(at + HeaderSize, segments, at + HeaderSize + segments, granule, (rest[5] & 1) != 0));
            }

            at += HeaderSize + segments + body;
        }

        Rewind();
    }

    /// <summary>The end of the stream, counted in its samples.</summary>
    public long LastGranule { get; }

    public void Rewind() => Open(0);

    /// <summary>
    /// Goes to the last page that starts with a packet of its own at or before a sample,
    /// and answers where that is.
    /// </summary>
    public long Seek(long granule)
    {
        int next = _pages.Count - 1;
        while (next > 0 && (_pages[next].Continued || _pages[next - 1].Granule < 0 || _pages[next - 1].Granule > granule))
        {
            next--;
        }

        Open(next);
        return next == 0 ? 0 : _pages[next - 1].Granule;
    }

    /// <summary>The next packet; only one that spans segments of several pages is copied. Null at the end.</summary>
    public ReadOnlyMemory<byte>? Next()
    {
        byte[] begun = [];
        while (_page < _pages.Count)
        {
            int start = _at;
            bool whole = SkipSegments();
            var part = _file[start.._at];
            if (whole)
            {
                return begun.Length == 0 ? part : (byte[])[.. begun, .. part.Span];
            }

            begun = [.. begun, .. part.Span];
            Open(_page + 1);
        }

        return null;
    }

    private void Open(int page)
    {
        _page = page;
        _segment = 0;
        _at = page < _pages.Count ? _pages[page].Body : 0;
    }

    /// <summary>Passes over one packet; false if the page ends before it does.</summary>
    private bool SkipSegments()
    {
        var page = _pages[_page];
        while (_segment < page.Segments)
        {
            byte length = _file.Span[page.Table + _segment++];
            _at += length;
            if (length < 255)
            {
                return true;
            }
        }

        return false;
    }
}
