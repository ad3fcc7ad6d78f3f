using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Samples outside the collector's heap: there, every few megabytes of them made it stop the whole game.</summary>
internal sealed unsafe class SoundPiece(int length)
{
    private short* _first = (short*)NativeMemory.Alloc((nuint)length, sizeof(short));

    ~SoundPiece() => NativeMemory.Free(_first);

    /// <summary>Frees the samples at once, when nobody reads them any more.</summary>
    public void Free()
    {
        NativeMemory.Free(_first);
        _first = null;
    }

    /// <summary>Valid for as long as the piece is kept alive.</summary>
    public Span<short> Samples => new(_first, length);
}
