using System.Numerics;
using Engine;
using Xunit;

namespace Desktop.Tests;

/// <summary>A floor of many tiles, seen from above at the lowest quality level.</summary>
public class SceneryTests : ScreenTest
{
    private const int Tiles = 20;
    private readonly MeshDrawable _floor;

    public SceneryTests()
    {
        _floor = new SceneObject("floor").Add<MeshDrawable>();
        Quality.Level = 0;
        Camera.Flat = false;
        Camera.Transform.Position = new Vector3(0, 10, 0);
        Camera.Transform.Euler = new Vector3(90, 0, 0);
        Scenes.Look.SunColor = new Color(.4f, .4f, .4f);
        Vector3[] corners = [new(0, 0, 0), new(0, 0, 1), new(1, 0, 1), new(0, 0, 0), new(1, 0, 1), new(1, 0, 0)];
        Vector3[] points = [.. Enumerable.Range(0, Tiles * Tiles)
            .SelectMany(i => corners.Select(c => (c + new Vector3((i % Tiles) - 10, 0, (i / Tiles) - 10)) * 2))];
        _floor.Mesh = new Mesh { Points = points, Triangles = [.. Enumerable.Range(0, points.Length)] };
        _floor.Mesh.RecalcBounds();
        _floor.SharedMaterial = new Material("Lit/Texture");
    }

    [Fact]
    public void KeptLightFollowsTheLampsAndTheMesh()
    {
        var plain = Draw();
        Assert.DoesNotContain(new Color32(0, 0, 0), plain.Pixels);

        var lamp = new SceneObject("lamp").Add<Lamp>();
        lamp.Transform.Position = Vector3.UnitY;
        var live = Middle(Draw());
        Assert.True(live.R > Middle(plain).R + 20, $"The lamp gives {live}.");
        Assert.InRange(Middle(Settled()).R - live.R, -6, 6);

        _floor.Transform.Position = new Vector3(8, 0, 0);
        Assert.InRange(Middle(Settled()).R - live.R, -6, 6);

        _floor.Transform.Euler = new Vector3(180, 0, 0);
        Assert.Equal(new Color32(0, 0, 0), Middle(Settled()));
    }

    [Fact]
    public void WhatFadesThinsOutUntilNothingIsLeft()
    {
        var fading = _floor.SharedMaterial!;
        fading.Shader = Shader.BuiltIn("MRVM/Player Custom Alpha")!;
        int[] seen = Array.ConvertAll(new[] { 0, .2f, .4f }, share =>
        {
            fading.SetNumber("_Alpha", share);
            return (int)Middle(Draw()).R;
        });
        Assert.True(seen[0] > 0 && seen[2] == 0, $"From {seen[0]} to {seen[2]}.");
        Assert.InRange(seen[1], seen[0] * .4, seen[0] * .6);
    }

    [Fact]
    public void ABoneBeyondTheFirstHundredsMovesItsCorners()
    {
        const int bones = 400;
        _floor.Enabled = false;
        var skin = new SceneObject("skin").Add<SkinnedDrawable>();
        (skin.Mesh, skin.SharedMaterial, skin.UpdateOffScreen) = (_floor.Mesh, _floor.SharedMaterial, true);
        skin.Mesh!.Weights = [.. skin.Mesh.Points.Select(_ => new BoneWeight(bones - 1))];
        skin.Mesh.BindPoses = [.. Enumerable.Repeat(Matrix4x4.Identity, bones)];
        skin.Bones = [.. Enumerable.Repeat(skin.Transform, bones - 1), _floor.Transform];
        skin.Transform.Position = new Vector3(500, 0, 0);
        Assert.NotEqual(new Color32(0, 0, 0), Middle(Draw()));

        _floor.Transform.Position = new Vector3(25, 0, 0);
        Assert.Equal(new Color32(0, 0, 0), Middle(Draw()));
    }

    private static Color32 Middle(Texture frame) => At(frame, Width / 2, Height / 2);

    private Texture Settled()
    {
        for (int i = 0; i < 15; i++)
        {
            GameLoop.Tick(0);
        }

        return Draw();
    }
}
