using System.Numerics;
using Engine;

namespace Benchmarks;

/// <summary>10,000 figures placed, posed and culled.</summary>
internal static class CrowdPlacing
{
    private const int Count = 10_000;

    public static void Run()
    {
        var mesh = new Mesh { Points = [new(-0.5f, 0, 0), new(0, 2, 0), new(0.5f, 0, 0)], Triangles = [0, 1, 2] };
        mesh.RecalcBounds();
        var model = new BakedModel(mesh, new Vector4[36 * 3],
            [new BakedClip("idle", 0, 12, true), new BakedClip("march", 12, 24, true)]);
        var material = new Material("Lit/Texture");

        Setup(0);
        var crowd = new SceneObject("crowd").Add<Crowd>();
        crowd.Model = model;
        crowd.SharedMaterial = material;
        for (var i = 0; i < Count; i++)
        {
            crowd.Add(new CrowdUnit
            {
                Position = Place(i),
                Scale = 1,
                Speed = 1,
                Clip = i & 1,
                Time = i * 0.01f,
                Colour = Color32.White,
            });
        }
        Measure.Time("10,000 placed, posed and culled", 0.5, static () => GameLoop.Tick(0.02f));

        Setup(0.6f);
        for (var i = 0; i < Count; i++)
        {
            var soldier = new SceneObject("soldier").Add<BakedDrawable>();
            soldier.Transform.Position = Place(i);
            soldier.Model = model;
            soldier.SharedMaterial = material;
            soldier.Owner.Add<ClipPlayer>().Play("march");
        }
        Measure.Time("10,000 objects with clips and shadows", 5, static () => GameLoop.Tick(0.02f));
    }

    private static Vector3 Place(int i) => new(i % 100 - 50, 0, i / 100);

    private static void Setup(float shadow)
    {
        GameLoop.Reset();
        Scenes.Look.Shadow = shadow;
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 25, -20);
        camera.Transform.LookAt(new Vector3(0, 0, 20));
    }
}
