using System.Numerics;
using Client;
using Engine;
using Workshop;

namespace Benchmarks;

/// <summary>Two armies of the game's own spearmen with a full screen of widgets over them.</summary>
internal static class Battlefield
{
    private const int Soldiers = 5000;
    private const int Wide = 76;

    public static void Run()
    {
        using var screen = new Screen();
        var spearman = Stage(Soldiers);
        Hud.Make(200, 400, 8);
        Measure.Time("5,000 soldiers and a full screen", 35, screen.Frame, 60);
        Measure.Garbage("allocated in such a frame", 0, () => GameLoop.Tick(1 / 30f), 60, 200);
        Console.WriteLine(
            $"  {spearman.Mesh.Triangles.Length / 3} triangles and {spearman.PoseCount} poses each, {screen.Graphics.DrawCalls} draw calls");
    }

    /// <summary>The same armies with 2,000 soldiers at the highest and the lowest quality level.</summary>
    public static void Levels()
    {
        Prefs.InMemory = true;
        using var screen = new Screen();
        Stage(2000);
        var goal = double.PositiveInfinity;
        foreach (var level in new[] { QualityLevel.Max, QualityLevel.Low })
        {
            Measure.Time($"change to {level}, first frame included", 1000, () =>
            {
                QualityManager.Instance().SetQualityLevel(level == QualityLevel.Max ? QualityLevel.Low : QualityLevel.Max);
                QualityManager.Instance().SetQualityLevel(level);
                GameLoop.Tick(1 / 30f);
                screen.Finish();
            }, 3);
            // The lowest level takes half the time of the highest at most.
            goal = 0.5 * Measure.Time($"2,000 soldiers at {level}", goal, screen.Frame, 60);
        }
    }

    private static BakedModel Stage(int soldiers)
    {
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.FieldOfView = 46;
        camera.LayerMask = ~(1 << Hud.Layer);
        camera.Transform.Position = new Vector3(0, 20, -34);
        camera.Transform.LookAt(new Vector3(0, 0, 2));
        Ground();
        var spearman = ModelMaker.Bake("Soldier/qiangbing_1_Prefab");
        Army(spearman, new Color32(200, 52, 31), 5, -1, soldiers / 2);
        Army(spearman, new Color32(46, 112, 190), 7, 1, soldiers / 2);
        return spearman;
    }

    private static void Army(BakedModel model, Color32 side, float z, int way, int soldiers)
    {
        var crowd = new SceneObject("army").Add<Crowd>();
        crowd.Model = model;
        crowd.SharedMaterial = new Material("Lit/Texture") { MainTexture = new Texture(4, 1, [Color32.White, side, side, side]) };
        int run = Math.Max(0, model.Clip("run"));
        for (int i = 0; i < soldiers; i++)
        {
            crowd.Add(new CrowdUnit
            {
                Position = new Vector3(((i % Wide) - (Wide / 2)) * .9f, 0, z + (way * (i / Wide) * 1.1f)),
                Yaw = (way < 0 ? 0 : MathF.PI) + (i % 7 * .05f),
                Scale = 1,
                Speed = 1,
                Clip = run,
                Time = i * .37f,
                Colour = Color32.White,
            });
        }
    }

    private static void Ground()
    {
        var mesh = new Mesh
        {
            Points = [new(-200, 0, -200), new(-200, 0, 200), new(200, 0, 200), new(200, 0, -200)],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
            Colours = [.. Enumerable.Repeat(new Color(.4f, .45f, .25f), 4)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        mesh.RecalcBounds();
        var ground = new SceneObject("ground").Add<MeshDrawable>();
        ground.Mesh = mesh;
        ground.SharedMaterial = new Material("Lit/Texture");
    }
}
