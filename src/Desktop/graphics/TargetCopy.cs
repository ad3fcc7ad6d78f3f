using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>What cameras draw into on the graphics card: a picture, with depth unless it asks for none.</summary>
internal sealed unsafe class TargetCopy : CardCopy
{
    private readonly GL _gl;
    private readonly Textures _textures;
    private readonly uint _depth;

    private TargetCopy(GL gl, Textures textures, RenderTarget target)
        : base(textures)
    {
        _gl = gl;
        _textures = textures;
        var (width, height) = ((uint)target.Width, (uint)target.Height);
        Texture = gl.GenTexture();
        textures.Edit(Texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, width, height, 0, PixelFormat.Rgba,
            PixelType.UnsignedByte, null);
        textures.Filter(TextureMinFilter.Linear, TextureWrapMode.ClampToEdge);
        if (target.DepthBits > 0)
        {
            _depth = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _depth);
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.DepthComponent24, width, height);
        }

        Frame = gl.GenFramebuffer();
        int bound = gl.GetInteger(GetPName.DrawFramebufferBinding);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D, Texture, 0);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment,
            RenderbufferTarget.Renderbuffer, _depth);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);

        // A picture may first be met while another frame is drawn.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, (uint)bound);
    }

    public uint Texture { get; }

    public uint Frame { get; }

    public static TargetCopy Of(GL gl, Textures textures, RenderTarget target)
    {
        if (target.DeviceCopy is not TargetCopy copy || !copy.IsOf(textures))
        {
            target.DeviceCopy = copy = new TargetCopy(gl, textures, target);
        }

        return copy;
    }

    protected override void Free()
    {
        _gl.DeleteFramebuffer(Frame);
        _gl.DeleteRenderbuffer(_depth);
        _textures.Free(Texture);
    }
}
