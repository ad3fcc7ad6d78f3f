using System.Numerics;

namespace Engine;

public sealed partial class Camera
{
    /// <summary>Models inside windows look the same by day and night.</summary>
    private static readonly SceneLook _studio = new();

    private void FillView()
    {
        var v = _view;
        v.View = ViewMatrix;
        v.Projection = ProjectionMatrix;
        v.ViewProjection = v.View * v.Projection;
        v.Position = Transform.Position;
        v.Right = Transform.Right;
        v.Up = Transform.Up;
        v.Forward = Transform.Forward;
        v.Clear = Clear;
        v.Back = Back;
        v.Target = Target.OrNull();
        v.Width = PixelWidth;
        v.Height = PixelHeight;
        v.Flat = Flat;
        v.Look = Flat ? _studio : Scenes.Look;
        v.Blur = Owner.Get<MotionBlur>() is { Enabled: true, Supported: true } blur ? blur.Amount : 0;
        v.Frustum.Set(v.ViewProjection);
        Lamp.Fill(v);
        v.Items.Clear();
        v.Casters.Clear();
        var shadows = !Flat && v.Look.Shadow > 0 && Quality.Level > 0;
        if (shadows)
        {
            AimShadows(v);
        }
        foreach (var drawable in Drawable.Live.Read())
        {
            // A handler may have ended what comes later.
            if (drawable == null || !drawable.Running || (LayerMask & (1 << drawable.Owner.Layer)) == 0)
            {
                continue;
            }
            var bounds = drawable.WorldBounds;
            if (v.Frustum.Sees(bounds))
            {
                drawable.AddTo(v, v.Items);
            }
            if (shadows && drawable.CastsShadow && v.ShadowFrustum.Sees(bounds))
            {
                drawable.AddTo(v, v.Casters);
            }
        }
        v.Items.Sort();
        v.Casters.Sort();
    }

    /// <summary>
    /// Sets the sun's picture around what lies before the camera.
    /// It moves in steps of one pixel of a 2048 picture, so that shadow edges stand still.
    /// </summary>
    private void AimShadows(CameraView v)
    {
        var range = v.Look.ShadowRange;
        var centre = v.Position + v.Forward * range * 0.7f;
        if (new Ray(v.Position, v.Forward).MeetsPlane(default, Vector3.UnitY, out var ground) && ground < range * 2)
        {
            centre = v.Position + v.Forward * ground;
        }
        var sun = Vector3.Normalize(v.Look.SunDirection);
        var up = MathF.Abs(sun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY;
        var turn = Matrix4x4.CreateLookToLeftHanded(default, sun, up);
        var at = Vector3.Transform(centre, turn);
        var step = range * 2 / 2048;
        at = new Vector3(MathF.Round(at.X / step) * step, MathF.Round(at.Y / step) * step, at.Z);
        v.ShadowView = turn * Matrix4x4.CreateTranslation(-at) * Matrix4x4.CreateOrthographicLeftHanded(range * 2, range * 2,
            -range * 2, range * 2);
        v.ShadowFrustum.Set(v.ShadowView);
    }
}
