using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>
/// The standing figure for the detail screen and character creation:
/// same record, same head, same torso as the bust.
/// </summary>
public partial class Portrait
{
    const float GroundY = 505,
        FigureHeight = 585;

    SKColor Trousers => Pal.Darken(g.Cape != 0 ? _cape : _arm, .35f);
    static SKColor Boots => Pal.Hex(0x3A2A28);
    bool LongRobe => g.Armor == Armor.Robe;

    /// <summary>neighbours and professionals: tunic and sash instead of cloak and golden belt</summary>
    bool Plain => g.Quality <= 2;

    /// <summary>height: from the sole to the crown of the head; hats and weapons reach higher</summary>
    public static void Standing(SKCanvas c, float x, float ground, float height, General g)
    {
        height *= Stature(g);
        var figure = new Portrait(c, g) { _shaftBelow = 366 };
        float scale = height / FigureHeight;
        c.Save();
        c.Translate(x, ground - GroundY * scale);
        c.Scale(scale);
        figure.PaintStanding();
        c.Restore();
    }

    /// <summary>old and young are smaller, broad ones taller</summary>
    static float Stature(General g) =>
        g.Age == Age.Old ? .93f
        : g.Age == Age.Young ? .92f
        : g.Female ? .97f
        : g.Face is 2 or 9 ? 1.05f
        : 1;

    void PaintStanding()
    {
        var hands = Hands();
        if (g.Risen)
        {
            Halo(0, 40, 150);
        }

        Layer(() => Carry(On.Back));
        if (g.Cape != 0 && !LongRobe && !Plain)
        {
            Layer(LongCloak, 5, 5);
        }

        Layer(BackHair);
        Layer(g.Slung ? WeaponBehindShoulder : () => HeldWeapons(hands), 4, 3);
        Layer(Legs);
        Layer(LongRobe ? RobeSkirt : Plain && !Plated ? Tunic : ArmorSkirt, 4, 3);
        Layer(
            () =>
            {
                Neck();
                c.Save();
                c.Scale(BodyWidth, 1);
                Torso(StandingOutline);
                c.Restore();
            },
            4,
            3
        );
        Layer(Belt);
        Layer(
            () =>
            {
                foreach (int s in BothSides)
                {
                    Arm(s, hands[s]);
                }
            },
            4,
            3
        );
        Layer(
            () =>
            {
                c.Save();
                c.Scale(BodyWidth, 1);
                Shoulders();
                c.Restore();
            },
            4,
            3
        );
        Layer(() => Carry(On.Chest));
        PaintHead();
        Layer(() => HoldUp(hands[-FarSide].Hand));
        if (!FanInHand)
        {
            return;
        }

        var hand = hands[-FarSide].Hand;
        c.Save();
        c.Translate(hand.X, hand.Y - 8);
        c.RotateDegrees(-FarSide * -12);
        Layer(OpenFan);
        c.Restore();
        Layer(() => Fist(hand.X, hand.Y));
    }

    record struct ArmPose(SKPoint Elbow, SKPoint Hand);

    static ArmPose At(int side, float elbowX, float elbowY, float handX, float handY) =>
        new(new(side * elbowX, elbowY), new(side * handX, handY));

    /// <summary>the free arm, how far the feet stand apart, and how far the near foot comes forward</summary>
    static readonly Dictionary<Pose, (float ElbowX, float ElbowY, float HandX, float HandY, float Apart, float Step)> Poses =
        new()
        {
            [Workshop.Pose.Hip] = (122, 170, 72, 222, 0, 0),
            [Workshop.Pose.Belt] = (116, 184, 34, 226, 12, 0),
            [Workshop.Pose.Chest] = (110, 180, 30, 150, -4, 0),
            [Workshop.Pose.Down] = (108, 178, 112, 248, -6, 4),
            [Workshop.Pose.Open] = (126, 164, 156, 206, 6, 6),
            [Workshop.Pose.Chin] = (100, 186, 34, 84, -6, 4),
            [Workshop.Pose.Point] = (132, 128, 168, 92, 18, 6),
        };

    /// <summary>where both hands are, by weapon; the weapon is always on the far side</summary>
    Dictionary<int, ArmPose> Hands()
    {
        int far = FarSide,
            near = -far;
        var raised = At(far, 116, 178, 134, 134);
        var lowered = At(far, 112, 168, 122, 224);
        var (elbowX, elbowY, handX, handY, _, _) = Poses[g.Pose];
        return new()
        {
            [far] =
                g.Slung ? At(far, 108, 178, 112, 248)
                : g.Weapon is Weapon.Sword or Weapon.Twin ? lowered
                : FanInHand || g.Weapon == Weapon.None ? At(far, 112, 170, 84, 222)
                : raised,
            [near] =
                FanInHand || HandFull ? At(near, 108, 180, 56, 176)
                : g.Weapon == Weapon.Twin && !g.Slung ? At(near, 112, 168, 122, 224)
                : At(near, elbowX, elbowY, handX, handY),
        };
    }

    void HeldWeapons(Dictionary<int, ArmPose> hands)
    {
        foreach (int side in BothSides)
        {
            bool armed = side == FarSide ? !FanInHand && g.Weapon != Weapon.None : g.Weapon == Weapon.Twin;
            if (!armed)
            {
                continue;
            }

            c.Save();
            c.Translate(hands[side].Hand.X, hands[side].Hand.Y);
            if (g.Weapon is Weapon.Sword or Weapon.Twin)
            {
                c.RotateDegrees(-side * 16);
                DrawnSword();
            }
            else if (g.Weapon == Weapon.Bow)
            {
                c.Scale(-side * -1.25f, 1.25f);
                c.Translate(22, 22);
                Bow();
            }
            else
            {
                c.RotateDegrees(side * 2);
                HaftedWeapon();
            }
            c.Restore();
        }
    }

    /// <summary>cloak to the ankles, blown to the near side</summary>
    void LongCloak()
    {
        float[] outline = Symmetric(0, 70, 44, 72, 82, 92, 108, 190, 128, 330, 142, 452, 104, 480, 66, 462, 30, 484, 0, 468);
        float wind = -FarSide * 34;
        for (int i = 0; i < outline.Length; i += 2)
        {
            outline[i] += wind * MathF.Pow(Math.Max(0, outline[i + 1] - 90) / 390, 1.6f);
        }

        using var cloak = Smooth(true, outline);
        PaperShape(c, cloak, _cape, 9, .38f, .22f, 1.8f);
        c.Save();
        c.ClipPath(cloak, SKClipOperation.Intersect, true);
        using (var fold = Line(Pal.Darken(_cape, .42f), 3))
        {
            for (int i = -4; i <= 4; i++)
            {
                c.DrawPath(Smooth(false, i * 16, 90, i * 25 + wind * .25f, 280, i * 31 + wind, 480), fold);
            }
        }

        using (var light = Line(Pal.Lighten(_cape, .25f).Fade(.5f), 2.4f))
        {
            for (int i = -4; i <= 3; i++)
            {
                c.DrawPath(Smooth(false, i * 16 + 9, 90, i * 25 + 13 + wind * .25f, 280, i * 31 + 17 + wind, 480), light);
            }
        }

        c.Restore();
        if (g.Quality < 4)
        {
            return;
        }

        using var hem = Line(_trim, 3.2f);
        c.DrawPath(cloak, hem);
    }

    void Legs()
    {
        var stance = Poses[g.Pose];
        foreach (int s in BothSides)
        {
            c.Save();
            c.Translate(s * stance.Apart * .6f, s == FarSide ? -stance.Step : stance.Step);
            using (var leg = Ribbon(s * 30, 232, 30, s * 40, 310, 28, s * 47, 390, 23, s * 50, 470, 18))
            {
                PaperShape(c, leg, Trousers, 6, .36f, .2f, 1.7f);
            }

            using (var boot = Smooth(true,
                Side(s, 27, 398, 50, 392, 74, 398, 71, 440, 72, 478, 92, 494, 94, 505, 60, 508, 32, 505, 33, 470, 31, 436)))
            {
                PaperShape(c, boot, Boots, 5, .35f, .35f, 1.7f);
            }

            using (var sole = Line(Pal.Hex(0xD8C49A), 3))
            {
                c.DrawPath(Smooth(false, Side(s, 34, 504, 60, 506, 92, 503)), sole);
            }

            if (Plated)
            {
                using (var greave = Smooth(true, Side(s, 34, 402, 50, 392, 68, 402, 66, 440, 52, 470, 38, 440)))
                {
                    PaperShape(c, greave, Pal.Lighten(_arm, .08f), 4, .35f, .45f, 1.4f);
                }
            }

            using (var cuff = Smooth(true, Side(s, 25, 392, 50, 384, 77, 392, 76, 404, 50, 398, 26, 404)))
            {
                PaperShape(c, cuff, _trim, 2.4f, .35f, .5f, 1.3f);
            }

            c.Restore();
        }
    }

    /// <summary>knee-long coat, open at the side</summary>
    void Tunic()
    {
        using (var coat = Smooth(true, Symmetric(0, 232, 60, 228, 80, 296, 92, 362, 48, 376, 10, 372, 0, 350)))
        {
            PaperShape(c, coat, _arm, 7, .34f, .2f, 1.7f);
            c.Save();
            c.ClipPath(coat, SKClipOperation.Intersect, true);
            using (var fold = Line(Pal.Darken(_arm, .36f), 2.6f))
            {
                foreach (int s in BothSides)
                {
                    c.DrawPath(Smooth(false, s * 20, 240, s * 28, 300, s * 34, 380), fold);
                    c.DrawPath(Smooth(false, s * 44, 240, s * 58, 300, s * 70, 380), fold);
                }
            }

            using (var hem = Line(g.Cape != 0 ? _cape : Pal.Darken(_arm, .3f), 13))
            {
                c.DrawPath(Smooth(false, -96, 358, -48, 371, -8, 368, 0, 346, 8, 368, 48, 371, 96, 358), hem);
            }

            c.Restore();
        }
        if (g.Armor != Armor.Fur)
        {
            return;
        }

        foreach (int s in BothSides)
        {
            FurHem(s);
        }
    }

    /// <summary>cloth sash with a knot and two ends</summary>
    void Sash()
    {
        float half = 66 * BodyWidth;
        var cloth = Pal.Lighten(g.Cape != 0 ? _cape : Pal.Faction[g.Faction], .06f);
        int s = -FarSide;
        foreach (float end in new[] { 4f, 22f })
        {
            using (var tail = Smooth(true,
                Side(s, 18, 236, 34, 236, 38 + end, 290, 34 + end, 316, 22 + end, 312, 20 + end * .5f, 274)))
            {
                PaperShape(c, tail, cloth, 3, .35f, .3f, 1.5f);
            }
        }

        using (var sash = Smooth(true, Symmetric(0, 216, half * .6f, 214, half + 1, 210, half + 3, 236, half * .6f, 244, 0, 246)))
        {
            PaperShape(c, sash, cloth, 4, .35f, .3f, 1.6f);
        }

        using (var fold = Line(Pal.Darken(cloth, .38f), 1.8f))
        {
            foreach (float y in new[] { 222f, 232f })
            {
                c.DrawPath(Smooth(false, -half, y - 3, 0, y + 3, half, y - 3), fold);
            }
        }

        using var knot = Smooth(true, Side(s, 14, 222, 28, 216, 40, 224, 40, 240, 27, 246, 14, 239));
        PaperShape(c, knot, Pal.Lighten(cloth, .1f), 3, .35f, .35f, 1.5f);
    }

    void ArmorSkirt()
    {
        using (var cloth = Smooth(true, Symmetric(0, 232, 58, 230, 84, 300, 98, 378, 50, 392, 0, 380)))
        {
            PaperShape(c, cloth, Pal.Darken(g.Cape != 0 ? _cape : _arm, .15f), 5, .35f, .2f, 1.6f);
        }

        foreach (int s in BothSides)
        {
            using var tasset = Smooth(true, Side(s, 8, 236, 40, 230, 64, 236, 88, 300, 96, 348, 60, 362, 20, 354));
            PaperShape(c, tasset, _arm, 5, .36f, .3f, 1.6f);
            c.Save();
            c.ClipPath(tasset, SKClipOperation.Intersect, true);
            if (Plated)
            {
                Scales(Box(-110, 242, 220, 130));
            }
            else
            {
                Quilting();
            }

            c.Restore();
            using (var edge = Line(_trim, 2.6f))
            {
                c.DrawPath(Smooth(false, Side(s, 20, 352, 60, 360, 95, 346)), edge);
            }

            if (g.Armor == Armor.Fur)
            {
                FurHem(s);
            }
        }
        using (var flap = Polygon(-18, 236, 18, 236, 24, 388, 0, 412, -24, 388))
        {
            PaperShape(c, flap, Pal.Faction[g.Faction], 4, .34f, .25f, 1.6f);
        }

        using (var border = Line(_trim, 2.2f))
        {
            c.DrawPath(Polygon(-13, 240, 13, 240, 18, 385, 0, 403, -18, 385), border);
        }

        using var cloud = Line(_trim.Fade(.9f), 2);
        for (int i = 0; i < 3; i++)
        {
            c.DrawArc(new SKRect(-9, 262 + i * 40, 9, 280 + i * 40), 20, 270, false, cloud);
            c.DrawArc(new SKRect(-4, 267 + i * 40, 4, 275 + i * 40), 200, 250, false, cloud);
        }
    }

    void FurHem(int s)
    {
        for (int i = 0; i < 8; i++)
        {
            float x = s * (18 + i * 11),
                y = 356 - MathF.Abs(i - 3) * 2;
            using var tuft = Smooth(true, x - 8, y - 8, x + 8, y - 8, x + 6, y + 8, x, y + 17, x - 6, y + 8);
            PaperShape(c, tuft, Pal.Hex(0xDCCDB2), 2.4f, .28f, .25f, 1.1f);
        }
    }

    void RobeSkirt()
    {
        using (var skirt = Smooth(true, Symmetric(0, 228, 60, 226, 82, 310, 102, 410, 116, 484, 60, 498, 0, 490)))
        {
            PaperShape(c, skirt, _arm, 8, .34f, .18f, 1.8f);
            c.Save();
            c.ClipPath(skirt, SKClipOperation.Intersect, true);
            using (var fold = Line(Pal.Darken(_arm, .36f), 2.8f))
            {
                for (int i = -4; i <= 4; i++)
                {
                    if (i != 0)
                    {
                        c.DrawPath(Smooth(false, i * 13, 240, i * 19, 350, i * 26, 500), fold);
                    }
                }
            }

            using (var hem = Line(Pal.Darken(_cape, .05f), 16))
            {
                c.DrawPath(Smooth(false, -118, 482, -60, 494, 0, 487, 60, 494, 118, 482), hem);
            }

            using (var piping = Line(_trim, 2))
            {
                c.DrawPath(Smooth(false, -116, 473, -60, 485, 0, 478, 60, 485, 116, 473), piping);
            }

            c.Restore();
        }
        using (var panel = Polygon(-22, 234, 22, 234, 32, 452, 0, 470, -32, 452))
        {
            PaperShape(c, panel, Pal.Lighten(_cape, .08f), 4, .34f, .25f, 1.6f);
        }

        using var border = Line(_trim, 2.2f);
        c.DrawPath(Polygon(-17, 240, 17, 240, 26, 448, 0, 462, -26, 448), border);
        foreach (float y in new[] { 300f, 350f, 400f })
        {
            c.DrawArc(new SKRect(-11, y - 11, 11, y + 11), 20, 290, false, border);
        }
    }

    void Belt()
    {
        if (Plain)
        {
            Sash();
            return;
        }
        float half = 66 * BodyWidth;
        using (var belt = Smooth(true, Symmetric(0, 220, half * .6f, 218, half + 1, 212, half + 3, 234, half * .6f, 242, 0, 244)))
        {
            PaperShape(c, belt, Pal.Hex(0x4A2A1E), 3, .35f, .35f, 1.6f);
        }

        using (var stitch = Line(_trim, 1.8f))
        {
            c.DrawPath(Smooth(false, -half, 219, 0, 226, half, 219), stitch);
        }

        Disc(0, 232, 15, _trim, 3);
        Disc(0, 232, 8, Pal.Quality[g.Quality], 2.4f);
        foreach (int s in BothSides)
        {
            Disc(s * half * .62f, 230, 6, _trim, 2);
        }
    }

    void Arm(int s, ArmPose pose)
    {
        var sleeve = LongRobe || g.Armor == Armor.Fur ? _arm : Pal.Darken(g.Cape != 0 ? _cape : _arm, .12f);
        float shoulder = 82 * BodyWidth,
            ex = pose.Elbow.X,
            ey = pose.Elbow.Y,
            hx = pose.Hand.X,
            hy = pose.Hand.Y;
        if (LongRobe)
        {
            WideSleeve(s * shoulder, pose);
        }
        else
        {
            using (var upper = Ribbon(s * shoulder, 104, 21, (s * shoulder + ex) / 2 + s * 4, (104 + ey) / 2, 21, ex, ey, 17))
            {
                PaperShape(c, upper, sleeve, 5, .36f, .25f, 1.7f);
            }

            using (var lower = Ribbon(ex, ey, 17, (ex + hx) / 2, (ey + hy) / 2, 16, hx, hy, 12))
            {
                PaperShape(c, lower, sleeve, 4, .36f, .25f, 1.7f);
            }

            using (var bracer = Ribbon(ex + (hx - ex) * .38f, ey + (hy - ey) * .38f, 17.5f, ex + (hx - ex) * .84f,
                ey + (hy - ey) * .84f, 14.5f))
            {
                PaperShape(c, bracer, Plated ? Pal.Lighten(_arm, .1f) : Pal.Hex(0x5E3A26), 3.4f, .36f, .4f, 1.5f);
            }
        }
        Fist(hx, hy);
    }

    /// <summary>upper arm, forearm and the cloth hanging from the wrist, cut from one sheet</summary>
    void WideSleeve(float shoulder, ArmPose pose)
    {
        float ex = pose.Elbow.X,
            ey = pose.Elbow.Y,
            hx = pose.Hand.X,
            hy = pose.Hand.Y,
            toHand = MathF.Sign(hx - ex) * 6;
        using var upper = Ribbon(shoulder, 106, 24, (shoulder + ex) / 2, (106 + ey) / 2 - 4, 25, ex, ey, 24);
        using var lower = Ribbon(ex, ey - 2, 24, (ex + hx) / 2, (ey + hy) / 2, 21, hx - toHand, hy, 17);
        using var hanging = Polygon(ex - toHand, ey, hx - toHand, hy - 10, hx - toHand * .4f, hy + 56, (ex + hx) / 2,
            Math.Max(ey, hy) + 62, ex - toHand * 2, Math.Max(ey, hy) + 44);
        using var elbow = new SKPath();
        elbow.AddCircle(ex, ey, 25);
        using var bent = upper.Op(elbow, SKPathOp.Union);
        using var arms = bent.Op(lower, SKPathOp.Union);
        using var cut = arms.Op(hanging, SKPathOp.Union);
        using var rounding = new SKPaint { PathEffect = SKPathEffect.CreateCorner(26) };
        using var sleeve = rounding.GetFillPath(cut);
        PaperShape(c, sleeve, Pal.Lighten(_arm, .05f), 6, .35f, .22f, 1.7f);
        c.Save();
        c.ClipPath(sleeve, SKClipOperation.Intersect, true);
        using (var band = Line(Pal.Lighten(_cape, .08f), 9))
        {
            c.DrawLine(hx - toHand * 1.3f, hy - 8, hx - toHand * .8f, hy + 52, band);
        }

        c.Restore();
        using var fold = Line(Pal.Darken(_arm, .36f), 2.2f);
        c.DrawPath(Smooth(false, ex, ey + 4, (ex + hx) / 2, (ey + hy) / 2 + 22, (ex + hx) / 2 + toHand, Math.Max(ey, hy) + 50),
            fold);
    }

    void Fist(float x, float y)
    {
        using (var hand = Smooth(true, x - 11, y - 10, x, y - 13, x + 11, y - 10, x + 13, y + 2, x + 9, y + 12, x - 9, y + 12,
            x - 13, y + 2))
        {
            PaperShape(c, hand, skin, 3, .28f, .25f, 1.5f);
        }

        using var finger = Line(SkinLine.Fade(.8f), 1.3f);
        for (int i = -1; i <= 1; i++)
        {
            c.DrawLine(x - 9, y + i * 5.4f, x + 7, y + i * 5.4f, finger);
        }
    }
}
