using System.Numerics;
using SkiaSharp;

namespace Workshop;

/// <summary>A mesh rendered to a picture, with the projection kept so that labels can be put over the model.</summary>
public sealed class WorldPicture
{
    const int Sharpness = 2;
    readonly Raster _raster;
    readonly float width,
        height;
    public readonly SKImage Image;

    public WorldPicture(Solid mesh, Look look, Vector3 eye, Vector3 target, float fieldOfView, float width, float height,
        Vector3 shadowCentre, float shadowReach)
    {
        (this.width, this.height) = (width, height);
        _raster = new Raster((int)(width * Sharpness), (int)(height * Sharpness));
        _raster.Cam(eye, target, fieldOfView);
        _raster.Draw(mesh, look, shadowCentre, shadowReach);
        using var bitmap = _raster.Shade(look);
        Image = SKImage.FromBitmap(bitmap);
    }

    public SKPoint At(float x, float y, float z)
    {
        var p = _raster.Proj(new Vector3(x, y, z));
        return new(p.X / _raster.W * width, p.Y / _raster.H * height);
    }

    public void Paint(SKCanvas c, float x = 0, float y = 0, SKPaint? paint = null) =>
        c.DrawImage(Image, new SKRect(x, y, x + width, y + height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);

    public static Matrix4x4 Place(float x, float z, float turn = 0, float scale = 1, float y = 0) =>
        Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationY(turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(x, y, z);
}
