using System.Numerics;
using Engine;
using SkiaSharp;

namespace Widgets;

/// <summary>
/// A glyph as drawn: its part of the atlas, and where that lies in pixels from the pen (y up from the baseline).
/// </summary>
internal readonly record struct GlyphSlot(Rect Uv, Rect Pixels)
{
    public bool IsEmpty => Pixels.Width <= 0;
}

/// <summary>
/// The drawn glyphs of all labels in one texture, at the size they have on the screen. Red holds the glyph, green its
/// moved copies (outline or shadow) as one shape, so an effect of a dozen copies costs one quad.
/// </summary>
internal sealed class GlyphAtlas
{
    private const int Size = 2048;

    private readonly Dictionary<(FontFace Face, ushort Id, int QuarterPixels, int Phase, int Stamp), GlyphSlot> _slots = [];
    private readonly Dictionary<string, int> _stampIds = [];
    private readonly List<Vector2[]> _stamps = [[]];
    private int _x, _y, _rowHeight;

    public static GlyphAtlas Shared { get; } = new();

    /// <summary>At its full size from the start: growing would hold up a frame of the game.</summary>
    public Texture Texture { get; } = new(Size, Size) { Name = "Glyphs" };

    /// <summary>The atlas was emptied during this pass, so texts made before point to nothing.</summary>
    public bool HasMoved { get; private set; }

    public void BeginPass() => HasMoved = false;

    /// <summary>A number for a set of moved copies, in pixels; 0 is none.</summary>
    public int StampOf(IReadOnlyList<Vector2> offsets)
    {
        var key = string.Join(';', offsets.Select(o => $"{MathF.Round(o.X * 8)},{MathF.Round(o.Y * 8)}"));
        if (!_stampIds.TryGetValue(key, out var id))
        {
            _stampIds[key] = id = _stamps.Count;
            _stamps.Add([.. offsets]);
        }

        return id;
    }

    /// <param name="face">The font.</param>
    /// <param name="id">The glyph.</param>
    /// <param name="quarterPixels">Height of an em, in quarters of a pixel.</param>
    /// <param name="phase">Quarters of a pixel by which the pen stands to the right of a whole one.</param>
    /// <param name="stamp">See <see cref="StampOf"/>.</param>
    public GlyphSlot Get(FontFace face, ushort id, int quarterPixels, int phase, int stamp)
    {
        if (!_slots.TryGetValue((face, id, quarterPixels, phase, stamp), out var slot))
        {
            slot = Draw(face, id, quarterPixels, phase, stamp);
            _slots[(face, id, quarterPixels, phase, stamp)] = slot;
        }

        return slot;
    }

    private GlyphSlot Draw(FontFace face, ushort id, int quarterPixels, int phase, int stamp)
    {
        using var path = face.Outline(id, quarterPixels);
        if (path is null || path.IsEmpty)
        {
            return default;
        }

        var bounds = path.Bounds;
        bounds.Offset(phase / 4f, 0);
        var all = bounds;
        foreach (var offset in _stamps[stamp])
        {
            var moved = bounds;
            moved.Offset(offset.X, -offset.Y);
            all.Union(moved);
        }

        // An empty edge, and another around that, since a full atlas is written over without being wiped.
        var (left, top) = ((int)MathF.Floor(all.Left) - 2, (int)MathF.Floor(all.Top) - 2);
        var (width, height) = ((int)MathF.Ceiling(all.Right) + 2 - left, (int)MathF.Ceiling(all.Bottom) + 2 - top);
        if (!Reserve(width, height, out var x, out var y))
        {
            return default;
        }

        var pixels = new Color32[width * height];
        Cover(path, width, height, phase / 4f - left, -top, [default], pixels, static (ref Color32 p, byte v) => p.R = v);
        Cover(path, width, height, phase / 4f - left, -top, _stamps[stamp], pixels, static (ref Color32 p, byte v) => p.G = v);
        Texture.SetPixels(new PixelRect(x, y, width, height), pixels);
        const float All = Size;
        return new GlyphSlot(new Rect((x + 1) / All, 1 - (y + height - 1) / All, (width - 2) / All, (height - 2) / All),
            new Rect(left + 1, -(top + height - 1), width - 2, height - 2));
    }

    private delegate void Store(ref Color32 pixel, byte value);

    /// <summary>Draws the path at all offsets on top of each other, as separate copies would look.</summary>
    private void Cover(SKPath path, int width, int height, float x, float y, Vector2[] offsets, Color32[] into, Store store)
    {
        if (offsets.Length > 0)
        {
            using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
            bitmap.Erase(SKColors.Transparent);
            using var canvas = new SKCanvas(bitmap);
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            foreach (var offset in offsets)
            {
                canvas.ResetMatrix();
                canvas.Translate(x + offset.X, y - offset.Y);
                canvas.DrawPath(path, paint);
            }

            canvas.Flush();
            var rows = bitmap.GetPixelSpan();
            for (var i = 0; i < height; i++)
            {
                for (var k = 0; k < width; k++)
                {
                    store(ref into[i * width + k], rows[i * bitmap.RowBytes + k]);
                }
            }
        }

        for (var i = 0; i < into.Length; i++)
        {
            into[i].A = 255;
        }
    }

    /// <summary>Finds room. A full atlas is emptied, but only once in a pass.</summary>
    private bool Reserve(int width, int height, out int x, out int y)
    {
        if (_x + width > Size)
        {
            _x = 0;
            _y += _rowHeight;
            _rowHeight = 0;
        }

        if (_y + height > Size || width > Size)
        {
            (x, y) = (0, 0);
            if (HasMoved || width > Size)
            {
                return false;
            }

            HasMoved = true;
            _slots.Clear();
            _x = _y = _rowHeight = 0;
        }

        (x, y) = (_x, _y);
        _x += width;
        _rowHeight = Math.Max(_rowHeight, height);
        return true;
    }
}
