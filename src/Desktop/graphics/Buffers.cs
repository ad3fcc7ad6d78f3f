using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>The two calls that every vertex layout repeats.</summary>
internal static unsafe class Buffers
{
    /// <summary>An attribute that lies at an offset in vertices of type T. Bytes are read as 0 to 1.</summary>
    public static void Attribute<T>(
        this GL gl, uint place, int parts, VertexAttribPointerType type, int offset, bool perInstance = false)
        where T : unmanaged
    {
        gl.EnableVertexAttribArray(place);
        gl.VertexAttribPointer(place, parts, type, type == VertexAttribPointerType.UnsignedByte, (uint)sizeof(T), (void*)offset);
        if (perInstance)
        {
            gl.VertexAttribDivisor(place, 1);
        }
    }

    /// <summary>Replaces what a buffer holds.</summary>
    public static void Fill<T>(this GL gl, BufferTargetARB target, uint buffer, ReadOnlySpan<T> data, BufferUsageARB usage)
        where T : unmanaged
    {
        gl.BindBuffer(target, buffer);
        fixed (T* first = data)
        {
            gl.BufferData(target, (nuint)(data.Length * sizeof(T)), first, usage);
        }
    }

    public static void Fill<T>(this GL gl, BufferTargetARB target, uint buffer, Span<T> data, BufferUsageARB usage)
        where T : unmanaged => gl.Fill(target, buffer, (ReadOnlySpan<T>)data, usage);
}
