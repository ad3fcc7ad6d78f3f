using System.Numerics;
using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

public static class Buildings
{
    static Vector3 H(uint c) => Solid.C(c);

    public static readonly Vector3 Stone = H(0xA9A294),
        StoneD = H(0x7E776C),
        Red = H(0xA8301F),
        Wood = H(0x6E3B24),
        Plaster = H(0xEADBBE),
        Tile = H(0x4C5F6B),
        TileGold = H(0xD99A2B),
        TileGreen = H(0x3F7F68),
        Cream = H(0xE8D6A8),
        Beam = H(0x2F6A78),
        Win = H(0xF2CF86);

    /// <summary>curved hip roof with upturned corners, tile columns and ridge ornaments</summary>
    public static void Roof(Solid m, float w, float d, float h, float rh, Vector3 tile, Vector3 trim, float lift = .45f)
    {
        Vector3 P(int sd, float s, float t, float up = 0)
        {
            var (rx, rz, ex, ez) = sd switch
            {
                0 => (s * rh, 0f, s * w, d),
                1 => (rh, 0f, w, s * d),
                2 => (s * rh, 0f, s * w, -d),
                _ => (-rh, 0f, -w, s * d),
            };
            return new(rx + (ex - rx) * t, h * MathF.Pow(1 - t, 1.55f) + lift * MathF.Pow(MathF.Abs(s), 5) * t * t * t + up,
                rz + (ez - rz) * t);
        }
        m.Inside = new(0, -3, 0);
        for (int sd = 0; sd < 4; sd++)
        {
            int n = Math.Max(5, (int)((sd % 2 == 0 ? w : d) * (Solid.Lod > 0 ? 3.4f : 4.2f)));
            float rib = Solid.Lod > 0 ? .008f : .07f;
            int ts = Solid.Lod > 0 ? 3 : 5;
            for (int i = 0; i < n; i++)
            {
                for (int j = 0; j < ts; j++)
                {
                    float s0 = -1 + 2f * i / n,
                        sm = s0 + 1.3f / n,
                        s1 = s0 + 2f / n,
                        t0 = j / (float)ts,
                        t1 = (j + 1f) / ts;
                    m.Quad(P(sd, s0, t1, rib), P(sd, sm, t1, rib), P(sd, sm, t0, rib), P(sd, s0, t0, rib),
                        tile * (.86f + .4f * t1), tile * (.86f + .4f * t0));
                    m.Quad(P(sd, sm, t1), P(sd, s1, t1), P(sd, s1, t0), P(sd, sm, t0), tile * .45f, tile * .45f);
                }
            }

            for (int i = 0; i < n; i++)
            {
                float s0 = -1 + 2f * i / n,
                    s1 = s0 + 2f / n;
                var a = P(sd, s0, 1, .06f);
                var b = P(sd, s1, 1, .06f);
                var dn = new Vector3(0, -.16f, 0);
                m.Quad(a + dn, b + dn, b, a, trim * .55f, trim * .8f);
            }
            if (sd % 2 == 0)
            {
                // What shows under the eaves.
                m.Inside = new(0, 20, 0);
                for (int i = 0; i < 8; i++)
                {
                    var a = P(sd, -1 + i / 4f, 1, -.1f);
                    var b = P(sd, -1 + (i + 1) / 4f, 1, -.1f);
                    m.Quad(a, b, new(b.X * .7f, -.06f, 0), new(a.X * .7f, -.06f, 0), Red * .5f, Red * .35f);
                }

                m.Inside = new(0, -3, 0);
            }
        }
        m.Inside = Solid.Below;
        foreach (int sx in new[] { -1, 1 })
        {
            foreach (int sz in new[] { 0, 2 })
            {
                for (int j = 0; j < 5; j++)
                {
                    m.Cyl(P(sz, sx, j / 5f, .1f), P(sz, sx, (j + 1) / 5f, .1f), .075f, .075f, 5, trim);
                }

                var e = P(sz, sx, 1, .1f);
                m.Cyl(e, e + new Vector3(sx * .16f, .3f, sz == 0 ? .16f : -.16f), .08f, .02f, 5, trim);
            }
        }

        m.Box(0, h - .03f, 0, rh * 2 + .3f, .22f, .2f, trim);
        foreach (int s in new[] { -1, 1 })
        {
            m.Box(s * (rh + .12f), h + .05f, 0, .24f, .42f, .22f, trim, .7f, 1);
            m.Cyl(new(s * (rh + .14f), h + .42f, 0), new(s * (rh - .1f), h + .66f, 0), .08f, .02f, 5, trim);
        }
    }

    static void Floor(Solid m, float w, float d, float hh, Vector3 wall, bool shop)
    {
        m.Box(0, 0, 0, w * 2 - .5f, hh, d * 2 - .5f, wall);
        int nc = Math.Max(2, (int)(w * 1.1f));
        for (int f = 0; f < 4; f++)
        {
            m.Push();
            m.RY(f * 90);
            float W = f % 2 == 0 ? w : d,
                D2 = f % 2 == 0 ? d : w;
            int n = f % 2 == 0 ? nc : Math.Max(1, (int)(d * 1.1f));
            float step = (W * 2 - .3f) / n;
            for (int i = 0; i <= n; i++)
            {
                float x = -W + .15f + i * step;
                m.Cyl(new(x, 0, D2 - .12f), new(x, hh, D2 - .12f), .11f, .1f, 7, Red);
                m.Cyl(new(x, 0, D2 - .12f), new(x, .1f, D2 - .12f), .17f, .15f, 7, Stone);
            }
            for (int i = 0; i < n; i++)
            {
                float x = -W + .15f + (i + .5f) * step;
                bool door = f == 0 && i == n / 2;
                float ww = step - .42f,
                    y = door ? 0 : hh * .34f,
                    wh = door ? hh * .72f : hh * .42f;
                m.Box(x, y, D2 - .25f, ww + .12f, wh + .08f, .06f, Wood);
                m.Box(x, y + .04f, D2 - .22f, ww, wh, .05f, door && !shop ? Red * .55f : Win, 1, 1, door && !shop ? 0 : .9f, 1);
                for (int k = 1; k < 4; k++)
                {
                    m.Box(x - ww / 2 + k * ww / 4, y + .04f, D2 - .19f, .035f, wh, .03f, Wood * .8f);
                }

                for (int k = 1; k < 3; k++)
                {
                    m.Box(x, y + .02f + k * wh / 3, D2 - .19f, ww, .035f, .03f, Wood * .8f);
                }
            }
            m.Box(0, hh - .3f, D2 - .1f, W * 2, .2f, .14f, Beam);
            for (int i = 0; i < n * 2; i++)
            {
                m.Box(-W + .15f + (i + .5f) * step / 2, hh - .28f, D2 - .02f, step * .22f, .15f, .04f, TileGold);
            }

            m.Box(0, hh - .1f, D2, W * 2 + .2f, .12f, .3f, Red * .8f);
            m.Pop();
        }
    }

    public static Solid Hall(
        float w, float d, int floors, Vector3 tile, Vector3 trim, float baseH = .5f, bool shop = false, float hh = 2f)
    {
        var m = new Solid();
        m.Box(0, 0, 0, w * 2 + 1.3f, baseH, d * 2 + 1.3f, Stone, .98f, .98f);
        if (!shop)
        {
            for (int i = 0; i < 4; i++)
            {
                m.Box(0, 0, d + .6f + (4 - i) * .24f, w * .9f, baseH * (i + 1) / 4.5f, .3f, Cream * .8f);
            }
        }

        float y = baseH;
        for (int f = 0; f < floors; f++)
        {
            float k = 1 - f * .22f;
            m.Push();
            m.Tr(0, y, 0);
            Floor(m, w * k, d * k, hh * (1 - f * .1f), Plaster, shop);
            m.Tr(0, hh * (1 - f * .1f), 0);
            bool last = f == floors - 1;
            Roof(m, w * k + .75f, d * k + .75f, last ? 1.5f * MathF.Min(1.25f, d * k / 1.9f) : .95f,
                last ? w * k * .62f : w * k * .78f, tile, trim);
            m.Pop();
            y += hh * (1 - f * .1f) + (last ? 1.5f : .55f);
        }
        return m;
    }

    public static Solid Pagoda(int fl)
    {
        var m = new Solid();
        m.Box(0, 0, 0, 5.4f, .8f, 5.4f, Stone);
        float y = .8f;
        for (int f = 0; f < fl; f++)
        {
            float w = 2.1f - f * .26f;
            m.Push();
            m.Tr(0, y, 0);
            Floor(m, w, w, 1.55f, Plaster, false);
            m.Tr(0, 1.55f, 0);
            Roof(m, w + .72f, w + .72f, f == fl - 1 ? 1.5f : .72f, f == fl - 1 ? .1f : w * .55f, TileGreen, TileGold, .4f);
            m.Pop();
            y += 1.95f;
        }
        m.Cyl(new(0, y + .8f, 0), new(0, y + 2.4f, 0), .12f, .03f, 6, TileGold);
        m.Ball(0, y + 1.5f, 0, .26f, .26f, .26f, TileGold);
        return m;
    }

    public static Solid Wall(float len, float h = 3.6f)
    {
        var m = new Solid();
        for (int r = 0; r < 6; r++)
        {
            for (float x = -len / 2; x < len / 2; x += 1.2f)
            {
                float v = .9f + .2f * ((MathF.Sin(x * 7.1f + r * 3.7f) * 43.7f) % 1);
                m.Box(x + .6f + (r % 2) * .3f, r * h / 6, 0, 1.18f, h / 6 - .02f, 1.6f - r * .05f,
                    Vector3.Lerp(StoneD, H(0xB0987A), .35f) * v, 1, 1, 0, .9f);
            }
        }

        m.Box(0, h, 0, len, .14f, 1.7f, Stone);
        for (float x = -len / 2 + .4f; x < len / 2; x += 1f)
        {
            m.Box(x, h + .14f, .72f, .62f, .6f, .26f, Stone * .95f);
        }

        return m;
    }

    public static Solid Lantern(bool pole = true)
    {
        var m = new Solid();
        if (pole)
        {
            m.Cyl(new(0, 0, 0), new(0, 2.5f, 0), .07f, .055f, 6, Wood);
            m.Box(0, 0, 0, .34f, .2f, .34f, Stone);
            m.Cyl(new(0, 2.45f, 0), new(.5f, 2.6f, 0), .05f, .04f, 5, Wood);
            m.Tr(.45f, 1.95f, 0);
        }
        m.Ball(0, .22f, 0, .24f, .25f, .24f, H(0xF0401C), 0, .9f, -2, 1);
        m.Cyl(new(0, .42f, 0), new(0, .52f, 0), .12f, .1f, 8, TileGold);
        m.Cyl(new(0, -.06f, 0), new(0, .03f, 0), .1f, .12f, 8, TileGold);
        m.Cyl(new(0, -.4f, 0), new(0, -.05f, 0), .05f, .015f, 5, TileGold * 1.1f);
        return m;
    }

    public static Solid Tree(int kind, int seed)
    {
        var m = new Solid();
        var r = new Random(seed);
        float N() => (float)r.NextDouble();
        var bark = H(0x5E4030);
        if (kind == 0)
        {
            m.Cyl(default, new(0, 1.2f, 0), .17f, .12f, 6, bark);
            for (int i = 0; i < 4; i++)
            {
                float rr = 1.35f - i * .27f;
                m.Push();
                m.RY(N() * 90);
                m.Cyl(new(0, .8f + i * .78f, 0), new(0, 2.15f + i * .82f, 0), rr, .08f, 8,
                    H(0x3E7355) * (.8f + i * .13f), 0, .62f);
                m.Pop();
            }
        }
        else
        {
            m.Cyl(default, new(.12f, 1.5f, 0), .2f, .13f, 6, bark);
            m.Cyl(new(.1f, 1.2f, 0), new(.75f, 2.2f, .2f), .1f, .05f, 5, bark);
            m.Cyl(new(.1f, 1.3f, 0), new(-.6f, 2.3f, -.2f), .1f, .05f, 5, bark);
            uint[] cs =
                kind == 1 ? new uint[] { 0xF2A7B4, 0xE9899E, 0xF8C8CE }
                : kind == 2 ? new uint[] { 0x6E9C48, 0x5A8A42, 0x88B050 }
                : new uint[] { 0xE0912E, 0xCE6A26, 0xF0B24A };
            for (int i = 0; i < 8; i++)
            {
                float a = i * 2.4f,
                    q = i == 0 ? 0 : .75f;
                m.Ball(.1f + q * MathF.Cos(a), 2.55f + (i == 0 ? .5f : N() * .5f - .1f), q * MathF.Sin(a), .72f + N() * .2f,
                    .56f + N() * .12f, .72f, H(cs[i % 3]), .16f, 0, -2, .55f, seed + i);
            }
        }
        return m;
    }

    public static Solid Banner(Vector3 col, float h = 4.2f)
    {
        var m = new Solid();
        m.Cyl(default, new(0, h, 0), .07f, .05f, 6, Wood);
        m.Ball(0, h + .08f, 0, .11f, .14f, .11f, TileGold);
        m.Cyl(new(0, h - .2f, 0), new(.95f, h - .2f, 0), .035f, .035f, 5, Wood);
        for (int i = 0; i < 5; i++)
        {
            float z0 = MathF.Sin(i * .9f) * .08f,
                z1 = MathF.Sin((i + 1) * .9f) * .08f,
                y0 = h - .25f - i * .45f,
                y1 = y0 - .45f;
            m.Sheet(new(.1f, y1, z1), new(.92f, y1, z1), new(.92f, y0, z0), new(.1f, y0, z0), col * .95f, col);
        }
        m.Ball(.5f, h - 1.25f, .06f, .25f, .25f, .03f, TileGold);
        return m;
    }

    public static Solid Tent(Vector3 c)
    {
        var m = new Solid { Inside = new(0, .5f, 0) };
        for (int i = 0; i < 10; i++)
        {
            float a = i * MathF.Tau / 10,
                b = (i + 1) * MathF.Tau / 10;
            Vector3 P(float q, float r, float y) => new(r * MathF.Cos(q), y, r * MathF.Sin(q));
            var k = i % 2 == 0 ? c : Plaster * .9f;
            m.Quad(P(a, 1.3f, 0), P(b, 1.3f, 0), P(b, 1.25f, .9f), P(a, 1.25f, .9f), k * .8f, k);
            m.Add(P(a, 1.45f, .85f), P(b, 1.45f, .85f), new(0, 2.1f, 0), k, k, k * 1.1f);
        }
        m.Cyl(new(0, 2, 0), new(0, 2.7f, 0), .04f, .03f, 5, Wood);
        m.Box(.25f, 2.35f, 0, .5f, .3f, .03f, c);
        return m;
    }
}
