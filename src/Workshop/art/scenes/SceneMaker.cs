using System.Collections.Concurrent;
using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>Builds the scenes of content/scenes: "Scenes/NAME.scene", and below "Scenes/NAME/" the meshes and materials that it names.</summary>
public sealed class SceneMaker : IAssetMaker
{
    /// <summary>By what stands there: day and night share it.</summary>
    static readonly ConcurrentDictionary<string, Lazy<Built>> Places = new();

    sealed record Built(SceneSolids Solids, Lazy<Mesh> Land, Lazy<Mesh> Rest);

    public IEnumerable<string> Sources => ["src/Workshop/art/scenes", "src/Workshop/art/world", "src/Workshop/art/drawing/Pal.cs", "src/Workshop/art/scenery/Miniature.cs"];

    public IEnumerable<Asset> Assets() => SceneText.All().SelectMany(text => text.Variants).SelectMany(Of);

    static Built PlaceOf(SceneVariant scene)
    {
        var standing = scene.Lines.Where(line => line.What is not ("light" or "camera" or "object")).Select(line => line.Source);
        return Places.GetOrAdd(string.Join('\n', standing), _ => new Lazy<Built>(() => Build(new SceneSolids(scene)))).Value;
    }

    static Built Build(SceneSolids solids)
    {
        var sky = new Lazy<OpenSky>(() => new OpenSky(solids.All, 1536));
        return new(solids, new(() => Shaded(solids.Land, sky.Value)), new(() => Shaded(solids.Rest, sky.Value)));
    }

    static SceneSolids Solids(SceneVariant scene) => PlaceOf(scene).Solids;

    static IEnumerable<Asset> Of(SceneVariant scene)
    {
        var folder = $"Scenes/{scene.Name}/";
        var text = string.Join('\n', scene.Lines.Select(line => line.Source));
        Asset Part(string name, string recipe, Func<Engine.Asset> make) => Asset.Of(folder + name, make) with { Recipe = recipe };

        yield return Asset.Of($"Scenes/{scene.Name}.scene", () => SceneTemplate.Of(scene, Solids(scene), folder)) with { Recipe = text };
        foreach (var (mesh, words) in SceneSolids.Kinds(scene))
        {
            yield return Part(mesh + ".mesh", mesh, () => Alone(Things.All[words.Name](words)));
        }

        if (!scene.Lines.Any(line => line.What == "ground"))
        {
            yield break;
        }

        yield return Part("land.mesh", text, () => PlaceOf(scene).Land.Value);
        yield return Part("water.mesh", text, () => FaceMesh.Of(Solids(scene).Water));
        yield return Part("rest.mesh", text, () => PlaceOf(scene).Rest.Value);
        yield return Part("shadow.mesh", "", SceneTemplate.ShadowSheet);
        yield return Part("solid.mat", "", () => new Material("Lit/Texture"));
        yield return Part("water.mat", "", () => new Material("Lit/Water"));
        yield return Part("shadow.mat", "", () => new Material("Unlit/Transparent") { MainTexture = new Texture(1, 1) { Name = "shadow" }, Queue = 2460 });
        yield return new Asset(folder + "shadow.png", () => GroundShadow.ToPng(Solids(scene).All, SceneTemplate.SunOf(scene) * new Vector3(-1, 1, 1), SceneTemplate.ShadowReach)) { Recipe = text };
    }

    internal static Mesh Alone(Solid solid) => Shaded(solid, new OpenSky(solid, 512));

    /// <summary>With the light that the sky leaves in its corners, and in one part: what stands still needs no metal.</summary>
    static Mesh Shaded(Solid solid, OpenSky sky)
    {
        var copy = new Solid();
        copy.T.AddRange(solid.T.Select(face => face.Mat == FaceMesh.Grass ? face : face with { Mat = 0 }));
        sky.Shade(copy);
        var mesh = FaceMesh.Of(copy);
        mesh.PartStarts = [0];
        return mesh;
    }
}
