/*
 * Checks the camera's conversions between world, view and screen against each other and against
 * the matrices meant for the graphics device. The constructor places one tagged camera off the
 * origin and turns it, so that a mixed-up axis or sign shows. Near compares points with a small
 * tolerance.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests.Graphics;

public class CameraTests : EngineTest
{
    private readonly Camera _camera;

    public CameraTests()
    {
        _camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        _camera.Transform.Position = new Vector3(3, 10, -20);
        _camera.Transform.Euler = new Vector3(30, 15, 0);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(false, 0.1f)]
    [InlineData(true, 0)]
    public void Points_go_to_the_screen_and_back(bool flat, float aside)
    {
        (_camera.Flat, _camera.Aside) = (flat, aside);
        var point = new Vector3(1, 2, 5);
        var screen = _camera.WorldToScreen(point);
        Near(point, _camera.ScreenToWorld(screen));
        // A point 7 ahead lies in the middle of the screen with a depth of 7. An Aside of 0.1
        // moves it to 0.6 of the width.
        Near(new Vector3(View.Width * (0.5f + aside), View.Height / 2f, 7),
            _camera.WorldToScreen(_camera.Transform.Position + _camera.Transform.Forward * 7));
        var ray = _camera.ScreenRay(screen);
        Near(point, ray.At(Vector3.Distance(ray.Origin, point)));

        // The device's matrices say the same.
        var clip = Vector4.Transform(new Vector4(point, 1), _camera.ViewMatrix * _camera.ProjectionMatrix);
        // Clip coordinates run from -1 to 1, so adding 1 and halving gives the share of the
        // screen.
        Assert.Equal(screen.X, (clip.X / clip.W + 1) / 2 * View.Width, 0.1f);
        Assert.Equal(screen.Y, (clip.Y / clip.W + 1) / 2 * View.Height, 0.1f);
        // Depth goes from 0 to 1 here, not from -1 to 1.
        Assert.InRange(clip.Z / clip.W, 0, 1);
    }

    [Fact]
    public void Right_is_right_and_up_is_up()
    {
        _camera.Transform.Rotation = Quaternion.Identity;
        var ahead = _camera.Transform.Position + Vector3.UnitZ * 5;
        Assert.True(_camera.WorldToView(ahead + Vector3.UnitX).X > 0.5f && _camera.WorldToView(ahead + Vector3.UnitY).Y > 0.5f);
        // From 5 ahead, 10 back is 5 behind the camera, which has to give a negative depth.
        Assert.True(_camera.WorldToView(ahead - Vector3.UnitZ * 10).Z < 0);
    }

    [Fact]
    public void The_main_camera_is_on_and_tagged_and_moves_count_at_once()
    {
        var other = new SceneObject("other").Add<Camera>();
        other.Depth = -1;
        // All is ordered by Depth, so -1 comes first, while Main goes by the tag and not by that
        // order.
        Assert.True(Camera.Main == _camera && Camera.All[0] == other);
        var before = _camera.WorldToScreen(default);
        _camera.Transform.Position += Vector3.UnitX;
        Assert.NotEqual(before, _camera.WorldToScreen(default));
        _camera.Enabled = false;
        // The only tagged camera is off, and the other one doesn't take its place.
        Assert.True(Camera.Main == null);
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 2e-3f, $"{actual} instead of {expected}");
}
