using System.Numerics;

namespace Engine;

/// <summary>
/// A picture. Its pixels are decoded when first asked for. Pixel rows go from the top;
/// in texture coordinates v = 0 is the bottom edge, for pictures and render targets alike. Alpha is not multiplied in.
/// </summary>
public class Texture : Asset
{
    private readonly bool _beganBlank;
    private Color32[]? _pixels;
    private PixelRect _written;

    public Texture(int width, int height, Color32[]? pixels = null)
    {
        Width = width;
        Height = height;
        _pixels = pixels;
        _beganBlank = pixels is null;
    }

    /// <summary>A picture in PNG, WebP or JPEG form whose size is known already.</summary>
    public Texture(byte[] file, int width, int height) : this(width, height) => File = file;

    /// <summary>Of an encoded picture; throws <see cref="InvalidDataException"/> when it can't be read.</summary>
    public static Texture FromFile(byte[] file, string name = "")
    {
        var (width, height) = Pictures.ReadSize(file);
        return new Texture(file, width, height) { Name = name };
    }

    /// <summary>Whether a file holds the whole picture: one from outside the game may be cut off.</summary>
    public static bool IsWhole(byte[] file) => Pictures.IsWhole(file);

    public int Width { get; }

    public int Height { get; }

    /// <summary>Pixels for one unit of the screen: pictures of more than 1 stay sharp in a window larger than the design.</summary>
    public float Density { get; set; } = 1;

    /// <summary>As large as it was meant to be seen, in units of the screen.</summary>
    public Vector2 OwnSize => new Vector2(Width, Height) / Density;

    /// <summary>Outside 0 to 1 the picture starts again; otherwise its edge goes on.</summary>
    public bool Repeat { get; set; }

    /// <summary>Blends between pixels when drawn larger.</summary>
    public bool Smooth { get; set; } = true;

    /// <summary>The encoded picture that it was read from.</summary>
    public byte[]? File { get; }

    /// <summary>Grows with each change of pixels.</summary>
    public int Version { get; private set; }

    /// <summary>What has changed since the device last took it, from the top left; empty if nothing has.</summary>
    public PixelRect Changed { get; private set; }

    /// <summary>What the device has to hold: of a picture that began blank, only what was written since.</summary>
    public PixelRect Held => _beganBlank && File is null && Version > 0 ? _written : new(0, 0, Width, Height);

    public Color32[] Pixels
    {
        get => _pixels ??= File is null ? new Color32[Width * Height] : Pictures.Decode(File, Width, Height);
        set
        {
            if (value.Length != Width * Height)
            {
                throw new ArgumentException($"{Width} x {Height} pixels are wanted, not {value.Length}.");
            }
            _pixels = value;
            MarkChanged(new PixelRect(0, 0, Width, Height));
        }
    }

    /// <summary>Writes a part of the picture; the device then takes over only that part.</summary>
    public void SetPixels(PixelRect part, ReadOnlySpan<Color32> pixels)
    {
        var all = Pixels;
        for (var y = 0; y < part.Height; y++)
        {
            pixels.Slice(y * part.Width, part.Width).CopyTo(all.AsSpan((part.Y + y) * Width + part.X));
        }
        MarkChanged(part);
    }

    /// <summary>
    /// A part's pixels, row after row. A whole picture that is still encoded is decoded right there, and stays encoded.
    /// </summary>
    public void CopyTo(PixelRect part, Span<Color32> pixels)
    {
        if (_pixels is null && File is not null && part == new PixelRect(0, 0, Width, Height))
        {
            Pictures.Decode(File, Width, Height, pixels);
            return;
        }
        for (var y = 0; y < part.Height; y++)
        {
            Pixels.AsSpan((part.Y + y) * Width + part.X, part.Width).CopyTo(pixels[(y * part.Width)..]);
        }
    }

    /// <summary>The whole picture of a WebP file, made smaller while it is decoded.</summary>
    public void DecodeSmaller(int width, int height, Span<Color32> pixels) => Pictures.DecodeSmaller(File!, width, height, pixels);

    /// <summary>For the device, once it has its copy. Pixels that can be decoded again are dropped.</summary>
    public void MarkTaken()
    {
        Changed = default;
        if (File is not null && Version == 0)
        {
            _pixels = null;
        }
    }

    /// <summary>The nearest pixel; v counts from the bottom.</summary>
    public Color Sample(float u, float v)
    {
        var x = Fold(u, Width);
        var y = Height - 1 - Fold(v, Height);
        return Pixels[y * Width + x];
    }

    public byte[] ToPng(bool quickly = false) => Pictures.ToPng(Pixels, Width, Height, quickly);

    /// <summary>What has been drawn in this frame. The rectangle is in pixels from the top left.</summary>
    public static Texture FromScreen(Rect r)
    {
        var part = new PixelRect((int)r.X, (int)r.Y, (int)r.Width, (int)r.Height);
        return new Texture(part.Width, part.Height, ReadBack(null, part));
    }

    internal static Color32[] ReadBack(RenderTarget? source, PixelRect part)
    {
        var pixels = new Color32[part.Width * part.Height];
        GameLoop.Graphics.ReadPixels(source, part, pixels);
        return pixels;
    }

    private void MarkChanged(PixelRect part)
    {
        Version++;
        Changed = Changed.With(part);
        _written = _written.With(part);
    }

    private int Fold(float at, int size)
    {
        var i = (int)MathF.Floor(at * size);
        return Repeat ? (i % size + size) % size : Math.Clamp(i, 0, size - 1);
    }
}

/// <summary>Whole pixels from the top left.</summary>
public record struct PixelRect(int X, int Y, int Width, int Height)
{
    public readonly bool IsEmpty => Width <= 0 || Height <= 0;

    public readonly PixelRect With(PixelRect other)
    {
        if (IsEmpty || other.IsEmpty)
        {
            return IsEmpty ? other : this;
        }
        var x = Math.Min(X, other.X);
        var y = Math.Min(Y, other.Y);
        return new PixelRect(x, y, Math.Max(X + Width, other.X + other.Width) - x,
            Math.Max(Y + Height, other.Y + other.Height) - y);
    }
}
