using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// What lies still at the bottom of a window's picture, such as a painted landscape behind drifting petals:
/// a processor that draws copies it instead of painting all its layers again.
/// </summary>
internal sealed class StillGround(GL gl) : IDisposable
{
    // The mark of the picture after each item, in this frame and in the last.
    private List<ulong> _marks = [];
    private List<ulong> _before = [];
    private (int Items, ulong Mark) _kept;
    private (int Width, int Height) _size;
    private uint _frame;
    private uint _colour;

    /// <summary>How many items lie still if the copy doesn't show them all: it is made again after these. Otherwise 0.</summary>
    public int Due { get; private set; }

    /// <summary>Brings the copy into the window if it still holds, and answers how many items it shows.</summary>
    public int Recall(CameraView view)
    {
        (_marks, _before) = (_before, _marks);
        Mark(view);
        int still = 0;
        while (still < Math.Min(_marks.Count, _before.Count) && _marks[still] == _before[still])
        {
            still++;
        }

        if (_kept.Items > _marks.Count || _kept.Items == 0 || _marks[_kept.Items - 1] != _kept.Mark)
        {
            _kept = default;
        }

        Due = still > _kept.Items ? still : 0;
        if (_kept.Items > 0)
        {
            Copy(_frame, 0);
        }

        return _kept.Items;
    }

    /// <summary>The window shows what is <see cref="Due"/>.</summary>
    public void Keep(CameraView view)
    {
        if (_size != (view.Width, view.Height))
        {
            Build(view.Width, view.Height);
        }

        Copy(0, _frame);
        _kept = (Due, _marks[Due - 1]);
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(_frame);
        gl.DeleteRenderbuffer(_colour);
    }

    private void Mark(CameraView view)
    {
        _marks.Clear();
        var mark = new PictureMark();
        mark.TakeWhole(view.ViewProjection);
        mark.TakeWhole(view.Back);
        mark.Take(view.Width, view.Height, Shader.Shared.Version);
        for (int i = 0; i < view.Items.Count && view.Items[i].Kind == DrawKind.Quads; i++)
        {
            mark.Take(in view.Items[i]);
            if (mark.Moves)
            {
                return;
            }

            _marks.Add(mark.Sum);
        }
    }

    private void Copy(uint from, uint to)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.BlitFramebuffer(0, 0, _size.Width, _size.Height, 0, 0, _size.Width, _size.Height, ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    private void Build(int width, int height)
    {
        Dispose();
        _size = (width, height);
        _colour = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _colour);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Rgba8, (uint)width, (uint)height);
        _frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
            RenderbufferTarget.Renderbuffer, _colour);
    }
}
