using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Workshop;

/// <summary>Small pictures of models on a clear ground, for maps and lists.</summary>
public static class Miniature
{
    static readonly Look Light = new()
    {
        FogA = 900,
        FogB = 1000,
        Expo = .84f,
    };
    static readonly ConcurrentDictionary<string, Lazy<SKImage>> Made = new();

    static readonly Dictionary<string, (Func<Solid> Build, float Size, float Height)> Models = new()
    {
        ["town"] = (() => Buildings.Hall(2.6f, 1.9f, 2, Buildings.Tile, Buildings.Cream, .4f), 4.6f, 2.4f),
        ["palace"] = (() => Buildings.Hall(3.4f, 2.2f, 2, Buildings.TileGold, Buildings.Cream, .9f), 5.6f, 2.8f),
        ["pagoda"] = (() => Buildings.Pagoda(4), 5.8f, 4.6f),
        ["camp"] = (() => Camp(), 2.9f, 1f),
        ["gate"] = (() => Gate(), 5.6f, 2.8f),
        ["kiln"] = (() => Kiln(), 2.6f, 1.3f),
        ["Spear"] = (() => Army.Man(Soldier.Spear, Motion.Idle, 0, Army.Red), 1.4f, 1.1f),
        ["Bow"] = (() => Turned(Army.Man(Soldier.Archer, Motion.Shoot, .5f, Army.Red)), 1.1f, .9f),
        ["Horse"] = (() => Turned(Army.Rider(Motion.Run, .3f, Army.Red)), 1.85f, 1.3f),
        ["SpearGuard"] = (() => Army.Man(Soldier.Sword, Motion.Idle, 0, Army.Red, corps: Corps.Guard), 1.3f, .95f),
        ["SpearRaid"] = (() => Army.Man(Soldier.Spear, Motion.Idle, 0, Army.Red, corps: Corps.Raid), 1.4f, 1.1f),
        ["BowGuard"] = (() => Turned(Army.Man(Soldier.Archer, Motion.Shoot, .5f, Army.Red, corps: Corps.Guard)), 1.2f, .9f),
        ["BowRaid"] = (() => Turned(Army.Man(Soldier.Archer, Motion.Shoot, .5f, Army.Red, corps: Corps.Raid)), 1.25f, 1),
        ["HorseGuard"] = (() => Turned(Army.Rider(Motion.Run, .3f, Army.Red, coat: 0x4E4644, corps: Corps.Guard)), 1.85f, 1.3f),
        ["HorseRaid"] = (() => Turned(Army.Rider(Motion.Run, .3f, Army.Red, coat: 0xB8884E, corps: Corps.Raid)), 1.85f, 1.3f),
        ["tower"] = (() => Army.Tower(Army.Red), 3.4f, 2.6f),
    };

    /// <summary>Bows and horses are known from the side.</summary>
    static Solid Turned(Solid figure)
    {
        var mesh = new Solid();
        mesh.Append(figure, Matrix4x4.CreateRotationY(1.55f));
        return mesh;
    }

    static Solid Camp()
    {
        var mesh = new Solid();
        mesh.Append(Buildings.Tent(Army.Red), WorldPicture.Place(-.8f, 0));
        mesh.Append(Buildings.Tent(Solid.C(0xC98A2E)), WorldPicture.Place(1.1f, -.9f, 30, .85f));
        mesh.Append(Buildings.Banner(Army.Red, 3), WorldPicture.Place(.4f, .8f));
        return mesh;
    }

    /// <summary>brick dome with a chimney and a burning mouth</summary>
    public static Solid Kiln()
    {
        var mesh = new Solid();
        Vector3 brick = Solid.C(0xB05A38),
            dark = Solid.C(0x7A3A28);
        float[] radii = { 1.5f, 1.46f, 1.34f, 1.1f, .74f, .4f };
        for (int i = 0; i + 1 < radii.Length; i++)
        {
            mesh.Cyl(new(0, i * .42f, 0), new(0, (i + 1) * .42f, 0), radii[i], radii[i + 1], 12,
                i % 2 == 0 ? brick : brick * .86f);
        }

        mesh.Cyl(new(0, 2f, 0), new(0, 3f, 0), .34f, .28f, 8, dark);
        mesh.Box(.45f, 0, 1.15f, .95f, 1.05f, .6f, dark);
        mesh.Box(.45f, .05f, 1.44f, .6f, .75f, .06f, Solid.C(0xFFA83A), 1, 1, 1.4f);
        mesh.Box(-1.9f, 0, .4f, .6f, .5f, .9f, Solid.C(0xC98A5A));
        return mesh;
    }

    static Solid Gate()
    {
        var mesh = new Solid();
        mesh.Append(Buildings.Wall(8, 2.6f), WorldPicture.Place(0, 0));
        mesh.Append(Buildings.Hall(2.2f, 1.3f, 1, Buildings.TileGreen, Buildings.Cream, .2f),
            WorldPicture.Place(0, 0, 0, 1, 2.7f));
        return mesh;
    }

    public static void Paint(SKCanvas c, string name, float x, float foot, float size)
    {
        var image = Made.GetOrAdd(name, _ => new Lazy<SKImage>(() => Render(name))).Value;
        using var filter = SKImageFilter.CreateDropShadow(1, 2, 2.5f, 2, Pal.Hex(0x2A1A14, .6f));
        using var paint = new SKPaint { ImageFilter = filter };
        c.DrawImage(image, new SKRect(x - size / 2, foot - size * .82f, x + size / 2, foot + size * .18f),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
    }

    static SKImage Render(string name)
    {
        const int pixels = 480;
        var (build, reach, middle) = Models.TryGetValue(name, out var model) ? model
            : EstateModels.All.TryGetValue(name, out var estate) ? (estate, 5.7f, 1.1f)
            : Framed(Props.All[name]);
        var raster = new Raster(pixels, pixels);
        raster.Cam(new Vector3(2.4f, 2.5f, 4.4f) * reach * .62f + new Vector3(0, middle, 0), new(0, middle, 0), 32);
        raster.Draw(build(), Light, new(0, 1, 0), reach * 2);
        using var bitmap = raster.Shade(Light);
        return SKImage.FromBitmap(bitmap);
    }

    /// <summary>A prop fills the picture whatever its size.</summary>
    static (Func<Solid>, float, float) Framed(Func<Solid> build)
    {
        var points = build().T.SelectMany(face => new[] { face.A, face.B, face.C }).ToList();
        float low = points.Min(point => point.Y),
            high = points.Max(point => point.Y),
            wide = points.Max(point => MathF.Max(MathF.Abs(point.X), MathF.Abs(point.Z)));
        return (build, MathF.Max(high - low, wide * 1.5f) * .72f, (low + high) / 2);
    }
}
