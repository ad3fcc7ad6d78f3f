using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Brings pictures to the graphics card when they are first drawn, and keeps track of what is bound where.</summary>
internal sealed unsafe class Textures : IDisposable
{
    private const int Units = 16;

    // Uploads have a place of their own, so that they don't take away a picture that was just bound for drawing.
    private const int EditUnit = Units - 1;

    private readonly GL _gl;
    private readonly uint[] _bound = new uint[Units];
    private readonly uint _white;
    private readonly TextureMinFilter _smaller;
    private byte[] _rows = [];
    private int _active = -1;

    /// <param name="mixLevels">A picture drawn small is mixed from the two nearest of its smaller copies, which takes twice the work.</param>
    public Textures(GL gl, bool mixLevels)
    {
        _gl = gl;
        _smaller = mixLevels ? TextureMinFilter.LinearMipmapLinear : TextureMinFilter.LinearMipmapNearest;
        _white = gl.GenTexture();
        Edit(_white);
        uint pixel = uint.MaxValue;
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, 1, 1, 0, PixelFormat.Rgba, PixelType.UnsignedByte, &pixel);
        Filter(TextureMinFilter.Nearest, TextureWrapMode.ClampToEdge);
    }

    /// <summary>The context has ended, and with it everything the card held.</summary>
    public bool Closed { get; private set; }

    /// <summary>A material without a picture is drawn in its colour alone.</summary>
    public void Bind(int unit, Texture? texture) => Bind(unit, texture is null || texture.IsDestroyed ? _white : Copy(texture));

    public void Bind(int unit, uint id)
    {
        if (_bound[unit] == id)
        {
            return;
        }

        Activate(unit);
        _gl.BindTexture(TextureTarget.Texture2D, id);
        _bound[unit] = id;
    }

    /// <summary>The next calls that change a texture change this one.</summary>
    public void Edit(uint id, int unit = EditUnit)
    {
        Bind(unit, id);
        Activate(unit);
    }

    private void Activate(int unit)
    {
        if (_active != unit)
        {
            _gl.ActiveTexture(TextureUnit.Texture0 + unit);
            _active = unit;
        }
    }

    public void Free(uint id)
    {
        _bound.AsSpan().Replace(id, 0u);
        _gl.DeleteTexture(id);
    }

    public void Dispose()
    {
        _gl.DeleteTexture(_white);
        Closed = true;
    }

    private uint Copy(Texture texture)
    {
        if (texture is RenderTarget target)
        {
            return TargetCopy.Of(_gl, this, target).Texture;
        }

        if (texture.DeviceCopy is not TextureCopy copy || !copy.IsOf(this))
        {
            texture.DeviceCopy = copy = new TextureCopy(this, _gl.GenTexture());
            Edit(copy.Id);
            _gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
            Upload(texture, new PixelRect(0, 0, texture.Width, texture.Height));
            copy.HasLevels = texture.Smooth && texture.Version == 0;
            if (copy.HasLevels)
            {
                _gl.GenerateMipmap(TextureTarget.Texture2D);
            }

            Filter(copy.HasLevels ? _smaller : texture.Smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest, texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
            copy.Repeat = texture.Repeat;
            texture.MarkTaken();
        }
        else if (!texture.Changed.IsEmpty)
        {
            Edit(copy.Id);
            Upload(texture, texture.Changed);
            if (copy.HasLevels)
            {
                _gl.GenerateMipmap(TextureTarget.Texture2D);
            }

            texture.MarkTaken();
        }
        else if (copy.Repeat != texture.Repeat)
        {
            copy.Repeat = texture.Repeat;
            Edit(copy.Id);
            Wrap(texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        }

        return copy.Id;
    }

    /// <summary>The card's rows go upwards, and its alpha is multiplied in so that edges blend without seams.</summary>
    private void Upload(Texture texture, PixelRect part)
    {
        int size = part.Width * part.Height * 4;
        if (_rows.Length < size)
        {
            _rows = new byte[size];
        }

        var pixels = texture.Pixels;
        for (int y = 0; y < part.Height; y++)
        {
            var from = pixels.AsSpan(((part.Y + y) * texture.Width) + part.X, part.Width);
            var to = _rows.AsSpan((part.Height - 1 - y) * part.Width * 4);
            for (int x = 0; x < from.Length; x++)
            {
                var c = from[x];
                int at = x * 4;
                to[at + 3] = c.A;
                to[at + 2] = Share(c.B, c.A);
                to[at + 1] = Share(c.G, c.A);
                to[at] = Share(c.R, c.A);
            }
        }

        _gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        fixed (byte* rows = _rows)
        {
            _gl.TexSubImage2D(TextureTarget.Texture2D, 0, part.X, texture.Height - part.Y - part.Height, (uint)part.Width, (uint)part.Height, PixelFormat.Rgba, PixelType.UnsignedByte, rows);
        }
    }

    private static byte Share(byte part, byte alpha) => alpha == 255 ? part : (byte)(((part * alpha) + 127) / 255);

    public void Filter(TextureMinFilter smaller, TextureWrapMode wrap)
    {
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)smaller);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)(smaller == TextureMinFilter.Nearest ? GLEnum.Nearest : GLEnum.Linear));
        Wrap(wrap);
    }

    private void Wrap(TextureWrapMode wrap)
    {
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)wrap);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)wrap);
    }

    private sealed class TextureCopy(Textures owner, uint id) : CardCopy(owner)
    {
        private readonly Textures _owner = owner;

        public uint Id => id;

        public bool HasLevels { get; set; }

        public bool Repeat { get; set; }

        protected override void Free() => _owner.Free(id);
    }
}
