using System.Numerics;
using SkiaSharp;

namespace Workshop;

/// <summary>A quick look at a scene through its own camera, without the game.</summary>
public static class SceneSheet
{
    const int Width = 1136,
        Height = 640;

    public static byte[] Draw(string name)
    {
        var scene = SceneText.All().SelectMany(text => text.Variants).First(variant => variant.Name == name);
        var solids = new SceneSolids(scene);
        var all = new Solid();
        all.T.AddRange(solids.All.T);
        all.T.AddRange(solids.Land.T);
        all.T.AddRange(solids.Water.T);
        var view = scene.Lines.First(line => line.What == "camera").Words;
        Vector3 At(int first) => new(-view.Value(first), view.Value(first + 1), view.Value(first + 2));
        var look = new Look { FogA = 42, FogB = 230, Fog = Solid.C(0xD9D6C4), Expo = .78f, SunDir = Vector3.Normalize(SceneTemplate.SunOf(scene) * new Vector3(-1, 1, 1)) };
        if (scene.IsNight)
        {
            (look.Night, look.Sun, look.Sky, look.Ground, look.Fog, look.FogA, look.FogB, look.Expo) = (true, new(.2f, .3f, .56f), new(.11f, .17f, .34f), new(.07f, .07f, .12f), Solid.C(0x2F4468), 34, 120, 1.05f);
        }

        var raster = new Raster(Width * 2, Height * 2);
        raster.Cam(At(0), At(3), view.Value(6));
        raster.Draw(all, look, Vector3.Zero, 70);
        using var bitmap = raster.Shade(look);
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        surface.Canvas.Clear(scene.IsNight ? Pal.Hex(0x22365A) : Pal.Hex(0xC9DCD4));
        using var image = SKImage.FromBitmap(bitmap);
        surface.Canvas.DrawImage(image, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        Workshop.Draw.Text(surface.Canvas, $"{name}: {all.T.Count} faces, {solids.Large.Count} large things", 12, Height - 12, 14, Fonts.Body, SKColors.White, 0, Pal.Ink, 1.4f);
        using var whole = surface.Snapshot();
        using var data = whole.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
