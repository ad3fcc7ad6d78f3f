using Silk.NET.OpenGL;
using SkiaSharp;

namespace Desktop;

/// <summary>Keeps the title picture at the window's size and copies it into the frame.</summary>
internal sealed unsafe class Splash(GL gl, Textures textures) : IDisposable
{
    private readonly uint _texture = gl.GenTexture();
    private readonly uint _frame = gl.GenFramebuffer();
    private static Task<SKBitmap>? _begun;
    private (int Width, int Height) _size;

    /// <summary>Draws the picture while the window is being opened.</summary>
    public static void Begin(int width, int height) => _begun = Task.Run(() => TitlePicture.Draw(width, height));

    public void Draw(int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _frame);
        if (_size != (width, height))
        {
            using var picture = Picture(width, height);
            textures.Edit(_texture);
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba,
                PixelType.UnsignedByte, (void*)picture.GetPixels());
            gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0,
                TextureTarget.Texture2D, _texture, 0);
            _size = (width, height);
        }

        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    private static SKBitmap Picture(int width, int height)
    {
        var begun = _begun?.Result;
        _begun = null;
        if (begun != null && (begun.Width, begun.Height) == (width, height))
        {
            return begun;
        }

        begun?.Dispose();
        return TitlePicture.Draw(width, height);
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(_frame);
        textures.Free(_texture);
    }
}
