using System.Numerics;
using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Catapult, ram, tower and ladder.</summary>
public static partial class Army
{
    public static Solid Catapult(float t, Vector3 team)
    {
        var m = new Solid();
        foreach (int s in new[] { -1, 1 })
        {
            m.Box(s * .55f, .35f, 0, .16f, .18f, 2.5f, _wood);
            Wheel(m, s * .74f, .36f, .85f, .36f);
            Wheel(m, s * .74f, .36f, -.85f, .36f);
            m.Cyl(new(s * .55f, .5f, .75f), new(s * .5f, 1.45f, .05f), .08f, .07f, 5, _wood * 1.1f);
            m.Cyl(new(s * .55f, .5f, -.65f), new(s * .5f, 1.45f, .05f), .08f, .07f, 5, _wood * 1.1f);
        }
        m.Box(0, .37f, 1.1f, 1.1f, .14f, .16f, _wood);
        m.Box(0, .37f, -1.1f, 1.1f, .14f, .16f, _wood);
        m.Cyl(new(-.62f, 1.45f, .05f), new(.62f, 1.45f, .05f), .09f, .09f, 8, Solid.C(0x5E646E));
        m.Push();
        m.Tr(0, 1.45f, .05f);
        m.RX(t < .5f ? -115 + t * 20 : -115 + 10 + (t - .5f) * 300);
        m.Cyl(new(0, -.55f, 0), new(0, 1.75f, 0), .085f, .055f, 6, _wood * 1.2f);
        m.Box(0, -.95f, 0, .55f, .5f, .45f, Solid.C(0x6A6E78));
        m.Box(0, 1.7f, 0, .34f, .1f, .3f, _wood * .8f);
        {
            float q = t < .6f ? .19f : 1e-3f;
            m.Ball(0, 1.88f, 0, q, q, q, Solid.C(0x8A8A8C), .25f);
        }
        m.Pop();
        m.Cyl(new(.55f, .5f, -1.15f), new(.55f, 1.9f, -1.15f), .03f, .03f, 5, _wood);
        m.Box(.55f, 1.35f, -1.4f, .03f, .5f, .5f, team);
        return m;
    }

    public static Solid Ram(float t, Vector3 team)
    {
        var m = new Solid();
        foreach (int s in new[] { -1, 1 })
        {
            m.Box(s * .62f, .35f, 0, .14f, .16f, 2.6f, _wood);
            for (int i = -1; i <= 1; i++)
            {
                Wheel(m, s * .8f, .34f, i * .9f, .34f);
            }

            for (int i = -1; i <= 1; i += 2)
            {
                m.Box(s * .62f, .5f, i * 1.15f, .13f, 1.15f, .13f, _wood * 1.1f);
            }

            for (int i = 0; i < 8; i++)
            {
                m.Sheet(
                    new(s * .9f, 1.42f, -1.4f + i * .35f),
                    new(s * .9f, 1.42f, -1.07f + i * .35f),
                    new(0, 2.05f, -1.07f + i * .35f),
                    new(0, 2.05f, -1.4f + i * .35f),
                    (i % 2 == 0 ? team : team * .72f) * .8f,
                    i % 2 == 0 ? team : team * .72f
                );
            }
        }
        float z = .35f * MathF.Sin(t * MathF.Tau);
        m.Cyl(new(0, 1.02f, -1.5f + z), new(0, 1.02f, 1.6f + z), .17f, .17f, 8, Solid.C(0x9A6A3C));
        m.Mat = FaceMesh.Metal;
        m.Cyl(new(0, 1.02f, 1.5f + z), new(0, 1.02f, 1.75f + z), .23f, .23f, 8, Solid.C(0x7A828E));
        m.Cyl(new(0, 1.02f, 1.75f + z), new(0, 1.02f, 2.1f + z), .2f, .04f, 8, Solid.C(0x9AA4B0));
        m.Mat = FaceMesh.Plain;
        foreach (float q in new[] { -.8f, .7f })
        {
            m.Cyl(new(0, 1.15f, q + z), new(0, 1.95f, q), .025f, .025f, 4, _bone);
        }

        return m;
    }

    public static Solid Tower(Vector3 team)
    {
        var m = new Solid();
        foreach (int s in new[] { -1, 1 })
        {
            Wheel(m, s * .95f, .4f, .7f, .4f);
            Wheel(m, s * .95f, .4f, -.7f, .4f);
            foreach (int q in new[] { -1, 1 })
            {
                m.Cyl(new(s * .85f, .4f, q * .85f), new(s * .68f, 4f, q * .68f), .09f, .08f, 5, _wood);
            }
        }
        for (int f = 0; f < 3; f++)
        {
            float y = .55f + f * 1.15f,
                w = 1.74f - f * .13f;
            m.Box(0, y, 0, w, .1f, w, _wood * 1.15f);
            for (int k = 0; k < 4; k++)
            {
                m.Push();
                m.RY(k * 90);
                for (int i = 0; i < 6; i++)
                {
                    m.Box(-w / 2 + (i + .5f) * w / 6, y + .1f, w / 2 - .02f, w / 6 - .03f, .92f, .05f,
                        (i % 2 == 0 ? _wood : _wood * .82f) * (f == 1 ? 1.15f : 1), .97f, 1);
                }

                if (f == 1)
                {
                    m.Box(0, y + .25f, w / 2 + .02f, .7f, .6f, .04f, team, .9f, 1);
                }

                if (f != 1)
                {
                    m.Box(0, y + .45f, w / 2 + .015f, .26f, .26f, .03f, Solid.C(0x1E1412));
                }

                m.Pop();
            }
        }
        m.Box(0, 4f, 0, 1.7f, .1f, 1.7f, _wood * 1.15f);
        for (int k = 0; k < 4; k++)
        {
            m.Push();
            m.RY(k * 90);
            for (int i = -2; i <= 2; i++)
            {
                m.Box(i * .34f, 4.1f, .82f, .24f, .42f, .07f, _wood * 1.05f);
            }

            m.Pop();
        }
        m.Push();
        m.Tr(0, 4.1f, .86f);
        m.RX(-20);
        m.Box(0, 0, 0, .9f, 1.25f, .07f, _wood * 1.3f);
        m.Pop();
        m.Cyl(new(-.7f, 4, -.7f), new(-.7f, 5.7f, -.7f), .035f, .03f, 5, _wood);
        m.Box(-.7f, 5.05f, -1.1f, .03f, .6f, .76f, team);
        return m;
    }

    /// <summary>Carries its ladder lying, and raises it to a wall before it.</summary>
    public static Solid LadderCart(float t, Vector3 team)
    {
        var m = new Solid();
        m.Box(0, .35f, -.3f, 4.2f, .2f, 2.6f, _wood);
        m.Box(0, .55f, .95f, 4.2f, .7f, .08f, team);
        foreach (int s in new[] { -1, 1 })
        {
            Wheel(m, s * 2.2f, .36f, .6f, .36f);
            Wheel(m, s * 2.2f, .36f, -1.2f, .36f);
        }

        foreach (int s in new[] { -1, 0, 1 })
        {
            m.Append(Ladder(), Matrix4x4.CreateScale(1.5f, 1.1f + .72f * t, 1.5f)
                * Matrix4x4.CreateRotationX(float.Lerp(-1.25f, .2f, t)) * Matrix4x4.CreateTranslation(s * 1.55f, .6f, .6f));
        }

        return m;
    }

    static Solid Ladder()
    {
        var m = new Solid();
        foreach (int s in new[] { -1, 1 })
        {
            m.Cyl(new(s * .3f, 0, 0), new(s * .24f, 4.2f, 0), .055f, .045f, 5, _wood * 1.2f);
        }

        for (int i = 0; i < 11; i++)
        {
            m.Cyl(new(-.32f, .3f + i * .37f, 0), new(.32f, .3f + i * .37f, 0), .035f, .035f, 5, _wood * 1.4f);
        }

        m.Mat = FaceMesh.Metal;
        foreach (int s in new[] { -1, 1 })
        {
            m.Cyl(new(s * .24f, 4.1f, 0), new(s * .24f, 4.45f, .25f), .045f, .04f, 5, _steel);
            m.Cyl(new(s * .24f, 4.45f, .25f), new(s * .24f, 4.2f, .42f), .04f, .015f, 5, _steel);
        }
        m.Mat = FaceMesh.Plain;
        return m;
    }
}
