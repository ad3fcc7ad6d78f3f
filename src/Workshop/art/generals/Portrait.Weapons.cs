using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>
/// Weapons. Each is drawn upright around its grip;
/// the bust leans it behind the shoulder, the full figure holds it.
/// </summary>
public partial class Portrait
{
    static readonly SKColor Steel = Pal.Hex(0xC9D3DA),
        Wood = Pal.Hex(0x6B2E22),
        DarkWood = Pal.Hex(0x35302E);

    /// <summary>how far a shaft reaches below the grip</summary>
    float _shaftBelow = 190;

    void WeaponBehindShoulder()
    {
        int side = FarSide;
        c.Save();
        c.Translate(side * (g.Weapon == Weapon.Umbrella ? 36 : 62), 44);
        c.RotateDegrees(side * (g.Weapon is Weapon.Sword or Weapon.Twin ? 14 : 5));
        if (g.Weapon is Weapon.Sword or Weapon.Twin)
        {
            SheathedSword();
        }
        else
        {
            HaftedWeapon();
        }

        if (g.Weapon == Weapon.Twin)
        {
            c.Translate(-side * 122, 0);
            c.RotateDegrees(-side * 34);
            SheathedSword();
        }
        c.Restore();
    }

    void HaftedWeapon()
    {
        if (WeaponTables.All.TryGetValue(g.Weapon, out var haft))
        {
            if (haft.Length > 0)
            {
                Shaft(haft.Length, Dyed(haft.Wood));
            }

            Paste(haft.Head, 0);
            return;
        }
        switch (g.Weapon)
        {
            case Weapon.Spear:
                Spear();
                break;
            case Weapon.Halberd:
                Halberd();
                break;
            case Weapon.Bow:
                Bow();
                break;
            case Weapon.Axe:
                Axe();
                break;
            case Weapon.Mace:
                Mace();
                break;
            case Weapon.Staff:
                Staff();
                break;
        }
    }

    void Shaft(float top, SKColor color)
    {
        using var shaft = Cut(Box(-2.8f, -top, 5.6f, top + _shaftBelow), 1);
        PaperShape(c, shaft, color, 1.4f, .4f, .4f, 1.2f);
    }

    void Tassel(float y, SKColor color)
    {
        using var tassel = Smooth(true, -3, y, 4, y, 10, y + 14, 6, y + 28, 0, y + 20, -7, y + 27, -9, y + 13);
        PaperShape(c, tassel, color, 2, .4f, .3f, 1.2f);
    }

    void Fitting(float x, float y, float w, float h)
    {
        using var fitting = Cut(Box(x, y, w, h), 2);
        PaperShape(c, fitting, _trim, 2.2f, .35f, .5f, 1.2f);
    }

    void Spear()
    {
        Shaft(112, Wood);
        Tassel(-112, Pal.Cinnabar);
        using var blade = Polygon(0, -166, 9, -136, 4, -112, -4, -112, -9, -136);
        PaperShape(c, blade, Steel, 4, .35f, .5f, 1.5f, sy: 0, sx: 7);
    }

    void Halberd()
    {
        Shaft(110, DarkWood);
        using (var point = Polygon(0, -172, 8, -140, 3, -110, -3, -110, -8, -140))
        {
            PaperShape(c, point, Steel, 5, .35f, .5f, 1.5f, sy: 0, sx: 6);
        }

        foreach (int s in BothSides)
        {
            using var crescent = Smooth(true, Side(s, 3, -126, 14, -128, 22, -148, 27, -126, 22, -104, 14, -118, 3, -117));
            PaperShape(c, crescent, Steel, 3, .35f, .5f, 1.5f);
        }
        Tassel(-106, Pal.Cinnabar);
    }

    void Axe()
    {
        Shaft(120, Wood);
        foreach (int s in BothSides)
        {
            using var blade = Smooth(true,
                Side(s, 2, -116, 12, -114, 24, -132, 36, -120, 39, -98, 34, -76, 22, -66, 12, -86, 2, -84));
            PaperShape(c, blade, Steel, 4, .38f, .5f, 1.7f);
        }
        Fitting(-6, -122, 12, 44);
    }

    void Mace()
    {
        Shaft(80, Wood);
        using (var head = Smooth(true, -10, -80, 10, -80, 21, -104, 20, -140, 0, -154, -20, -140, -21, -104))
        {
            PaperShape(c, head, Pal.Hex(0x6A6470), 5, .4f, .4f, 1.7f);
        }

        for (int row = 0; row < 4; row++)
        {
            for (int i = -1; i <= 1; i++)
            {
                float x = i * 11 + row % 2 * 4 - 2,
                    y = -94 - row * 14;
                using var stud = Polygon(x - 3.4f, y, x, y - 7, x + 3.4f, y, x, y + 3);
                PaperShape(c, stud, Steel, 1.2f, .4f, .5f, .9f);
            }
        }
    }

    void Staff()
    {
        Shaft(112, Wood);
        using (var edge = Line(Pal.Ink, 8))
        {
            c.DrawCircle(0, -130, 17, edge);
        }

        using (var ring = Line(_trim, 5))
        {
            c.DrawCircle(0, -130, 17, ring);
        }

        using (var glow = Blur(Pal.Hex(0x9FF5E0, .9f), 6))
        {
            c.DrawCircle(0, -130, 9, glow);
        }

        Disc(0, -130, 8, Pal.Hex(0x59D6C0), 2.5f);
    }

    void Bow()
    {
        using (var cord = Line(Pal.Hex(0xF2E8D0, .9f), 1.3f))
        {
            c.DrawLine(12, -140, 12, 100, cord);
        }

        using (var limbs = Smooth(true, 12, -146, 2, -118, -24, -80, -28, -20, -24, 40, 2, 80, 10, 100, 6, 78, -15, 40, -18, -20,
            -15, -78, 8, -118))
        {
            PaperShape(c, limbs, Pal.Hex(0x8B4A22), 3, .4f, .4f, 1.5f);
        }

        Fitting(-30, -40, 15, 34);
    }

    void Hilt(float y)
    {
        using (var grip = Cut(Box(-5, y, 10, 40), 2))
        {
            PaperShape(c, grip, Pal.Hex(0x5A1E1A), 2);
        }

        using (var cord = Line(_trim, 2))
        {
            for (int i = 0; i < 4; i++)
            {
                c.DrawLine(-5, y + 6 + i * 9, 5, y + 10 + i * 9, cord);
            }
        }

        Disc(0, y - 5, 7.5f, _trim, 2);
        Tassel(y - 4, g.Faction == 1 ? Pal.Hex(0x7FB6E8) : Pal.Cinnabar);
        using var guard = Smooth(true, -17, y + 36, 0, y + 32, 17, y + 36, 15, y + 46, 0, y + 44, -15, y + 46);
        PaperShape(c, guard, _trim, 2);
    }

    void SheathedSword()
    {
        using (var sheath = Cut(Box(-7.5f, -47, 15, 160), 2))
        {
            PaperShape(c, sheath, Pal.Hex(0x33262B), 3);
        }

        Hilt(-92);
    }

    /// <summary>blade pointing down from the fist at (0,0)</summary>
    void DrawnSword()
    {
        using (var blade = Polygon(-7, 24, 7, 24, 6, 196, 0, 216, -6, 196))
        {
            PaperShape(c, blade, Steel, 4, .35f, .55f, 1.5f, sy: 0, sx: 6);
        }

        using (var ridge = Line(Pal.Hex(0x6F7C88), 1.2f))
        {
            c.DrawLine(0, 30, 0, 200, ridge);
        }

        Hilt(-20);
    }

    bool FanInHand => g.Weapon is Weapon.Fan or Weapon.FeatherFan;

    /// <summary>handle at (0,0)</summary>
    void OpenFan()
    {
        if (g.Weapon == Weapon.FeatherFan)
        {
            FeatherFan();
        }
        else
        {
            PaintedFan();
        }
    }

    void FeatherFan()
    {
        using (var handle = Cut(Box(-4, 4, 8, 40), 2))
        {
            PaperShape(c, handle, Pal.Hex(0x5A2A1A), 2);
        }

        for (int i = -3; i <= 3; i++)
        {
            c.Save();
            c.RotateDegrees(i * 15);
            using (var feather = Smooth(true, 0, 0, 8, -34, 12, -62, 0, -86, -12, -62, -8, -34))
            {
                PaperShape(c, feather, Pal.Hex(i % 2 == 0 ? 0xF0C24Au : 0xF6F1E6u), 3, .22f, .2f, 1.4f);
            }

            using (var quill = Line(Pal.Hex(0xA9A08E), 1.2f))
            {
                c.DrawLine(0, -6, 0, -78, quill);
            }

            c.Restore();
        }
        Disc(0, -4, 12, _trim, 3);
    }

    /// <summary>folding paper fan with a painted sun and hills</summary>
    void PaintedFan()
    {
        const int folds = 9;
        var paper = Pal.Lighten(_cape, .55f);
        for (int i = 0; i < folds; i++)
        {
            c.Save();
            c.RotateDegrees((i - folds / 2) * 14);
            using (var rib = Line(Pal.Hex(0x5A2A1A), 2.4f))
            {
                c.DrawLine(0, 0, 0, -50, rib);
            }

            using (var leaf = Polygon(-5.4f, -36, 5.4f, -36, 11.4f, -88, -11.4f, -88))
            {
                PaperShape(c, leaf, i % 2 == 0 ? paper : Pal.Darken(paper, .12f), 1.6f, .2f, .2f, 1.1f);
            }

            using (var hill = Polygon(-6.4f, -44, 6.4f, -44, 9f, -66 + 7 * MathF.Sin(i * 1.9f), -9f,
                -66 + 7 * MathF.Sin(i * 1.9f - 1.2f)))
            using (var ink = Fill(Pal.Darken(_cape, .2f).Fade(.75f)))
            {
                c.DrawPath(hill, ink);
            }

            c.Restore();
        }
        Disc(20, -66, 7, Pal.Cinnabar, 2);
        Disc(0, 0, 5.5f, _trim, 2);
    }

    void FanInFront()
    {
        if (!FanInHand)
        {
            return;
        }

        c.Save();
        c.Translate(-FarSide * 62, 150);
        c.RotateDegrees(-FarSide * 10);
        OpenFan();
        c.Restore();
    }
}
