using System.Numerics;
using SkiaSharp;

namespace Desktop;

/// <summary>
/// The picture that stands in the window until the game has drawn its first screen.
/// Needs no font and no content.
/// </summary>
public static class TitlePicture
{
    private const float Height = 640;
    private static readonly SKColor Plum = new(0x1C, 0x0D, 0x10);
    private static readonly SKColor[] Kingdoms =
        [new(0xB9, 0x2B, 0x20), new(0x2D, 0x66, 0xA3), new(0x2F, 0x84, 0x67), new(0x74, 0x52, 0x8E)];

    /// <summary>
    /// A wider picture shows more of the land; nothing is stretched.
    /// Its rows go upwards, as the graphics card has them.
    /// </summary>
    public static SKBitmap Draw(int width, int height)
    {
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(picture);
        float scale = height / Height;
        canvas.Translate(0, height);
        canvas.Scale(scale, -scale);
        var all = new SKRect(0, 0, width / scale, Height);

        Sky(canvas, all);
        Ridge(canvas, all, 21, 480, 250, new SKColor(0x5D, 0x55, 0x60, 110));
        Ridge(canvas, all, 8, 590, 230, new SKColor(0x3D, 0x34, 0x40, 190));
        Army(canvas, all, 500, 17, new SKColor(0x4A, 0x33, 0x38, 160), 4);
        Army(canvas, all, 575, 26, new SKColor(0x2A, 0x1A, 0x20, 235), 7);
        Wash(canvas, all, SKShader.CreateLinearGradient(new(0, 450), new(0, Height), [Plum.WithAlpha(0), Plum.WithAlpha(235)],
            SKShaderTileMode.Clamp));
        Logo(canvas, all.MidX, all.Height * .3f);
        return picture;
    }

    /// <summary>The land's sign, the middle one of the logo, on the red sun.</summary>
    public static SKBitmap Icon()
    {
        const int size = 128;
        var icon = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(icon);
        canvas.Clear();
        canvas.Translate(size / 2, size / 2);
        using var disc = new SKPaint { IsAntialias = true, Shader = Vertical(-size / 2, size / 2, 0xFFF8593A, 0xFFB92B20) };
        canvas.DrawCircle(0, 0, size / 2, disc);
        using var middle = new SKPathBuilder();
        middle.AddRect(new SKRect(-66, -120, 66, 20));
        using var cut = middle.Detach();
        using var signs = LogoLine(0);
        using var sign = signs.Op(cut, SKPathOp.Intersect);
        Lettering(canvas, sign, 0, 34, 150, .72f);
        return icon;
    }

    private static void Sky(SKCanvas canvas, SKRect all)
    {
        const float sunY = 262;
        Wash(canvas, all, Vertical(0, Height, 0xFF274350, 0xFFA66A4C, 0xFFF0B565, 0xFFF9DFA2));
        Wash(canvas, all, SKShader.CreateRadialGradient(new(all.MidX, sunY), 540,
            [new(0xF2FFF0B8), new(0x66FFC060), new(0x00FFC060)], SKShaderTileMode.Clamp));
        using var ray = new SKPaint { IsAntialias = true, Color = new(0x21FFF3C4) };
        for (int i = 0; i < 22; i++)
        {
            Vector2 Tip(float turn)
            {
                var (sin, cos) = MathF.SinCos((i * MathF.Tau / 22) + turn);
                return new Vector2(all.MidX, sunY) + (all.Width * new Vector2(cos, sin));
            }

            Fill(canvas, ray, new(all.MidX, sunY), Tip(-.05f), Tip(.05f));
        }

        using var disc = new SKPaint { IsAntialias = true, Shader = Vertical(90, 410, 0xFFF8593A, 0xFFD2351F, 0xFFE8853E) };
        canvas.DrawCircle(all.MidX, sunY, 186, disc);
    }

    /// <summary>Steep peaks whose feet sink into the mist.</summary>
    private static void Ridge(SKCanvas canvas, SKRect all, int seed, float foot, float height, SKColor ink)
    {
        var random = new Random(seed);
        int count = (int)(all.Width / (height * .8f)) + 3;
        var peaks = Enumerable.Range(0, count).Select(i => (
            X: (i + (random.NextSingle() * .8f) - .4f) * all.Width / (count - 1),
            Height: height * (.35f + (.65f * random.NextSingle())),
            Width: height * (.2f + (.25f * random.NextSingle())))).ToArray();

        using var outline = new SKPathBuilder();
        outline.MoveTo(0, foot);
        for (float x = 0; x <= all.Width + 4; x += 4)
        {
            float top = peaks.Max(p => p.Height / (1 + MathF.Pow(MathF.Abs(x - p.X) / p.Width, 2.1f)));
            outline.LineTo(x, foot - top - (height * .02f * MathF.Sin((x * .21f) + seed)));
        }

        outline.LineTo(all.Width + 4, foot);
        outline.Close();
        using var path = outline.Detach();
        using var wash = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, foot - height),
                new(0, foot), [ink, ink.WithAlpha(0)], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(path, wash);
    }

    /// <summary>Silhouettes of a marching line: helmets, spears and the banners of the kingdoms.</summary>
    private static void Army(SKCanvas canvas, SKRect all, float y, float size, SKColor ink, int seed)
    {
        var random = new Random(seed);
        using var body = new SKPaint { IsAntialias = true, Color = ink };
        using var pole = new SKPaint { IsAntialias = true, Color = ink, Style = SKPaintStyle.Stroke, StrokeWidth = size * .09f };
        for (float x = -10; x < all.Width + 20; x += size * .62f)
        {
            float top = y + (6 * MathF.Sin((x * .011f) + seed)) + (random.NextSingle() * size * .14f);
            canvas.DrawRoundRect(x - (size * .3f), top, size * .6f, 200, size * .2f, size * .2f, body);
            Fill(canvas, body, new(x - (size * .24f), top), new(x, top - (size * .5f)), new(x + (size * .24f), top));
            float spear = x + (size * .42f);
            float tip = top - (size * (1.3f + (random.NextSingle() * .5f)));
            canvas.DrawLine(x + (size * .3f), top + size, spear, tip, pole);
            Fill(canvas, body, new(spear, tip - (size * .3f)), new(spear + (size * .08f), tip), new(spear - (size * .08f), tip));
        }

        int banners = (int)(all.Width / 190);
        for (int i = 0; i < banners; i++)
        {
            float x = (all.Width * (i + .3f) / banners) + (random.NextSingle() * 50);
            float height = size * 4.4f;
            canvas.DrawLine(x, y + 20, x, y - height, pole);
            var cloth = Kingdoms[i % Kingdoms.Length];
            using var dye = new SKPaint
            {
                IsAntialias = true,
                Color = new((byte)(cloth.Red * .75f), (byte)(cloth.Green * .7f), (byte)(cloth.Blue * .75f), ink.Alpha),
            };
            Vector2 At(float along, float down) => new(x + (height * along), y - (height * down));
            Fill(canvas, dye, At(0, 1), At(.16f, .98f), At(.31f, 1), At(.27f, .77f), At(.33f, .52f), At(.15f, .56f), At(0, .53f));
        }
    }

    private static void Logo(SKCanvas canvas, float x, float y)
    {
        Wash(canvas, new(x - 420, y - 300, x + 420, y + 300),
            SKShader.CreateRadialGradient(new(x, y), 400, [Plum.WithAlpha(70), Plum.WithAlpha(0)], SKShaderTileMode.Clamp));
        using SKPath signs = LogoLine(0), words = LogoLine(1);
        Lettering(canvas, signs, x, y, 150, 1.25f);
        Lettering(canvas, words, x, y + 92, 44, 1.3f);
    }

    private static SKPath LogoLine(int line)
    {
        using var file = new StreamReader(typeof(TitlePicture).Assembly.GetManifestResourceStream("logo.tsv")!);
        return SKPath.ParseSvgPathData(file.ReadToEnd().Split('\n')[line].Split('\t')[1]);
    }

    private static void Lettering(SKCanvas canvas, SKPath outline, float x, float y, float size, float scale)
    {
        using var rim = new SKPaint
        {
            IsAntialias = true,
            Color = new(0xFF4A0F08),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = size * .15f,
            StrokeJoin = SKStrokeJoin.Round,
        };
        using var gold =
            new SKPaint { IsAntialias = true, Shader = Vertical(size * -.7f, size * .08f, 0xFFFFF8DC, 0xFFFFD25E, 0xFFD8711E) };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        canvas.DrawPath(outline, rim);
        canvas.DrawPath(outline, gold);
        canvas.Restore();
    }

    private static SKShader Vertical(float top, float bottom, params uint[] colours) =>
        SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [.. colours.Select(c => new SKColor(c))],
            SKShaderTileMode.Clamp);

    private static void Wash(SKCanvas canvas, SKRect area, SKShader shader)
    {
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(area, paint);
        shader.Dispose();
    }

    private static void Fill(SKCanvas canvas, SKPaint paint, params ReadOnlySpan<Vector2> corners)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(corners[0].X, corners[0].Y);
        foreach (var corner in corners[1..])
        {
            outline.LineTo(corner.X, corner.Y);
        }

        outline.Close();
        using var path = outline.Detach();
        canvas.DrawPath(path, paint);
    }
}
