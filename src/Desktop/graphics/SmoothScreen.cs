using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Where the cameras draw for the window: the window itself, or a picture with several samples for each pixel.</summary>
internal sealed class SmoothScreen(GL gl) : IDisposable
{
    private const uint Samples = 4;
    private uint _colour;
    private uint _depth;
    private uint _frame;
    private (int Width, int Height) _size;
    private bool _works;

    /// <summary>0 is the window.</summary>
    public uint Frame { get; private set; }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public void Begin(int width, int height, bool smooth)
    {
        (Width, Height) = (width, height);
        if (smooth && _size != (width, height))
        {
            Build(width, height);
        }

        Frame = smooth && _works ? _frame : 0;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Frame);
    }

    /// <summary>Brings what is drawn so far into the window and answers the window's frame.</summary>
    public uint Settle()
    {
        if (Frame != 0)
        {
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Frame);
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
            gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit,
                BlitFramebufferFilter.Nearest);
        }

        return 0;
    }

    /// <summary>The frame is in the window, where what follows is drawn and read.</summary>
    public void End()
    {
        Frame = Settle();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Frame);
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(_frame);
        gl.DeleteRenderbuffer(_colour);
        gl.DeleteRenderbuffer(_depth);
    }

    private void Build(int width, int height)
    {
        Dispose();
        _size = (width, height);
        _colour = Layer(InternalFormat.Rgba8);
        _depth = Layer(InternalFormat.DepthComponent24);
        _frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
            RenderbufferTarget.Renderbuffer, _colour);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment,
            RenderbufferTarget.Renderbuffer, _depth);

        // A driver that lacks the samples or the memory for them draws with hard edges.
        _works = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) == GLEnum.FramebufferComplete;
    }

    private uint Layer(InternalFormat format)
    {
        uint layer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, layer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, Samples, format, (uint)_size.Width,
            (uint)_size.Height);
        return layer;
    }
}
