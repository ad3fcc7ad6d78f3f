using System.Numerics;

namespace Workshop;

/// <summary>The face, and what lies close around it.</summary>
public static partial class GeneralHead
{
    static readonly Vector3 Ink = Solid.C(0x201418);

    static void PutFace(Solid m, General who, Vector3 skin, Vector3 hair)
    {
        new Lathe(12, skin) { Foot = .92f }.Turn(m, (0, 0), (.025f, .095f), (.085f, .148f), (.2f, .153f),
            (.275f, .12f), (.315f, 0));
        foreach (int side in new[] { -1, 1 })
        {
            Spot(m, side * 24, .148f, .019f, who.Eyes == Eyes.Smiling ? .01f : .027f, Ink);
            Spot(m, side * 24 + 2.5f, .158f, .006f, who.Eyes == Eyes.Smiling ? 0 : .008f, White, .158f);
            Spot(m, side * 25, .196f, .028f, who.Brows is Brows.Bushy or Brows.Sage ? .011f : .006f, hair);
            Spot(m, side * 42, .103f, .022f, .013f, skin * new Vector3(1.05f, .68f, .68f), .152f);
        }

        Spot(m, 0, .078f, .021f, .008f, who.Female ? Red : skin * new Vector3(.5f, .22f, .22f), .147f);
        if (who.Mark == Mark.Mask)
        {
            new Lathe(12, Solid.C(who.ArmorColor)).Turn(m, (-.01f, .1f), (.07f, .16f), (.115f, .162f));
        }
    }

    /// <summary>A painted oval, <paramref name="around"/> degrees to the side of the nose.</summary>
    static void Spot(Solid m, float around, float y, float halfWide, float halfHigh, Vector3 colour, float radius = .155f)
    {
        m.Push();
        m.RY(around).Tr(0, y, radius).RX(90);
        new Lathe(6, colour) { Depth = halfHigh / halfWide, Foot = 1 }.Turn(m, (0, halfWide), (.002f, 0));
        m.Pop();
    }

    static void PutHair(Solid m, General who, Vector3 color)
    {
        if (who.Hair == Hair.Shaven)
        {
            return;
        }

        var hair = new Lathe(12, color) { Foot = .75f };
        if (who.Hair != Hair.Balding)
        {
            // The fringe is parted in the middle.
            (hair with { Bend = p => p with { Y = p.Y + (p.Y < .22f && p.Z > .15f ? .035f : 0) } }).Turn(m, (.21f, .168f),
                (.275f, .158f), (.33f, .1f), (.348f, 0));
        }

        bool falls = who.Hair is Hair.Long or Hair.Grey or Hair.Wild;
        (hair with { Sides = 8, Open = 66 }).Turn(m, (falls ? -.12f : .035f, falls ? .15f : .125f), (.1f, .174f), (.22f, .17f));
        int[] plaits = who.Hair is Hair.Braids or Hair.TwinTails ? [-1, 1] : who.Hair is Hair.SideBraid or Hair.Pony ? [1] : [];
        foreach (int side in plaits)
        {
            m.Push();
            m.Tr(side * .13f, .1f, -.09f).RZ(side * 10).RX(12);
            (hair with { Sides = 5 }).Turn(m, (-.34f, 0), (-.27f, .036f), (-.23f, .02f), (-.12f, .046f), (0, .04f));
            new Lathe(5, Red).Turn(m, (-.25f, .032f), (-.21f, .032f));
            m.Pop();
        }
    }

    static void PutBeard(Solid m, Beard beard, Vector3 color)
    {
        var (length, wide) = beard switch
        {
            Beard.Sage or Beard.Forked or Beard.Braided => (.26f, .075f),
            Beard.Bushy or Beard.Spade or Beard.Curtain => (.15f, .125f),
            Beard.Goatee => (.13f, .035f),
            Beard.Short => (.09f, .1f),
            _ => (0, 0),
        };
        if (length > 0)
        {
            m.Push();
            m.Tr(0, .06f, .125f - wide * .3f).RX(-14);
            new Lathe(6, color) { Depth = .6f }.Turn(m, (-length, 0), (-length * .4f, wide), (0, wide));
            m.Pop();
        }

        if (beard is not (Beard.None or Beard.Stubble or Beard.Chops))
        {
            Spot(m, -12, .097f, .032f, .011f, color);
            Spot(m, 12, .097f, .032f, .011f, color);
        }
    }

    static void Helmet(Solid m, Vector3 metal)
    {
        new Lathe(12, Gold).Turn(m, (.235f, .215f), (.285f, .212f));
        new Lathe(12, metal).Turn(m, (.285f, .21f), (.37f, .17f), (.43f, .07f), (.48f, 0));
        new Lathe(8, metal * .75f) { Open = 62 }.Turn(m, (0, .245f), (.24f, .212f));
    }

    static void Hood(Solid m, Vector3 color, float ear)
    {
        new Lathe(12, color).Turn(m, (.245f, .215f), (.34f, .195f), (.41f, .11f), (.43f, 0));
        new Lathe(8, color) { Open = 56 }.Turn(m, (-.06f, .2f), (.1f, .228f), (.25f, .215f));
        foreach (int s in ear > 0 ? new[] { -1, 1 } : [])
        {
            m.Cyl(new(s * .12f, .35f, 0), new(s * .15f, .41f + ear, 0), .06f, .02f, 5, color * 1.1f);
        }
    }
}
