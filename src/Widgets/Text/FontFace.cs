using System.Diagnostics.CodeAnalysis;
using Engine;
using HarfBuzzSharp;
using SkiaSharp;
using Font = Engine.Font;

namespace Widgets;

/// <summary>A font that is ready for shaping and drawing.</summary>
[SuppressMessage("Design", "CA1001", Justification = "A font once used stays ready until the program ends.")]
internal sealed class FontFace
{
    private static readonly Dictionary<Font, FontFace?> _faces = [];
    private static readonly Dictionary<(Font?, int), FontFace?> _byCharacter = [];

    private readonly HarfBuzzSharp.Font _shaper;
    private readonly float _perEm;
    private readonly SKTypeface _typeface;
    private readonly SKFont _glyphs;
    private readonly Dictionary<int, SKFont> _sizes = [];

    private FontFace(Font font)
    {
        // Both libraries read the file in place for as long as the program runs.
        var start = font.Pin();
        using var blob = new Blob(start, font.File.Length, MemoryMode.ReadOnly);
        var face = new Face(blob, 0);
        _perEm = face.UnitsPerEm;
        _shaper = new HarfBuzzSharp.Font(face);
        _shaper.SetScale((int)_perEm, (int)_perEm);
        _shaper.SetFunctionsOpenType();
        var data = SKData.Create(start, font.File.Length);
        _typeface = SKTypeface.FromData(data) ?? throw new InvalidDataException($"{font.Name} is no font.");
        _glyphs = new SKFont(_typeface, 16);
    }

    /// <summary>The font itself if it has the character, else the first spare font that does.</summary>
    public static FontFace? For(Font? font, int character)
    {
        if (!_byCharacter.TryGetValue((font, character), out var face))
        {
            face = Of(font);
            if (face is null || !face.Has(character))
            {
                foreach (var spare in WidgetAssets.Source.SpareFonts)
                {
                    if (Of(spare) is { } other && other.Has(character))
                    {
                        face = other;
                        break;
                    }

                    face ??= Of(spare);
                }
            }

            _byCharacter[(font, character)] = face;
        }

        return face;
    }

    /// <summary>Other fonts are available now.</summary>
    public static void Forget()
    {
        _byCharacter.Clear();
        ShapedText.Forget();
    }

    public bool Has(int character) => _glyphs.GetGlyph(character) != 0;

    /// <summary>Shapes a piece of text that runs one way; lengths are in ems.</summary>
    public void Shape(string text, int start, int length, bool rightToLeft, List<ShapedGlyph> into)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        // With the whole text as context, letters at the edges of a piece take the form that joins their neighbours.
        buffer.AddUtf16(text.AsSpan(), start, length);
        buffer.GuessSegmentProperties();
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        _shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            into.Add(new ShapedGlyph(this, (ushort)infos[i].Codepoint, (int)infos[i].Cluster, places[i].XAdvance / _perEm,
                places[i].XOffset / _perEm, places[i].YOffset / _perEm));
        }
    }

    /// <summary>The outline of a glyph; y counts down from the baseline. Null for a blank.</summary>
    public SKPath? Outline(ushort glyph, int quarterPixels)
    {
        if (!_sizes.TryGetValue(quarterPixels, out var font))
        {
            font = new SKFont(_typeface, quarterPixels / 4f) { Subpixel = true, Hinting = SKFontHinting.None };
            _sizes[quarterPixels] = font;
        }

        return font.GetGlyphPath(glyph);
    }

    private static FontFace? Of(Font? font)
    {
        if (font == null)
        {
            return null;
        }

        if (!_faces.TryGetValue(font, out var face))
        {
            try
            {
                face = new FontFace(font);
            }
            catch (InvalidDataException e)
            {
                EngineLog.Error(e.Message);
            }

            _faces[font] = face;
        }

        return face;
    }
}

/// <summary>
/// A glyph with its lengths in ems. <paramref name="Character"/> is the first character of the cluster it belongs to.
/// Without a face it is a sprite of a <see cref="BitmapFont"/>.
/// </summary>
internal readonly record struct ShapedGlyph(FontFace? Face, ushort Id, int Character, float Advance, float X, float Y);
