using System.Numerics;
using SkiaSharp;

namespace Workshop;

public struct Tri
{
    public Vector3 A,
        B,
        C,
        CA,
        CB,
        CC;
    public float Em;

    /// <summary>Its surface, one of <see cref="FaceMesh"/>.</summary>
    public byte Mat;

    /// <summary>What it belongs to, where that matters.</summary>
    public ushort Thing;
}

/// <summary>Low-poly mesh builder: flat faces, vertex colours, matrix stack. Output = plain triangle list.</summary>
public class Solid
{
    public readonly List<Tri> T = new();
    public Matrix4x4 M = Matrix4x4.Identity;
    readonly Stack<Matrix4x4> _st = new();
    public byte Mat;

    public void Push() => _st.Push(M);

    public void Pop() => M = _st.Pop();

    public Solid Tr(float x, float y, float z)
    {
        M = Matrix4x4.CreateTranslation(x, y, z) * M;
        return this;
    }

    public Solid RX(float d)
    {
        M = Matrix4x4.CreateRotationX(d * MathF.PI / 180) * M;
        return this;
    }

    public Solid RY(float d)
    {
        M = Matrix4x4.CreateRotationY(d * MathF.PI / 180) * M;
        return this;
    }

    public Solid RZ(float d)
    {
        M = Matrix4x4.CreateRotationZ(d * MathF.PI / 180) * M;
        return this;
    }

    public static Vector3 C(uint h) => C(Pal.Hex(h));

    public static Vector3 C(SKColor c) =>
        new(MathF.Pow(c.Red / 255f, 2.2f), MathF.Pow(c.Green / 255f, 2.2f), MathF.Pow(c.Blue / 255f, 2.2f));

    /// <summary>A point behind every face that is added: its front looks away from here. Lone faces look up.</summary>
    public Vector3 Inside = Below;

    public static readonly Vector3 Below = new(0, -100, 0);

    public void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 ca, Vector3 cb, Vector3 cc, float em = 0)
    {
        if (Vector3.Dot(Vector3.Cross(b - a, c - a), a + b + c - 3 * Inside) < 0)
        {
            (b, c, cb, cc) = (c, b, cc, cb);
        }

        T.Add(
            new Tri
            {
                A = Vector3.Transform(a, M),
                B = Vector3.Transform(b, M),
                C = Vector3.Transform(c, M),
                CA = ca,
                CB = cb,
                CC = cc,
                Em = em,
                Mat = Mat,
            }
        );
    }

    /// <summary>Cloth and paper: seen from both sides.</summary>
    public void Sheet(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 lo, Vector3 hi)
    {
        var (inside, normal) = (Inside, Vector3.Cross(b - a, c - a));
        foreach (int side in new[] { -1, 1 })
        {
            Inside = a + normal * side;
            Quad(a, b, c, d, lo, hi);
        }

        Inside = inside;
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 lo, Vector3 hi, float em = 0)
    {
        Add(a, b, c, lo, lo, hi, em);
        Add(a, c, d, lo, hi, hi, em);
    }

    /// <summary>box with tapered top; bottom vertices are darker (baked occlusion)</summary>
    public void Box(float x, float y, float z, float w, float h, float d, Vector3 col, float tx = 1, float tz = 1, float em = 0,
        float ao = .8f)
    {
        float a = w / 2,
            b = d / 2;
        var lo = col * ao;
        var inside = Inside;
        Inside = new(x, y + h / 2, z);
        Vector3 P(int i, bool t)
        {
            float sx = (i == 0 || i == 3) ? -1 : 1,
                sz = i < 2 ? -1 : 1;
            return new(x + sx * a * (t ? tx : 1), y + (t ? h : 0), z + sz * b * (t ? tz : 1));
        }
        for (int i = 0; i < 4; i++)
        {
            int j = (i + 1) % 4;
            Quad(P(i, false), P(j, false), P(j, true), P(i, true), lo, col, em);
        }
        Quad(P(0, true), P(1, true), P(2, true), P(3, true), col, col, em);
        Quad(P(0, false), P(1, false), P(2, false), P(3, false), lo, lo, em);
        Inside = inside;
    }

    [ThreadStatic]
    public static int Lod;

    public void Cyl(Vector3 p, Vector3 q, float r0, float r1, int n, Vector3 col, float em = 0, float ao = .85f, bool caps = true)
    {
        if (Lod > 0)
        {
            n =
                n > 6 ? 6
                : n > 4 ? 4
                : 3;
            caps = r1 > .15f;
        }
        var ax = Vector3.Normalize(q - p);
        var u = Vector3.Normalize(Vector3.Cross(ax, MathF.Abs(ax.Y) > .9f ? Vector3.UnitX : Vector3.UnitY));
        var v = Vector3.Cross(ax, u);
        var lo = col * ao;
        var inside = Inside;
        Inside = (p + q) / 2;
        for (int i = 0; i < n; i++)
        {
            float a = i * MathF.Tau / n,
                b = (i + 1) * MathF.Tau / n;
            var ua = u * MathF.Cos(a) + v * MathF.Sin(a);
            var ub = u * MathF.Cos(b) + v * MathF.Sin(b);
            Quad(p + ua * r0, p + ub * r0, q + ub * r1, q + ua * r1, lo, col, em);
            if (caps)
            {
                if (r1 > 0)
                {
                    Add(q, q + ua * r1, q + ub * r1, col, col, col, em);
                }

                if (r0 > 0)
                {
                    Add(p, p + ua * r0, p + ub * r0, lo, lo, lo, em);
                }
            }
        }

        Inside = inside;
    }

    static readonly List<(Vector3, Vector3, Vector3)> _ico0 = new(),
        _ico = Ico();

    static List<(Vector3, Vector3, Vector3)> Ico()
    {
        float t = 1.618f;
        Vector3[] v =
        {
            new(-1, t, 0), new(1, t, 0), new(-1, -t, 0), new(1, -t, 0), new(0, -1, t), new(0, 1, t),
            new(0, -1, -t), new(0, 1, -t), new(t, 0, -1), new(t, 0, 1), new(-t, 0, -1), new(-t, 0, 1),
        };
        for (int i = 0; i < 12; i++)
        {
            v[i] = Vector3.Normalize(v[i]);
        }

        int[] f =
        {
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1,
            8, 3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        };
        var l = new List<(Vector3, Vector3, Vector3)>();
        for (int i = 0; i < f.Length; i += 3)
        {
            var a = v[f[i]];
            var b = v[f[i + 1]];
            var c = v[f[i + 2]];
            var ab = Vector3.Normalize(a + b);
            var bc = Vector3.Normalize(b + c);
            var ca = Vector3.Normalize(c + a);
            _ico0.Add((a, b, c));
            l.Add((a, ab, ca));
            l.Add((ab, b, bc));
            l.Add((ca, bc, c));
            l.Add((ab, bc, ca));
        }
        return l;
    }

    public void Ball(float x, float y, float z, float rx, float ry, float rz, Vector3 col, float jit = 0, float em = 0,
        float ymin = -2, float ao = .7f, int seed = 1)
    {
        Vector3 F(Vector3 p)
        {
            float k = 1;
            if (jit > 0)
            {
                float h = MathF.Sin(p.X * 12.9f + p.Y * 78.2f + p.Z * 37.7f + seed) * 43758.5f;
                k = 1 + jit * (h - MathF.Floor(h) - .5f);
            }
            return new(x + p.X * rx * k, y + MathF.Max(p.Y, ymin) * ry * k, z + p.Z * rz * k);
        }
        Vector3 K(Vector3 p) => col * (ao + (1 - ao) * (p.Y * .5f + .5f));
        var inside = Inside;
        Inside = new(x, y, z);
        foreach (var (a, b, c) in Lod > 0 ? _ico0 : _ico)
        {
            if (a.Y < ymin && b.Y < ymin && c.Y < ymin)
            {
                continue;
            }

            Add(F(a), F(b), F(c), K(a), K(b), K(c), em);
        }

        Inside = inside;
    }

    public void Append(Solid o, Matrix4x4 m, Vector3? tint = null)
    {
        foreach (var t in o.T)
        {
            var q = t;
            q.A = Vector3.Transform(t.A, m);
            q.B = Vector3.Transform(t.B, m);
            q.C = Vector3.Transform(t.C, m);
            if (tint != null)
            {
                q.CA *= tint.Value;
                q.CB *= tint.Value;
                q.CC *= tint.Value;
            }
            T.Add(q);
        }
    }
}
