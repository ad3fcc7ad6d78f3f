using System.Numerics;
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

    private readonly GL _gl;
    private readonly uint[] _bound = new uint[Units];
    private readonly uint _white;
    private readonly TextureMinFilter _smaller;
    private readonly bool _makesRoomAtOnce;
    // This many new pictures are decoded side by side; then their memory is freed.
    private const int DecodedAtOnce = 8;

    private readonly List<Texture> _new = [];
    private int _active = -1;

    /// <param name="mixLevels">A picture drawn small is mixed from the two nearest of its smaller copies,
    /// which takes twice the work.</param>
    public Textures(GL gl, bool mixLevels)
    {
        _gl = gl;
        _makesRoomAtOnce = gl.IsExtensionPresent("GL_ARB_texture_storage");
        _smaller = mixLevels ? TextureMinFilter.LinearMipmapLinear : TextureMinFilter.LinearMipmapNearest;
        _white = gl.GenTexture();
        Edit(_white);
        uint pixel = uint.MaxValue;
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, 1, 1, 0, PixelFormat.Rgba,
            PixelType.UnsignedByte, &pixel);
        Filter(TextureMinFilter.Nearest, TextureWrapMode.ClampToEdge);
    }

    /// <summary>The number of the drawn frame. Frames in which nothing moves aren't drawn and don't count.</summary>
    public int Frame { get; set; }

    /// <summary>
    /// The density at which pictures are decoded: that of the window, in steps, so that they aren't decoded again
    /// for every pixel by which the player drags its edge.
    /// </summary>
    public float Density { get; private set; } = 1;

    public void FitTo(float pixelsPerUnit) => Density = MathF.Max(1, MathF.Ceiling((pixelsPerUnit - 0.01f) * 4) / 4);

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

    /// <summary>
    /// Takes over the pictures that come into view for the first time:
    /// decoded one after the other, they would hold up the frame.
    /// </summary>
    public void TakeNew(DrawList items)
    {
        _new.Clear();
        for (int i = 0; i < items.Count; i++)
        {
            ref readonly var item = ref items[i];
            if ((item.Texture ?? item.Material.MainTexture) is { File: not null, IsDestroyed: false } texture
                && CopyOf(texture) is null && !_new.Contains(texture))
            {
                _new.Add(texture);
            }
        }

        for (int first = 0; first < _new.Count; first += DecodedAtOnce)
        {
            var wave = _new.Slice(first, Math.Min(DecodedAtOnce, _new.Count - first));
            var decoded = wave.ConvertAll(texture => Task.Run(() => ReadWhole(texture)));

            // A driver without a card makes room as slowly as a picture is decoded, so both go on at once.
            var copies = wave.ConvertAll(Reserve);
            for (int i = 0; i < wave.Count; i++)
            {
                Fill(wave[i], copies[i], decoded[i].GetAwaiter().GetResult());
            }
        }
    }

    private uint Copy(Texture texture)
    {
        if (texture is RenderTarget target)
        {
            return TargetCopy.Of(_gl, this, target).Texture;
        }

        if (CopyOf(texture) is not { } copy)
        {
            copy = Reserve(texture);
            if (texture.Held is var held && held.Width * held.Height < texture.Width * texture.Height)
            {
                Renew(texture, copy, held);
            }
            else
            {
                Fill(texture, copy, ReadWhole(texture));
            }
        }
        else if (!texture.Changed.IsEmpty)
        {
            Renew(texture, copy, texture.Changed);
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

    private void Renew(Texture texture, TextureCopy copy, PixelRect part)
    {
        Edit(copy.Id);
        nint rows = Read(texture, part);
        Upload(part, texture.Height, rows);
        NativeMemory.Free((void*)rows);
        if (copy.HasLevels)
        {
            _gl.GenerateMipmap(TextureTarget.Texture2D);
        }

        copy.HasChanged = true;
        texture.MarkTaken();
    }

    private TextureCopy? CopyOf(Texture texture) =>
        texture.DeviceCopy is TextureCopy copy && copy.IsOf(this) && copy.Size == SizeOf(texture) ? copy : null;

    /// <summary>What was drawn for larger windows than this one takes no more memory than it shows.</summary>
    private (int Width, int Height) SizeOf(Texture texture)
    {
        var part = texture.Version > 0 ? 1 : MathF.Min(1, Density / texture.Density);
        return part < 1 ? ((int)(texture.Width * part), (int)(texture.Height * part)) : (texture.Width, texture.Height);
    }

    /// <summary>Room on the card for a picture that isn't there yet, or in another size.</summary>
    private TextureCopy Reserve(Texture texture)
    {
        texture.DeviceCopy?.Dispose();
        var size = SizeOf(texture);
        var copy = new TextureCopy(this, _gl.GenTexture())
        {
            Size = size,
            HasLevels = texture.Smooth && texture.Version == 0,
            Repeat = texture.Repeat,
            HasChanged = texture.Version > 0,
            LastFrame = Frame,
        };
        texture.DeviceCopy = copy;
        Edit(copy.Id);
        var (width, height) = ((uint)size.Width, (uint)size.Height);
        int levels = copy.HasLevels ? BitOperations.Log2(Math.Max(width, height)) + 1 : 1;
        if (_makesRoomAtOnce)
        {
            _gl.TexStorage2D(TextureTarget.Texture2D, (uint)levels, SizedInternalFormat.Rgba8, width, height);
        }
        else
        {
            for (int level = 0; level < levels; level++)
            {
                _gl.TexImage2D(TextureTarget.Texture2D, level, InternalFormat.Rgba8, Math.Max(width >> level, 1),
                    Math.Max(height >> level, 1), 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
            }
        }

        Filter(copy.HasLevels ? _smaller : texture.Smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest,
            texture.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        return copy;
    }

    /// <param name="rows">The whole picture as <see cref="ReadWhole"/> made it. Their memory is given back.</param>
    private void Fill(Texture texture, TextureCopy copy, nint rows)
    {
        Edit(copy.Id);
        var (width, height) = copy.Size;
        Upload(new PixelRect(0, 0, width, height), height, rows);
        if (copy.HasLevels)
        {
            UploadLevels(rows, width, height);
        }

        NativeMemory.Free((void*)rows);
        texture.MarkTaken();
    }

    private nint ReadWhole(Texture texture)
    {
        var (width, height) = SizeOf(texture);
        return Read(texture, new PixelRect(0, 0, width, height), width < texture.Width);
    }

    /// <summary>
    /// Pixels as the card wants them, in memory that the caller gives back: its rows go upwards, and alpha is multiplied in
    /// so that edges blend without seams.
    /// </summary>
    /// <param name="smaller">The whole picture in this smaller size, not a part of it.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static nint Read(Texture texture, PixelRect part, bool smaller = false)
    {
        int size = part.Width * part.Height;
        void* memory = NativeMemory.Alloc((nuint)size, (nuint)sizeof(Color32));
        var rows = new Span<Color32>(memory, size);
        try
        {
            if (smaller)
            {
                texture.DecodeSmaller(part.Width, part.Height, rows);
            }
            else
            {
                texture.CopyTo(part, rows);
            }
        }
        catch
        {
            NativeMemory.Free(memory);
            throw;
        }

        for (int top = 0, bottom = part.Width * (part.Height - 1); top <= bottom; top += part.Width, bottom -= part.Width)
        {
            Span<Color32> upper = rows.Slice(top, part.Width), lower = rows.Slice(bottom, part.Width);
            for (int x = 0; x < upper.Length; x++)
            {
                (upper[x], lower[x]) = (Multiplied(lower[x]), Multiplied(upper[x]));
            }
        }

        return (nint)memory;
    }

    private void Upload(PixelRect part, int height, nint rows)
    {
        _gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        _gl.TexSubImage2D(TextureTarget.Texture2D, 0, part.X, height - part.Y - part.Height, (uint)part.Width,
            (uint)part.Height, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)rows);
    }

    /// <summary>
    /// The smaller copies of the picture that was just uploaded.
    /// A driver without a card takes many times as long for them.
    /// </summary>
    private void UploadLevels(nint rows, int width, int height)
    {
        var pixels = new Span<uint>((void*)rows, width * height);
        for (int level = 1; width > 1 || height > 1; level++)
        {
            (width, height) = Halving.InPlace(pixels, width, height);
            _gl.TexSubImage2D(TextureTarget.Texture2D, level, 0, 0, (uint)width, (uint)height, PixelFormat.Rgba,
                PixelType.UnsignedByte, (void*)rows);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Color32 Multiplied(Color32 c) => c.A == 255 ? c : new(Share(c.R, c.A), Share(c.G, c.A), Share(c.B, c.A), c.A);

    private static byte Share(byte part, byte alpha) => (byte)(((part * alpha) + 127) / 255);

    public void Filter(TextureMinFilter smaller, TextureWrapMode wrap)
    {
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)smaller);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter,
            (int)(smaller == TextureMinFilter.Nearest ? GLEnum.Nearest : GLEnum.Linear));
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

        public (int Width, int Height) Size { get; init; }

        public bool HasLevels { get; set; }

        public bool Repeat { get; set; }

        /// <summary>What changes now and then is soon needed again.</summary>
        public bool HasChanged { get; set; }

        public int LastFrame { get; set; }

        public int FramesUnused => HasChanged ? 0 : _owner.Frame - LastFrame;

        protected override void Free() => _owner.Free(id);
    }
}
