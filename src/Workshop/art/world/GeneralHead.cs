using System.Numerics;

namespace Workshop;

/// <summary>
/// The model's head wears what the portrait wears.
/// The head is 0.3 wide, reaches from y 0 to 0.32 and faces +z.
/// </summary>
public static partial class GeneralHead
{
    static readonly Vector3 Gold = Solid.C(0xE2A93C),
        Bone = Solid.C(0xEFE2C6),
        Red = Solid.C(0xC2301F),
        Black = Solid.C(0x2B2430);

    static readonly Vector3 Iron = Solid.C(0x8A929C),
        White = Solid.C(0xF2EDE0),
        Leaf = Solid.C(0x5F8A44),
        Azure = Solid.C(0x4E8FC8),
        Flame = Solid.C(0xF08A2C);

    /// <summary>hats of HatTables in a few solids each: mesh, metal and cloth of the general</summary>
    static readonly Dictionary<Headgear, Action<Solid, Vector3, Vector3>> Shapes = new()
    {
        [Headgear.FlameCrest] = (m, metal, cloth) => Spikes(m, Flame, 5, .34f),
        [Headgear.BrokenHorn] = (m, metal, cloth) =>
            Both(() => Helmet(m, Iron), () => m.Cyl(new(.18f, .3f, 0), new(.36f, .66f, 0), .06f, .01f, 6, Bone)),
        [Headgear.StarCap] = (m, metal, cloth) => Both(() => Cap(m, Black, .4f, .17f), () => Brim(m, Gold, .3f, .5f)),
        [Headgear.KettleHelm] = (m, metal, cloth) => Both(() => Helmet(m, Iron), () => Brim(m, Iron, .38f, .25f)),
        [Headgear.IronCap] = (m, metal, cloth) => Helmet(m, Iron),
        [Headgear.BigCap] = (m, metal, cloth) => new Lathe(10, cloth).Turn(m, (.27f, .2f), (.33f, .21f), (.4f, .27f), (.47f, .2f), (.49f, 0)),
        [Headgear.Headscarf] = (m, metal, cloth) => Both(() => Cap(m, cloth, .09f, .18f), () => Knot(m, cloth)),
        [Headgear.Headwrap] = (m, metal, cloth) =>
            Both(() => Cap(m, cloth * 1.2f, .14f, .2f), () => m.Ball(0, .46f, 0, .09f, .08f, .09f, cloth * 1.3f)),
        [Headgear.WaveCrown] = (m, metal, cloth) => Spikes(m, Azure, 5, .3f),
        [Headgear.TideCrown] = (m, metal, cloth) => Spikes(m, Azure, 7, .36f),
        [Headgear.CloudCrown] = (m, metal, cloth) => m.Ball(0, .44f, 0, .22f, .17f, .18f, Leaf * 1.2f),
        [Headgear.MoonHelm] = (m, metal, cloth) => Both(() => Helmet(m, metal), () => Horns(m, White, .42f)),
        [Headgear.PilotCap] = (m, metal, cloth) => Both(() => Cap(m, Black, .08f, .2f), () => Brim(m, cloth * 1.2f, .27f, .36f)),
        [Headgear.Bandana] = (m, metal, cloth) => Cap(m, Red, .16f, .2f),
        [Headgear.KnotScarf] = (m, metal, cloth) => Cap(m, Leaf, .16f, .2f),
        [Headgear.PearlCrown] = (m, metal, cloth) => GoldCrown(m),
        [Headgear.FeatherCap] = (m, metal, cloth) =>
            Both(() => Cap(m, cloth, .18f, .21f), () => m.Cyl(new(.1f, .38f, 0), new(.3f, .7f, -.3f), .05f, .02f, 5, Azure)),
        [Headgear.VeilHat] = (m, metal, cloth) => m.Cyl(new(0, .3f, 0), new(0, .46f, 0), .46f, .04f, 12, White),
        [Headgear.Cauldron] = (m, metal, cloth) =>
            Both(() => Cap(m, Solid.C(0xA8783A), .24f, .22f), () => Spikes(m, Solid.C(0xA8783A), 3, .3f)),
        [Headgear.CraneHelm] = (m, metal, cloth) => Both(() => Helmet(m, metal), () => Horns(m, White, .5f)),
        [Headgear.TerraceHelm] = (m, metal, cloth) => Both(() => Brim(m, metal, .32f, .24f),
            () => Both(() => Brim(m, metal * 1.1f, .24f, .36f), () => Brim(m, metal, .16f, .47f))),
        [Headgear.EgretPlumes] = (m, metal, cloth) => Feathers(m, 1),
        [Headgear.HeronCrown] = (m, metal, cloth) =>
            Both(() => GoldCrown(m), () => Both(() => Feathers(m, 1), () => Feathers(m, -1))),
        [Headgear.LeafHood] = (m, metal, cloth) => Both(() => Hood(m, Leaf, 0), () => Spikes(m, Leaf * 1.2f, 5, .14f)),
        [Headgear.BigFur] = (m, metal, cloth) => m.Ball(0, .36f, 0, .32f, .22f, .3f, Solid.C(0x8A6242), .05f),
        [Headgear.LeafCrown] = (m, metal, cloth) => Spikes(m, Leaf, 7, .14f),
        [Headgear.TeaCap] = (m, metal, cloth) => Cap(m, cloth, .16f, .2f),
        [Headgear.SkullCap] = (m, metal, cloth) => Cap(m, cloth, .1f, .2f),
        [Headgear.PillCap] = (m, metal, cloth) => Cap(m, cloth * 1.2f, .24f, .2f),
        [Headgear.RamHorns] = (m, metal, cloth) => Both(() => Helmet(m, metal), () => Horns(m, Black, .3f)),
        [Headgear.TallCrown] = (m, metal, cloth) => Both(() => Cap(m, Red, .5f, .1f), () => GoldCrown(m)),
        [Headgear.Horsetail] = (m, metal, cloth) => Both(() => Helmet(m, metal), () => Plume(m, Solid.C(0x5A3420), .4f)),
        [Headgear.FeltHat] = (m, metal, cloth) =>
            Both(() => m.Cyl(new(0, .3f, 0), new(0, .7f, 0), .2f, .02f, 8, White), () => Brim(m, cloth, .3f, .28f)),
        [Headgear.BearHood] = (m, metal, cloth) => Hood(m, Solid.C(0x5C4232), .06f),
        [Headgear.BearCrown] = (m, metal, cloth) => Both(() => Hood(m, Solid.C(0x5C4232), .06f), () => Horns(m, Gold, .3f)),
        [Headgear.Antelope] = (m, metal, cloth) => Horns(m, Solid.C(0x4A2C22), .4f),
        [Headgear.Antlers] = (m, metal, cloth) => Horns(m, Bone, .42f),
        [Headgear.HeadCloth] = (m, metal, cloth) => Hood(m, Solid.C(0xCDAE78), 0),
        [Headgear.FurHood] = (m, metal, cloth) => Hood(m, White, 0),
        [Headgear.WallCrown] = (m, metal, cloth) => Both(() => Helmet(m, Gold), () => Plume(m, Flame, .5f)),
    };

    static void Both(Action first, Action second)
    {
        first();
        second();
    }

    static void Cap(Solid m, Vector3 color, float height, float radius) =>
        new Lathe(10, color).Turn(m, (.26f, .21f), (.3f, .215f), (.28f + height, radius * .92f), (.32f + height, 0));

    /// <summary>The two ends of a kerchief, at the back of the head.</summary>
    static void Knot(Solid m, Vector3 color)
    {
        foreach (int s in new[] { -1, 1 })
        {
            m.Cyl(new(0, .29f, -.21f), new(s * .1f, .08f, -.27f), .025f, .05f, 4, color);
        }
    }

    static void Brim(Solid m, Vector3 color, float radius, float y) =>
        m.Cyl(new(0, y, 0), new(0, y + .07f, 0), radius, radius * .6f, 11, color);

    static void Spikes(Solid m, Vector3 color, int count, float height)
    {
        for (int i = 0; i < count; i++)
        {
            float side = (i - (count - 1) / 2f) / count * .44f,
                tall = height * (1.1f - MathF.Abs(side) * 2);
            m.Cyl(new(side, .32f, .1f), new(side * 1.5f, .34f + tall, .08f), .06f, .01f, 5, color * (i % 2 == 0 ? 1.1f : .9f));
        }
        m.Cyl(new(0, .26f, 0), new(0, .33f, 0), .2f, .21f, 8, Gold);
    }

    static void Feathers(Solid m, int side)
    {
        for (int i = 0; i < 3; i++)
        {
            m.Cyl(new(0, .4f, -.05f), new(side * (.2f + i * .1f), .8f - i * .14f, -.3f), .045f, .015f, 5, White);
        }
    }

    public static void Build(Solid m, General who, Vector3 skin)
    {
        var hair = Solid.C(who.HairColor) * 1.3f;
        PutFace(m, who, skin, hair);
        PutBeard(m, who.Beard, hair);
        PutHair(m, who, hair);
        // Hats are cut a little large.
        m.M = Matrix4x4.CreateScale(.86f) * Matrix4x4.CreateTranslation(0, .012f, -.008f) * m.M;
        PutHat(m, who, hair);
    }

    static void PutHat(Solid m, General who, Vector3 hair)
    {
        var cloth = Solid.C(who.Cape != 0 ? who.Cape : who.ArmorColor);
        var metal = Vector3.Lerp(Solid.C(who.ArmorColor), Solid.C(0xB9C4CE), .45f);
        if (Shapes.TryGetValue(who.Headgear, out var shape))
        {
            shape(m, metal, cloth);
            return;
        }
        switch (who.Headgear)
        {
            case Headgear.Dome:
                Helmet(m, metal);
                Plume(m, Solid.C(Pal.Faction[who.Faction]), .42f);
                break;
            case Headgear.SpireHelm:
                Helmet(m, metal);
                m.Cyl(new(0, .36f, 0), new(0, .66f, 0), .1f, .01f, 6, metal);
                break;
            case Headgear.Wings:
                Helmet(m, metal);
                Plume(m, Red, .3f);
                Horns(m, Gold, .2f);
                break;
            case Headgear.Horns:
                Helmet(m, metal);
                Horns(m, Bone, .34f);
                break;
            case Headgear.Tiger:
                Hood(m, Solid.C(0xE08A2C), .07f);
                break;
            case Headgear.WolfHood:
                Hood(m, Solid.C(0x77808C), .16f);
                break;
            case Headgear.Fur:
                Hood(m, Solid.C(0x8A6242), 0);
                m.Cyl(new(0, .34f, 0), new(0, .54f, 0), .16f, .02f, 7, Solid.C(who.ArmorColor));
                break;
            case Headgear.Hood:
                Hood(m, cloth, 0);
                break;
            case Headgear.Turban:
                new Lathe(10, cloth * 1.25f).Turn(m, (.25f, .2f), (.31f, .25f), (.39f, .24f), (.47f, .14f), (.49f, 0));
                m.Cyl(new(0, .4f, .12f), new(0, .64f, .1f), .03f, .01f, 5, Bone);
                break;
            case Headgear.StrawHat:
                m.Cyl(new(0, .26f, 0), new(0, .54f, 0), .44f, .02f, 12, Solid.C(0xD9B266));
                break;
            case Headgear.Scholar:
                m.Cyl(new(0, .26f, 0), new(0, .62f, -.03f), .18f, .15f, 8, cloth * 1.1f);
                m.Cyl(new(0, .24f, 0), new(0, .31f, 0), .2f, .2f, 8, cloth * .6f);
                break;
            case Headgear.WingedCap:
                m.Box(0, .27f, 0, .34f, .2f, .32f, Black, .8f, .8f);
                m.Box(0, .32f, -.08f, .95f, .05f, .03f, Black);
                break;
            case Headgear.Crown:
                m.Box(0, .3f, 0, .26f, .14f, .26f, Black);
                m.Box(0, .44f, 0, .4f, .035f, .56f, Black * 1.3f);
                m.Box(0, .3f, .22f, .34f, .13f, .015f, Bone);
                break;
            case Headgear.Pins:
            case Headgear.PhoenixCrown:
            case Headgear.Flowers:
            case Headgear.Circlet:
                GoldCrown(m);
                Buns(m, hair, .12f);
                break;
            default:
                if (who.Hair is Hair.TopKnot or Hair.Bun or Hair.Grey or Hair.Long)
                {
                    new Lathe(7, hair).Ball(m, new(0, .47f, -.03f), .08f, .08f);
                    m.Cyl(new(-.13f, .43f, -.03f), new(.13f, .45f, -.03f), .014f, .014f, 4, Gold);
                }

                if (who.Headgear is Headgear.Band or Headgear.RingBand)
                {
                    new Lathe(12, who.Headgear == Headgear.Band ? Red : Gold).Turn(m, (.255f, .21f), (.3f, .2f));
                }

                break;
        }
    }

    static void Plume(Solid m, Vector3 color, float length)
    {
        m.Push();
        m.Tr(0, .44f, 0);
        m.RX(-25);
        m.Cyl(default, new(0, length, 0), .03f, .1f, 6, color * 1.15f);
        m.Pop();
    }

    static void Horns(Solid m, Vector3 color, float reach)
    {
        foreach (int s in new[] { -1, 1 })
        {
            m.Cyl(new(s * .17f, .28f, 0), new(s * (.2f + reach * .5f), .34f, 0), .06f, .05f, 6, color);
            m.Cyl(new(s * (.2f + reach * .5f), .34f, 0), new(s * (.2f + reach * .6f), .34f + reach, 0), .05f, .005f, 6,
                color * 1.1f);
        }
    }

    static void GoldCrown(Solid m)
    {
        m.Cyl(new(0, .27f, 0), new(0, .33f, 0), .2f, .21f, 8, Gold);
        for (int i = -1; i <= 1; i++)
        {
            m.Cyl(new(i * .1f, .32f, .14f - MathF.Abs(i) * .04f), new(i * .11f, .46f - MathF.Abs(i) * .05f, .15f), .035f, .005f,
                4, Gold * 1.1f);
        }
    }

    static void Buns(Solid m, Vector3 hair, float apart)
    {
        foreach (int s in new[] { -1, 1 })
        {
            new Lathe(7, hair).Ball(m, new(s * apart, .43f, -.05f), .09f, .09f);
        }
    }
}
