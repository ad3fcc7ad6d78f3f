using System.Numerics;
using Engine;

namespace Benchmarks;

/// <summary>A scene in which nothing changes must leave no garbage, or the collector makes it stutter.</summary>
internal static class SceneAtRest
{
    public static void Run()
    {
        GameLoop.Reset();
        var camera = new SceneObject("camera") { Tag = "MainCamera" };
        camera.Add<Camera>();
        camera.Transform.Position = new Vector3(0, 10, -30);
        var mesh = new Mesh { Points = [default, Vector3.UnitY, Vector3.UnitX], Triangles = [0, 1, 2] };
        mesh.RecalcBounds();
        var material = new Material("Lit/Texture");
        var clip = new PoseClip("turn", 2)
        {
            Loop = true,
            Tracks = [new PoseTrack("", "euler", [new PoseKey(0, default), new PoseKey(2, new Vector4(0, 360, 0, 0))])],
        };
        for (var i = 0; i < 500; i++)
        {
            var o = new SceneObject("thing");
            o.Transform.Position = new Vector3(i % 25 - 12, 0, i / 25);
            var drawable = o.Add<MeshDrawable>();
            drawable.Mesh = mesh;
            drawable.SharedMaterial = material;
            o.Add<BoxCollider>();
            if (i % 10 == 0)
            {
                var player = o.Add<ClipPlayer>();
                player.Default = clip;
                player.Play();
            }
        }
        var fire = new SceneObject("fire").Add<Emitter>();
        fire.SharedMaterial = new Material("Particles/Additive");
        Measure.Garbage("allocated in a frame at rest", 0, static () => GameLoop.Tick(0.02f));
        Measure.Time("500 drawables, 50 clips and a fire", 1, static () => GameLoop.Tick(0.02f));
    }
}
