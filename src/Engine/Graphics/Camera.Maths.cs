using System.Numerics;

namespace Engine;

public sealed partial class Camera
{
    /// <summary>From the world to the camera's own space: x right, y up, z forward.</summary>
    public Matrix4x4 ViewMatrix
    {
        get
        {
            var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Transform.Rotation));
            return Matrix4x4.CreateTranslation(-Transform.Position) * turn;
        }
    }

    /// <summary>From the camera's space to the picture: x and y from -1 to 1, depth from 0 to 1.</summary>
    public Matrix4x4 ProjectionMatrix => Flat
        ? Matrix4x4.CreateOrthographicLeftHanded(FlatSize * 2 * Aspect, FlatSize * 2, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(Math.Clamp(FieldOfView, 0.1f, 179) * MathF.PI / 180, Aspect,
            MathF.Max(Near, 1e-4f), MathF.Max(Far, Near + 0.01f)) with
        { M31 = 2 * Aside };

    /// <summary>x and y in pixels from the lower left, z the distance along the view.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var v = WorldToView(point);
        return new Vector3(v.X * PixelWidth, v.Y * PixelHeight, v.Z);
    }

    public Vector3 ScreenToWorld(Vector3 point) => ViewToWorld(new Vector3(point.X / PixelWidth, point.Y / PixelHeight, point.Z));

    /// <summary>x and y from 0 to 1 from the lower left, z the distance along the view.</summary>
    public Vector3 WorldToView(Vector3 point)
    {
        var p = Vector3.Transform(point, ViewMatrix);
        var half = HalfSize(p.Z);
        return new Vector3(0.5f + Aside + p.X / half.X / 2, 0.5f + p.Y / half.Y / 2, p.Z);
    }

    public Vector3 ViewToWorld(Vector3 point)
    {
        var half = HalfSize(point.Z);
        var p = new Vector3(((point.X - Aside) * 2 - 1) * half.X, (point.Y * 2 - 1) * half.Y, point.Z);
        return Transform.Position + Vector3.Transform(p, Transform.Rotation);
    }

    /// <summary>From the near plane on, through a point in pixels.</summary>
    public Ray ScreenRay(Vector3 point) => ViewRay(new Vector3(point.X / PixelWidth, point.Y / PixelHeight, 0));

    public Ray ViewRay(Vector3 point)
    {
        var near = ViewToWorld(new Vector3(point.X, point.Y, Near));
        var far = ViewToWorld(new Vector3(point.X, point.Y, Near + MathF.Max(1, MathF.Abs(Near))));
        return new Ray(near, Vector3.Normalize(far - near));
    }

    /// <summary>Half of what is seen at that distance.</summary>
    private Vector2 HalfSize(float distance)
    {
        var height = Flat ? FlatSize : MathF.Tan(FieldOfView * MathF.PI / 360) * distance;
        if (height == 0)
        {
            height = 1e-6f; // a point in the plane of the camera
        }
        return new Vector2(height * Aspect, height);
    }
}
