using System.Numerics;
using Engine;
using SkiaSharp;

namespace Workshop;

/// <summary>
/// Some poses of every clip of a baked model, as the game would show them:
/// faces seen from behind are left out.
/// </summary>
public static class ModelSheet
{
    const int Cell = 260;

    public static byte[] Draw(BakedModel model)
    {
        var clips = model.Clips.DistinctBy(clip => clip.FirstPose).ToArray();
        using var surface = SKSurface.Create(new SKImageInfo(Cell * 5, (Cell + 20) * clips.Length));
        surface.Canvas.Clear(Pal.Hex(0x8FA8A0));
        for (int row = 0; row < clips.Length; row++)
        {
            for (int column = 0; column < 5; column++)
            {
                int pose = clips[row].FirstPose + (clips[row].Poses - 1) * column / 4;
                using var image = Render(model, pose, column == 2 ? -150 : 35);
                surface.Canvas.DrawImage(image, column * Cell, row * (Cell + 20));
            }

            Workshop.Draw.Text(
                surface.Canvas,
                $"{clips[row].Name}  {clips[row].Poses} poses, {model.Mesh.Points.Length} vertices, {model.Mesh.Triangles.Length / 3} faces",
                8, (row + 1) * (Cell + 20) - 6, 14, Fonts.Body, Pal.Ink);
        }

        using var all = surface.Snapshot();
        using var data = all.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    static SKImage Render(BakedModel model, int pose, float turn)
    {
        var (centre, reach) = (model.Mesh.Bounds.Centre, model.Mesh.Bounds.Extents.Length());
        var view = Matrix4x4.CreateRotationY(turn * MathF.PI / 180);
        var eye = new Vector3(0, .45f, 1) * reach * 2.6f + centre with { X = 0, Z = 0 };
        int count = model.Mesh.Points.Length;
        var solid = new Solid();
        Vector3 At(int corner) =>
            model.Poses[pose * count + corner] is var p ? Vector3.Transform(new Vector3(-p.X, p.Y, p.Z), view) : default;
        for (int i = 0; i < model.Mesh.Triangles.Length; i += 3)
        {
            var corners = model.Mesh.Triangles.AsSpan(i, 3);
            var (a, b, c) = (At(corners[0]), At(corners[1]), At(corners[2]));
            // The picture is drawn in a mirrored space, where the front is the other way round.
            if (Vector3.Dot(Vector3.Cross(c - a, b - a), eye - a) > 0)
            {
                solid.T.Add(new Tri
                {
                    A = a,
                    B = b,
                    C = c,
                    CA = Colour(model.Mesh, corners[0]),
                    CB = Colour(model.Mesh, corners[1]),
                    CC = Colour(model.Mesh, corners[2]),
                });
            }
        }

        var look = new Look { FogA = 900, FogB = 1000, Expo = .84f };
        var raster = new Raster(Cell * 2, Cell * 2);
        raster.Cam(eye, centre with { X = 0, Z = 0 }, 32);
        raster.Draw(solid, look, centre, reach * 2);
        using var bitmap = raster.Shade(look);
        using var small = bitmap.Resize(new SKImageInfo(Cell, Cell),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return SKImage.FromBitmap(small);
    }

    static Vector3 Colour(Mesh mesh, int corner)
    {
        var colour = mesh.Colours[corner];
        var dye = (int)(mesh.Uv[corner].X * FigureBaker.DyeColumns) switch
        {
            0 => Vector3.One,
            1 => Army.Red * FigureBaker.ClothLight,
            _ => Solid.C(Pal.Steel),
        };
        return new Vector3(MathF.Pow(colour.R, 2.2f), MathF.Pow(colour.G, 2.2f), MathF.Pow(colour.B, 2.2f)) * dye;
    }
}
