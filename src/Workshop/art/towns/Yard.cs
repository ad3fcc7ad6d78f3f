using System.Numerics;

namespace Workshop;

/// <summary>Low things for the middle of a street or a yard, where anything taller would hide the player.</summary>
public static class Yard
{
    static readonly Vector3 Wood = Solid.C(0x8A5630),
        Straw = Solid.C(0xD2AC5E),
        Scarlet = Solid.C(0xC8341F);

    /// <summary>A glazed tub with a gold rim, in bloom.</summary>
    public static Solid Planter(Vector3 glaze, int seed)
    {
        var m = new Solid();
        new Lathe(10, glaze) { Foot = .6f }.Turn(m, (0, .3f), (.14f, .42f), (.43f, .5f));
        new Lathe(10, Buildings.TileGold).Turn(m, (.43f, .54f), (.5f, .54f), (.5f, .44f));
        new Lathe(8, Solid.C(0x4E8A40)).Turn(m, (.5f, .48f), (.68f, .42f), (.84f, 0));
        var bloom = Solid.C(Garden.Petals[seed % Garden.Petals.Length]);
        for (int i = 0; i < 22; i++)
        {
            float reach = .48f * MathF.Sqrt(i / 21f);
            m.M = Matrix4x4.CreateRotationZ(-reach * 1.7f) * Matrix4x4.CreateTranslation(reach, .86f - reach * reach * .85f, 0)
                * Matrix4x4.CreateRotationY(i * 2.4f);
            new Lathe(5, i % 4 == 1 ? Solid.C(0xFAF4E4) : bloom) { Foot = .7f }.Turn(m, (0, .1f), (.06f, 0));
        }

        return m;
    }

    /// <summary>Hens or pigeons around spilt grain; every second one pecks.</summary>
    public static Solid Birds(Vector3 feathers, int seed)
    {
        var m = new Solid();
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            m.M = Matrix4x4.CreateRotationY(i * 2 + seed)
                * Matrix4x4.CreateTranslation(new Vector3(sin, 0, cos) * (.3f + i * .17f));
            var body = new Lathe(6, i % 3 == 0 ? Solid.C(0xFAF4E4) : feathers);
            var head = i % 2 == 0 ? new Vector3(0, .29f, .13f) : new Vector3(0, .12f, .2f);
            (body with { Depth = 1.5f }).Ball(m, new(0, .14f, 0), .1f, .1f);
            body.Ball(m, head, .06f, .07f);
            m.Cyl(head, head + new Vector3(0, -.03f, .12f), .035f, .004f, 3, Solid.C(0xF09A2C), caps: false);
            m.Cyl(new(0, .15f, -.08f), new(0, .27f, -.25f), .07f, .02f, 4, body.Colour * .7f, caps: false);
        }

        return m;
    }

    /// <summary>A man of straw on a post, with a shield on his arm.</summary>
    public static Solid Dummy()
    {
        var m = new Solid();
        m.Box(0, 0, 0, .44f, .14f, .44f, Buildings.Stone, .8f, .8f);
        m.Cyl(default, new(0, 1.2f, 0), .05f, .05f, 4, Wood, caps: false);
        m.Cyl(new(-.5f, 1, 0), new(.5f, 1, 0), .04f, .04f, 4, Wood);
        new Lathe(8, Straw) { Stripe = Straw * .8f }.Turn(m, (.42f, .26f), (.68f, .16f), (1.02f, .24f), (1.14f, 0));
        new Lathe(8, Scarlet).Turn(m, (.64f, .19f), (.74f, .19f));
        new Lathe(6, Straw * 1.15f).Ball(m, new(0, 1.28f, 0), .16f, .17f);
        m.Cyl(new(.45f, .92f, .04f), new(.45f, .92f, .11f), .26f, .22f, 8, Scarlet);
        return m;
    }
}
