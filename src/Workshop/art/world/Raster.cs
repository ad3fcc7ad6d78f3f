using System.Numerics;
using SkiaSharp;

namespace Workshop;

/// <summary>Deferred software rasteriser, for proofs only (the game draws the same meshes on the GPU).</summary>
public class Raster
{
    public readonly int W,
        H;
    readonly float[] z;
    readonly int[] id;
    readonly float[] _cr,
        _cg,
        cb;
    List<Tri> _tris = new();
    Vector3 _eye,
        _fw,
        _rt,
        _up;
    float _tf,
        _asp;
    float[] _sm = [];
    const int SN = 3072;
    Vector3 _sx,
        _sy,
        _sz,
        _sc;
    float _sr;

    public Raster(int w, int h)
    {
        W = w;
        H = h;
        z = new float[w * h];
        id = new int[w * h];
        _cr = new float[w * h];
        _cg = new float[w * h];
        cb = new float[w * h];
    }

    public void Cam(Vector3 e, Vector3 at, float fov)
    {
        _eye = e;
        _fw = Vector3.Normalize(at - e);
        _rt = Vector3.Normalize(Vector3.Cross(_fw, Vector3.UnitY));
        _up = Vector3.Cross(_rt, _fw);
        _tf = MathF.Tan(fov * MathF.PI / 360);
        _asp = (float)W / H;
    }

    public Vector3 Proj(Vector3 p)
    {
        var d = p - _eye;
        float w = Vector3.Dot(d, _fw);
        return new((Vector3.Dot(d, _rt) / (w * _tf * _asp) * .5f + .5f) * W, (.5f - Vector3.Dot(d, _up) / (w * _tf) * .5f) * H, w);
    }

    public void Draw(Solid m, Look lk, Vector3 shC, float shR)
    {
        _tris = m.T;
        var ts = _tris.ToArray();
        Array.Fill(id, -1);
        Array.Clear(z);
        // shadow map
        _sz = lk.SunDir;
        _sx = Vector3.Normalize(Vector3.Cross(_sz, Vector3.UnitY));
        _sy = Vector3.Cross(_sx, _sz);
        _sc = shC;
        _sr = shR;
        _sm = new float[SN * SN];
        Array.Fill(_sm, -1e9f);
        Parallel.For(0, 8, band =>
        {
            int y0 = SN * band / 8,
                y1 = SN * (band + 1) / 8;
            foreach (ref var t in ts.AsSpan())
            {
                if (t.Mat == 2)
                {
                    continue;
                }

                var a = S(t.A);
                var b = S(t.B);
                var c = S(t.C);
                if (!Covers(a, b, c, SN, y0, y1, out int X0, out int X1, out int Y0, out int Y1, out float ar))
                {
                    continue;
                }

                for (int y = Y0; y <= Y1; y++)
                {
                    for (int x = X0; x <= X1; x++)
                    {
                        float u = ((b.X - x) * (c.Y - y) - (b.Y - y) * (c.X - x)) * ar,
                            v = ((c.X - x) * (a.Y - y) - (c.Y - y) * (a.X - x)) * ar,
                            w = 1 - u - v;
                        if (u < 0 || v < 0 || w < 0)
                        {
                            continue;
                        }

                        float d = u * a.Z + v * b.Z + w * c.Z;
                        ref float q = ref _sm[y * SN + x];
                        if (d > q)
                        {
                            q = d;
                        }
                    }
                }
            }
        });
        Parallel.For(0, 16, band =>
        {
            int y0 = H * band / 16,
                y1 = H * (band + 1) / 16;
            for (int i = 0; i < ts.Length; i++)
            {
                ref var t = ref ts[i];
                var a = Proj(t.A);
                var b = Proj(t.B);
                var c = Proj(t.C);
                if (a.Z < .2f || b.Z < .2f || c.Z < .2f)
                {
                    continue;
                }

                if (!Covers(a, b, c, W, y0, y1, out int X0, out int X1, out int Y0, out int Y1, out float ar))
                {
                    continue;
                }

                float ia = 1 / a.Z,
                    ib = 1 / b.Z,
                    ic = 1 / c.Z;
                for (int y = Y0; y <= Y1; y++)
                {
                    for (int x = X0; x <= X1; x++)
                    {
                        float px = x + .5f,
                            py = y + .5f,
                            u = ((b.X - px) * (c.Y - py) - (b.Y - py) * (c.X - px)) * ar,
                            v = ((c.X - px) * (a.Y - py) - (c.Y - py) * (a.X - px)) * ar,
                            w = 1 - u - v;
                        if (u < 0 || v < 0 || w < 0)
                        {
                            continue;
                        }

                        float q = u * ia + v * ib + w * ic;
                        int k = y * W + x;
                        if (q <= z[k])
                        {
                            continue;
                        }

                        z[k] = q;
                        id[k] = i;
                        float r = 1 / q,
                            wu = u * ia * r,
                            wv = v * ib * r,
                            ww = w * ic * r;
                        _cr[k] = t.CA.X * wu + t.CB.X * wv + t.CC.X * ww;
                        _cg[k] = t.CA.Y * wu + t.CB.Y * wv + t.CC.Y * ww;
                        cb[k] = t.CA.Z * wu + t.CB.Z * wv + t.CC.Z * ww;
                    }
                }
            }
        });
    }

    /// <summary>The pixels around a triangle within a band of rows, and one over twice its area; false when there is nothing to fill.</summary>
    static bool Covers(Vector3 a, Vector3 b, Vector3 c, int width, int top, int bottom, out int X0, out int X1, out int Y0, out int Y1, out float ar)
    {
        X0 = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X)));
        X1 = Math.Min(width - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1);
        Y0 = Math.Max(top, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y)));
        Y1 = Math.Min(bottom - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1);
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        ar = 1 / area;
        // Not >=: an area that isn't a number is filled, and pictures would change without it.
        return X0 <= X1 && Y0 <= Y1 && !(MathF.Abs(area) < 1e-6f);
    }

    Vector3 S(Vector3 p)
    {
        p -= _sc;
        return new((Vector3.Dot(p, _sx) / _sr * .5f + .5f) * SN, (Vector3.Dot(p, _sy) / _sr * .5f + .5f) * SN, Vector3.Dot(p, _sz));
    }

    Vector3 Pos(int x, int y, float w) => _eye + w * (_fw + _rt * (((x + .5f) / W * 2 - 1) * _tf * _asp) + _up * ((1 - (y + .5f) / H * 2) * _tf));

    static float Tone(float x)
    {
        x = MathF.Max(0, x);
        x = x * (x * 2.1f + .12f) / (x * (x * 1.95f + .82f) + .16f);
        return MathF.Pow(Math.Clamp(x, 0, 1), 1 / 2.2f);
    }

    public SKBitmap Shade(Look lk)
    {
        var bmp = new SKBitmap(new SKImageInfo(W, H, SKColorType.Rgba8888, SKAlphaType.Premul));
        var px = new uint[W * H];
        var ts = _tris;
        var N = new Vector3[W * H];
        Parallel.For(0, H, y =>
        {
            for (int x = 0; x < W; x++)
            {
                int k = y * W + x;
                if (id[k] < 0)
                {
                    continue;
                }

                var t = ts[id[k]];
                var n = Vector3.Normalize(Vector3.Cross(t.B - t.A, t.C - t.A));
                var p = Pos(x, y, 1 / z[k]);
                if (Vector3.Dot(n, _eye - p) < 0)
                {
                    n = -n;
                }

                N[k] = n;
            }
        });
        Parallel.For(0, H, y =>
        {
            for (int x = 0; x < W; x++)
            {
                int k = y * W + x;
                if (id[k] < 0)
                {
                    continue;
                }

                var t = ts[id[k]];
                float w = 1 / z[k];
                var p = Pos(x, y, w);
                var n = N[k];
                var v = Vector3.Normalize(_eye - p);
                var al = new Vector3(_cr[k], _cg[k], cb[k]);
                // ambient occlusion from the depth buffer
                float occ = 0;
                float rad = Math.Clamp(.55f / (w * _tf) * H * .5f, 3, 60);
                uint h = (uint)(x * 73856093 ^ y * 19349663);
                float rot = (h % 628) / 100f;
                for (int i = 0; i < 14; i++)
                {
                    float a = rot + i * 2.4f,
                        rr = rad * (i + 1) / 14;
                    int qx = x + (int)(MathF.Cos(a) * rr),
                        qy = y + (int)(MathF.Sin(a) * rr);
                    if ((uint)qx >= W || (uint)qy >= H)
                    {
                        continue;
                    }

                    int j = qy * W + qx;
                    if (id[j] < 0)
                    {
                        continue;
                    }

                    var d = Pos(qx, qy, 1 / z[j]) - p;
                    float l = d.Length();
                    if (l < 1e-3f || l > 1.6f)
                    {
                        continue;
                    }

                    occ += MathF.Max(0, Vector3.Dot(n, d) / l - .12f) * (1 - l / 1.6f);
                }
                float ao = Math.Clamp(1 - occ * .2f, .25f, 1);
                float nl = MathF.Max(0, Vector3.Dot(n, lk.SunDir)),
                    sh = 0;
                if (nl > 0)
                {
                    var s = S(p + n * .05f);
                    int c = 0;
                    for (int i = -1; i <= 1; i++)
                    {
                        for (int j = -1; j <= 1; j++)
                        {
                            int sx2 = (int)(s.X + i * 1.2f),
                                sy2 = (int)(s.Y + j * 1.2f);
                            c++;
                            if ((uint)sx2 >= SN || (uint)sy2 >= SN || _sm[sy2 * SN + sx2] < s.Z + .06f)
                            {
                                sh++;
                            }
                        }
                    }

                    sh /= c;
                }
                var amb = Vector3.Lerp(lk.Ground, lk.Sky, n.Y * .5f + .5f) * ao;
                var li = amb + lk.Sun * nl * sh;
                var hv = Vector3.Normalize(v + lk.SunDir);
                foreach (var L in lk.L)
                {
                    var d = L.P - p;
                    float l = d.Length();
                    if (l > L.R)
                    {
                        continue;
                    }

                    float f = 1 - l / L.R;
                    li += L.C * f * f * (.35f + .65f * MathF.Max(0, Vector3.Dot(n, d / l)));
                }
                float rim = MathF.Pow(1 - MathF.Max(0, Vector3.Dot(n, v)), 4) * MathF.Max(0, n.Y * .5f + .5f);
                var col = al * li + lk.Sky * rim * .22f;
                if (t.Mat == 1)
                {
                    float wv = MathF.Sin(p.X * 2.1f + MathF.Sin(p.Z * 1.3f) * 1.6f) * MathF.Sin(p.Z * 3.1f + p.X * .7f);
                    float fr = MathF.Pow(1 - MathF.Max(0, v.Y), 2);
                    col = Vector3.Lerp(al * li, lk.Sky * 1.5f + lk.Sun * .08f, .25f + .5f * fr) + (wv > .78f ? new Vector3(.22f) * (lk.Night ? .3f : 1) : default);
                    foreach (var L in lk.L)
                    {
                        var d = L.P - p;
                        float l = MathF.Sqrt(d.X * d.X + d.Z * d.Z * .15f);
                        if (l < 1.2f)
                        {
                            col += L.C * .35f * (1 - l / 1.2f);
                        }
                    }
                }
                else if (t.Mat == 3)
                {
                    col += lk.Sun * (sh * .5f * MathF.Pow(MathF.Max(0, Vector3.Dot(n, hv)), 24) * .7f); // metal
                }

                if (t.Em > 0)
                {
                    col = al * (1 + t.Em * (lk.Night ? .75f : .35f));
                }

                float fg = Math.Clamp((w - lk.FogA) / (lk.FogB - lk.FogA), 0, 1);
                fg = fg * (2 - fg) * .93f;
                col = Vector3.Lerp(col, lk.Fog, fg) * lk.Expo;
                float lum = col.X * .3f + col.Y * .59f + col.Z * .11f;
                col = Vector3.Max(default, new Vector3(lum) + (col - new Vector3(lum)) * lk.Sat);
                px[k] = (uint)(Tone(col.X) * 255) | (uint)(Tone(col.Y) * 255) << 8 | (uint)(Tone(col.Z) * 255) << 16 | 0xFF000000u;
            }
        });
        unsafe
        {
            fixed (uint* s = px)
            {
                Buffer.MemoryCopy(s, (void*)bmp.GetPixels(), (long)px.Length * 4, (long)px.Length * 4);
            }
        }
        return bmp;
    }
}
