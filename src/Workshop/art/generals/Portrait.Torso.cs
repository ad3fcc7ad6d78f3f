using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Neck, torso, armour plates, collar and pauldrons; shared by the bust and the full figure.</summary>
public partial class Portrait
{
    static readonly float[] BustOutline = Symmetric(0, 86, 16, 80, 30, 70, 52, 78, 84, 92, 100, 116, 104, 200, 0, 200);
    static readonly float[] StandingOutline = Symmetric(0, 86, 16, 80, 30, 70, 52, 78, 80, 90, 88, 114, 76, 160, 64, 204,
        68, 240, 0, 244);

    float BodyWidth =>
        g.Female ? .86f
        : g.Face == 2 ? 1.08f
        : 1;
    bool Plated => g.Armor is Armor.Plate or Armor.Lamellar;

    void Body()
    {
        if (g.Cape != 0)
        {
            ShoulderCape();
        }

        Neck();
        c.Save();
        c.Scale(BodyWidth, 1);
        Torso(BustOutline);
        Shoulders();
        c.Restore();
    }

    void ShoulderCape()
    {
        using var cloth = Smooth(true, Symmetric(0, 52, 34, 56, 78, 70, 112, 104, 124, 200, 0, 200));
        PaperShape(c, cloth, _cape, 6, .35f, .2f, 1.6f);
        using var fold = Line(Pal.Darken(_cape, .45f), 2);
        foreach (int s in BothSides)
        {
            c.DrawPath(Smooth(false, s * 66, 74, s * 98, 120, s * 104, 200), fold);
        }
    }

    void Neck()
    {
        using var neck = Smooth(true, Symmetric(0, 20, 19, 24, 18, 56, 28, 76, 0, 92));
        PaperShape(c, neck, Pal.Darken(skin, .12f), 4, .3f, 0, 1.4f);
        c.Save();
        c.ClipPath(neck, SKClipOperation.Intersect, true);
        using var shadow = Fill(Pal.Darken(skin, .5f));
        c.DrawOval(_turn, 46, 34, 20, shadow);
        c.Restore();
    }

    void Torso(float[] outline)
    {
        using var torso = Smooth(true, outline);
        PaperShape(c, torso, _arm, 7, .34f, .18f, 1.7f);
        c.Save();
        c.ClipPath(torso, SKClipOperation.Intersect, true);
        if (g.Armor == Armor.Lamellar)
        {
            Scales(Box(-110, 88, 220, 170));
        }

        if (g.Armor == Armor.Leather)
        {
            Quilting();
        }

        if (g.Armor is Armor.Robe or Armor.Fur)
        {
            RobeFront();
        }

        if (g.Armor == Armor.Plate)
        {
            Breastplate();
        }

        c.Restore();
        if (g.Armor == Armor.Lamellar && g.Quality >= 4)
        {
            ChestMirrors();
        }

        if (g.Armor is not (Armor.Robe or Armor.Fur))
        {
            Collar();
        }
    }

    /// <summary>overlapping lacquered scales over an area; clip before calling</summary>
    void Scales(SKRect area)
    {
        int row = 0;
        for (float y = area.Top; y < area.Bottom; y += 15, row++)
        {
            for (float x = area.Left + row % 2 * 6.5f; x < area.Right + 8; x += 13)
            {
                using var scale = Smooth(true, x - 6, y, x + 6, y, x + 6.3f, y + 11, x, y + 17, x - 6.3f, y + 11);
                PaperShape(c, scale, Pal.Lighten(_arm, .04f + .05f * (((int)(x / 13) + row) & 1)), 2f, .3f, .3f, .9f, .06f);
            }
        }
    }

    void Quilting()
    {
        using var seam = Line(Pal.Darken(_arm, .4f), 2);
        for (int i = -4; i <= 4; i++)
        {
            foreach (int s in BothSides)
            {
                c.DrawPath(Smooth(false, i * 22 - s * 30, 90, i * 22 + s * 45, 240), seam);
            }
        }

        using var rivet = Fill(_trim);
        for (int row = 0; row < 7; row++)
        {
            for (int i = -4; i <= 4; i++)
            {
                c.DrawCircle(i * 22 + row % 2 * 11, 96 + row * 22, 2, rivet);
            }
        }
    }

    void RobeFront()
    {
        using (var fold = Line(Pal.Darken(_arm, .38f), 2.2f))
        {
            foreach (int s in BothSides)
            {
                c.DrawPath(Smooth(false, s * 46, 96, s * 56, 130, s * 52, 240), fold);
                c.DrawPath(Smooth(false, s * 70, 104, s * 78, 140, s * 76, 200), fold);
            }
        }

        var lapel = g.Armor == Armor.Fur ? Pal.Lighten(_arm, .16f) : Pal.Lighten(_cape, .08f);
        using (var shirt = Polygon(-21, 62, 21, 62, 3, 118, -3, 118))
        {
            PaperShape(c, shirt, Pal.Hex(0xF6EFE2), 3, .22f, 0, 1.2f);
        }

        using (var line = Line(Pal.Hex(0xB9AE9C), 1.4f))
        {
            c.DrawPath(Smooth(false, 13, 66, 0, 104), line);
        }

        using (var under = Smooth(true, 19, 60, 34, 68, 22, 98, 4, 132, -10, 122, 8, 92))
        {
            PaperShape(c, under, lapel, 3, .35f, .3f, 1.4f);
        }

        using (var over = Smooth(true, -19, 60, -34, 68, -24, 96, -4, 130, 22, 200, 44, 200, 14, 126, -8, 92))
        {
            PaperShape(c, over, lapel, 3, .35f, .3f, 1.5f);
        }

        using (var piping = Line(_trim, 1.6f))
        {
            c.DrawPath(Smooth(false, -29, 70, -20, 95, 2, 128, 28, 200), piping);
            c.DrawPath(Smooth(false, 29, 70, 18, 97, 6, 118), piping);
        }
        if (g.Quality < 5)
        {
            return;
        }

        using var cloud = Line(_trim.Fade(.8f), 1.8f);
        foreach (int s in BothSides)
        {
            c.DrawCircle(s * 62, 138, 14, cloud);
            c.DrawArc(new SKRect(s * 62 - 8, 130, s * 62 + 8, 146), 20, 250, false, cloud);
        }
    }

    void Breastplate()
    {
        using (var plate = Smooth(true, Symmetric(0, 88, 34, 84, 56, 98, 58, 140, 44, 210, 0, 216)))
        {
            PaperShape(c, plate, Pal.Lighten(_arm, .08f), 6, .3f, .4f, 1.5f);
        }

        using (var edge = Line(_trim, 2.4f))
        {
            c.DrawPath(Smooth(false, -52, 104, 0, 122, 52, 104), edge);
        }

        using (var setting = Smooth(true, 0, 108, 12, 122, 0, 138, -12, 122))
        {
            PaperShape(c, setting, _trim, 2.5f);
        }

        using (var stone = Smooth(true, 0, 114, 6, 122, 0, 131, -6, 122))
        {
            PaperShape(c, stone, Pal.Quality[g.Quality], 2, .3f, .5f, .9f);
        }

        using var ridge = Line(Pal.Darken(_arm, .35f), 2);
        foreach (int s in BothSides)
        {
            c.DrawPath(Smooth(false, s * 14, 146, s * 34, 158, s * 46, 186), ridge);
        }
    }

    void ChestMirrors()
    {
        foreach (int s in BothSides)
        {
            Disc(s * 27, 130, 16, _trim, 3);
            Disc(s * 27, 130, 11, Pal.Hex(0xDCE6EA), 4);
        }
    }

    void Disc(float x, float y, float r, SKColor color, float edge)
    {
        using var disc = new SKPath();
        disc.AddCircle(x, y, r);
        PaperShape(c, disc, color, edge, .35f, .45f, r > 6 ? 1.3f : .8f);
    }

    void Collar()
    {
        using var collar = Smooth(true, Symmetric(0, 92, 18, 84, 30, 60, 38, 64, 42, 84, 24, 100, 0, 108));
        PaperShape(c, collar, g.Cape != 0 ? _cape : Pal.Darken(_arm, .2f), 4, .35f, .3f, 1.5f);
    }

    void Shoulders()
    {
        if (Plated)
        {
            foreach (int s in BothSides)
            {
                Pauldron(s);
            }
        }

        if (g.Armor == Armor.Fur)
        {
            FurMantle();
        }
    }

    void Pauldron(int s)
    {
        for (int i = 2; i >= 0; i--)
        {
            float y = i * 16;
            using var plate = Smooth(true,
                Side(s, 56, 82 + y, 76, 74 + y, 98, 84 + y, 110 + i * 2, 108 + y, 100, 116 + y, 78, 104 + y, 60, 100 + y));
            PaperShape(c, plate, i == 0 ? Pal.Lighten(_arm, .1f) : _arm, 3.5f, .38f, .35f, 1.5f);
            using var edge = Line(_trim, 2);
            c.DrawPath(Smooth(false, Side(s, 60, 99 + y, 78, 103 + y, 100, 115 + y)), edge);
        }
        if (g.Quality < 5)
        {
            return;
        }

        using (var beast = Smooth(true, Side(s, 62, 74, 74, 64, 92, 68, 102, 84, 96, 98, 78, 94, 62, 88)))
        {
            PaperShape(c, beast, _trim, 3, .4f, .5f, 1.5f);
        }

        using (var eye = Fill(Pal.Hex(0x5A1208)))
        {
            c.DrawOval(s * 86, 80, 3.6f, 2.6f, eye);
        }

        using var fang = Fill(Pal.Hex(0xFFF8EA));
        c.DrawPath(Polygon(s * 88, 94, s * 92, 103, s * 95, 95), fang);
        c.DrawPath(Polygon(s * 78, 92, s * 81, 100, s * 84, 93), fang);
    }

    void FurMantle()
    {
        const int tufts = 15;
        for (int row = 0; row < 3; row++)
        {
            for (int i = 0; i <= tufts; i++)
            {
                float t = i / (float)tufts * 2 - 1;
                c.Save();
                c.Translate(t * (92 - row * 12), 94 + 30 * (1 - t * t) - row * 11 + MathF.Abs(t) * 8);
                c.RotateDegrees(-t * 42);
                using var tuft = Smooth(true, -8, -9, 8, -9, 7, 4, (float)_rnd.NextDouble() * 4 - 2,
                    15 + (float)_rnd.NextDouble() * 4, -7, 4);
                PaperShape(c, tuft, Pal.Mix(Pal.Hex(0xE9DCC4), Pal.Hex(0xB89A78), .35f - row * .17f), 2.4f, .28f, .25f, 1.1f);
                c.Restore();
            }
        }
    }
}
