using System.Buffers;
using System.IO.MemoryMappedFiles;

namespace Engine;

/// <summary>A stretch of a file of which only the pages that are read take memory. It outlives the file's stream.</summary>
internal sealed unsafe class MappedBytes : MemoryManager<byte>
{
    private readonly MemoryMappedViewAccessor _view;
    private readonly int _length;

    public MappedBytes(FileStream file, long offset, int length)
    {
        using var map = MemoryMappedFile.CreateFromFile(file, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None,
            leaveOpen: true);
        _view = map.CreateViewAccessor(offset, length, MemoryMappedFileAccess.Read);
        _length = length;
    }

    /// <summary>On Windows no update could replace a file that is mapped.</summary>
    public static bool IsHarmless => !OperatingSystem.IsWindows();

    private byte* Start => (byte*)_view.SafeMemoryMappedViewHandle.DangerousGetHandle() + _view.PointerOffset;

    public Stream Open() => new UnmanagedMemoryStream(_view.SafeMemoryMappedViewHandle, _view.PointerOffset, _length);

    public override Span<byte> GetSpan() => new(Start, _length);

    public override MemoryHandle Pin(int elementIndex = 0) => new(Start + elementIndex);

    public override void Unpin()
    {
    }

    protected override void Dispose(bool disposing) => _view.Dispose();
}
