using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Brings pictures to the graphics card when they are first drawn, and keeps track of what is bound where.</summary>
internal sealed unsafe class Textures : IDisposable
{
    private const int Units = 16;

    // Uploads have a place of their own, so that they don't take away a picture that was just bound for drawing.
    private const int EditUnit = Units - 1;

    // Pixels of the largest atlas and more. What isn't written to takes no memory.
    private const int UsualRoom = 2048 * 3072;

    // Who comes back to a window within so many frames finds its pictures ready.
    private const int FramesKept = 300;

    private readonly GL _gl;
    private readonly uint[] _bound = new uint[Units];
    private readonly uint _white;
    private readonly TextureMinFilter _smaller;
    private Color32[] _rows = [];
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

    /// <summary>The number of the frame that is drawn. Those in which nothing moves aren't.</summary>
    public int Frame { get; set; }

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
                UploadLevels(texture.Width, texture.Height);
            }

            Filter(copy.HasLevels ? _smaller : texture.Smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest, texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
            (copy.Repeat, copy.HasChanged) = (texture.Repeat, texture.Version > 0);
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

            copy.HasChanged = true;
            texture.MarkTaken();
        }
        else if (copy.Repeat != texture.Repeat)
        {
            copy.Repeat = texture.Repeat;
            Edit(copy.Id);
            Wrap(texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        }

        copy.LastFrame = Frame;
        return copy.Id;
    }

    /// <summary>The card's rows go upwards, and its alpha is multiplied in so that edges blend without seams.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Upload(Texture texture, PixelRect part)
    {
        int size = part.Width * part.Height;
        if (_rows.Length < size)
        {
            _rows = GC.AllocateUninitializedArray<Color32>(Math.Max(size, UsualRoom));
        }

        texture.CopyTo(part, _rows);
        for (int top = 0, bottom = size - part.Width; top <= bottom; top += part.Width, bottom -= part.Width)
        {
            Span<Color32> upper = _rows.AsSpan(top, part.Width), lower = _rows.AsSpan(bottom, part.Width);
            for (int x = 0; x < upper.Length; x++)
            {
                (upper[x], lower[x]) = (Multiplied(lower[x]), Multiplied(upper[x]));
            }
        }

        _gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        fixed (Color32* rows = _rows)
        {
            _gl.TexSubImage2D(TextureTarget.Texture2D, 0, part.X, texture.Height - part.Y - part.Height, (uint)part.Width, (uint)part.Height, PixelFormat.Rgba, PixelType.UnsignedByte, rows);
        }
    }

    /// <summary>The smaller copies of the picture that was just uploaded. A driver without a card takes many times as long for them.</summary>
    private void UploadLevels(int width, int height)
    {
        for (int level = 1; width > 1 || height > 1; level++)
        {
            (width, height) = Halving.InPlace(MemoryMarshal.Cast<Color32, uint>(_rows.AsSpan()), width, height);
            fixed (Color32* rows = _rows)
            {
                _gl.TexImage2D(TextureTarget.Texture2D, level, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, rows);
            }
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Color32 Multiplied(Color32 c) => c.A == 255 ? c : new(Share(c.R, c.A), Share(c.G, c.A), Share(c.B, c.A), c.A);

    private static byte Share(byte part, byte alpha) => (byte)(((part * alpha) + 127) / 255);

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

    private sealed class TextureCopy(Textures owner, uint id) : CardCopy(owner), IRenewable
    {
        private readonly Textures _owner = owner;

        public uint Id => id;

        public bool HasLevels { get; set; }

        public bool Repeat { get; set; }

        /// <summary>What changes now and then is soon needed again.</summary>
        public bool HasChanged { get; set; }

        public int LastFrame { get; set; }

        public bool IsIdle => !HasChanged && _owner.Frame - LastFrame > FramesKept;

        protected override void Free() => _owner.Free(id);
    }
}
