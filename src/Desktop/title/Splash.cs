using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Keeps the title picture at the window's size and copies it into the frame.</summary>
internal sealed unsafe class Splash(GL gl, Textures textures) : IDisposable
{
    private readonly uint _texture = gl.GenTexture();
    private readonly uint _frame = gl.GenFramebuffer();
    private (int Width, int Height) _size;

    public void Draw(int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _frame);
        if (_size != (width, height))
        {
            using var picture = TitlePicture.Draw(width, height);
            textures.Edit(_texture);
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)picture.GetPixels());
            gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, _texture, 0);
            _size = (width, height);
        }

        // The picture's first row is its top, the frame's first row its bottom.
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(0, 0, width, height, 0, height, width, 0, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(_frame);
        textures.Free(_texture);
    }
}
