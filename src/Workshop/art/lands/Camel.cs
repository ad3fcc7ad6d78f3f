using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>Carries salt over the map of the countries.</summary>
public static class Camel
{
    static readonly Vector3 Coat = Solid.C(0xB07E48),
        Load = Solid.C(0xEFE2C6),
        Blanket = Solid.C(0x74528E);

    public static FigureMotion[] Motions =>
        [new("Take 001", 2, true, (t, _) => At(t, 0)), new("walk", 1.25f, true, (t, _) => At(t, 22))];

    public static BakedModel Bake() => FigureBaker.Bake(Motions);

    static Solid At(float t, float stride)
    {
        var m = new Solid();
        float swing = MathF.Sin(t * MathF.Tau);
        m.Ball(0, 1.45f, 0, .42f, .42f, .9f, Coat);
        m.Box(0, 1.4f, 0, .9f, .5f, .5f, Blanket, .7f, 1);
        foreach (int side in new[] { -1, 1 })
        {
            m.Ball(0, 1.9f, side * .42f, .24f, .36f, .28f, Coat * .85f);
            m.Ball(side * .52f, 1.35f, 0, .2f, .32f, .36f, Load);

            // Both legs of one side step together.
            foreach (float z in new[] { -.58f, .58f })
            {
                m.Push();
                m.Tr(side * .24f, 1.25f, z).RX(side * swing * stride);
                m.Cyl(new(0, -1.25f, 0), default, .07f, .13f, 5, Coat * .9f);
                m.Pop();
            }
        }

        var head = new Vector3(0, 2.15f + .06f * swing, 1.4f);
        m.Cyl(new(0, 1.4f, .7f), new(0, 1.5f, 1.25f), .24f, .16f, 6, Coat);
        m.Cyl(new(0, 1.45f, 1.2f), head, .17f, .12f, 6, Coat);
        m.Ball(0, head.Y, head.Z + .14f, .14f, .14f, .3f, Coat * 1.1f);
        return m;
    }
}
