using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>What the sun sees: how far its light gets. Everything behind lies in shadow.</summary>
internal sealed unsafe class SunPicture : IDisposable
{
    public const int Size = 2048;

    private readonly GL _gl;
    private readonly Textures _textures;
    private readonly uint _depth;
    private readonly uint _frame;

    public SunPicture(GL gl, Textures textures)
    {
        _gl = gl;
        _textures = textures;
        _depth = gl.GenTexture();
        textures.Edit(_depth, ShaderProgram.ShadowUnit);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, Size, Size, 0, PixelFormat.DepthComponent,
            PixelType.UnsignedInt, null);
        textures.Filter(TextureMinFilter.Linear, TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)GLEnum.Lequal);
        _frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment,
            TextureTarget.Texture2D, _depth, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
    }

    /// <summary>The caller then draws what throws shadows.</summary>
    public void Begin()
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        _gl.Viewport(0, 0, Size, Size);
        _gl.Clear(ClearBufferMask.DepthBufferBit);

        // Slopes would throw shadows on themselves.
        _gl.Enable(EnableCap.PolygonOffsetFill);
        _gl.PolygonOffset(2, 4);
    }

    public void End() => _gl.Disable(EnableCap.PolygonOffsetFill);

    public void Dispose()
    {
        _gl.DeleteFramebuffer(_frame);
        _textures.Free(_depth);
    }
}
