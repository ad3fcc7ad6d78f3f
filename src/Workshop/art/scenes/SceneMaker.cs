using System.Collections.Concurrent;
using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>Builds the scenes of content/scenes: "Scenes/NAME.scene", and below "Scenes/NAME/" the meshes and materials that it names.</summary>
public sealed class SceneMaker : IAssetMaker
{
    static readonly ConcurrentDictionary<string, Lazy<SceneSolids>> Built = new();

    public IEnumerable<string> Sources => ["src/Workshop/art/scenes", "src/Workshop/art/world", "src/Workshop/art/drawing/Pal.cs", "src/Workshop/art/scenery/Miniature.cs"];

    public IEnumerable<Asset> Assets() => SceneText.All().SelectMany(text => text.Variants).SelectMany(Of);

    static SceneSolids Solids(SceneVariant scene) => Built.GetOrAdd(scene.Name, _ => new Lazy<SceneSolids>(() => new SceneSolids(scene))).Value;

    static IEnumerable<Asset> Of(SceneVariant scene)
    {
        var folder = $"Scenes/{scene.Name}/";
        var text = string.Join('\n', scene.Lines.Select(line => line.Source));
        Asset Part(string name, string recipe, Func<Engine.Asset> make) => Asset.Of(folder + name, make) with { Recipe = recipe };

        yield return Asset.Of($"Scenes/{scene.Name}.scene", () => SceneTemplate.Of(scene, Solids(scene), folder)) with { Recipe = text };
        foreach (var (mesh, words) in SceneSolids.Kinds(scene))
        {
            yield return Part(mesh + ".mesh", mesh, () => Shaded(Things.All[words.Name](words)));
        }

        if (!scene.Lines.Any(line => line.What == "ground"))
        {
            yield break;
        }

        yield return Part("land.mesh", text, () => Shaded(Solids(scene).Land, Solids(scene).All));
        yield return Part("water.mesh", text, () => FaceMesh.Of(Solids(scene).Water));
        yield return Part("rest.mesh", text, () => Shaded(Solids(scene).Rest, Solids(scene).All));
        yield return Part("shadow.mesh", "", SceneTemplate.ShadowSheet);
        yield return Part("solid.mat", "", () => new Material("Lit/Texture"));
        yield return Part("water.mat", "", () => new Material("Lit/Water"));
        yield return Part("shadow.mat", "", () => new Material("Unlit/Transparent") { MainTexture = new Texture(1, 1) { Name = "shadow" }, Queue = 2460 });
        yield return new Asset(folder + "shadow.png", () => Shade.Ground(Solids(scene).All, SceneTemplate.SunOf(scene) * new Vector3(-1, 1, 1), SceneTemplate.ShadowReach)) { Recipe = text };
    }

    /// <summary>With the light that the sky leaves in its corners. What stands still needs no metal and no water of its own.</summary>
    static Mesh Shaded(Solid solid, Solid? around = null)
    {
        var copy = new Solid();
        copy.T.AddRange(solid.T.Select(face => face with { Mat = 0 }));
        Shade.Corners(copy, around, around is null ? 512 : 2048);
        return FaceMesh.Of(copy);
    }
}
