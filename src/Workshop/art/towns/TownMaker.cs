using System.Collections.Concurrent;
using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>
/// Builds the scenes of the towns. All looks of one town share what lies in "Towns/NAME/",
/// and all towns what lies in "Towns/".
/// </summary>
public sealed class TownMaker : IAssetMaker
{
    public const string Common = "Towns/";

    static readonly ConcurrentDictionary<string, Lazy<TownMeshes>> Built = new();

    /// <summary>What moves by itself.</summary>
    static readonly Dictionary<string, Func<Solid>> Drifting = new()
    {
        ["duck"] = Garden.Duck,
        ["lotus"] = Lights.LotusLamp,
        ["sky0"] = () => Lights.SkyLantern(0xFFB070),
        ["sky1"] = () => Lights.SkyLantern(0xF07C48),
    };

    public static string FolderOf(SceneText text) => $"{Common}{Path.GetFileNameWithoutExtension(text.File)}/";

    public static string LookOf(EffectPieces.Piece piece) => $"{Common}{piece.Texture}{(piece.Light ? "_light" : "")}";

    public IEnumerable<Asset> Assets()
    {
        var towns = SceneText.All(Town.Folder);
        var pieces = towns.SelectMany(text => text.Lines)
            .Where(line => line.What == "air").Select(line => line.Words[2])
            .Concat(["glow", "fire"]).Select(name => EffectPieces.All[name]).DistinctBy(LookOf);
        return
        [
            .. towns.SelectMany(Of),
            .. pieces.SelectMany(Look),
            .. Drifting.Select(thing => Asset.Of($"{Common}{thing.Key}.mesh", () => FaceMesh.Of(thing.Value()))),
            Asset.Of(Common + "day.mat", () => Streets(default, .15f)),
            Asset.Of(Common + "night.mat", () => Streets(new Color(1.45f, .72f, .26f), 1)),
            Asset.Of(Common + "water.mat", () => new Material("Lit/Water")),
            Asset.Of(Common + "shadow.mesh", SceneTemplate.ShadowSheet),
        ];
    }

    static IEnumerable<Asset> Of(SceneText text)
    {
        var (folder, recipe) = (FolderOf(text), string.Join('\n', text.Lines.Select(line => line.When + line.Source)));
        TownMeshes Meshes() => Built.GetOrAdd(recipe, _ => new(() => new TownMeshes(new Town(text)))).Value;
        Asset Part(string path, Func<Engine.Asset> make) => Asset.Of(path, make) with { Recipe = recipe };
        return
        [
            .. text.Variants.Select(scene => Part($"Scenes/{scene.Name}.scene", () => TownTemplate.Of(scene, Meshes()))),
            .. Enumerable.Range(0, TownMeshes.Plots).Select(plot => Part($"{folder}plot{plot}.mesh", () => Meshes().Plot(plot))),
            Part(folder + "festive.mesh", () => Meshes().Festive),
            Part(folder + "halos.mesh", () => Glows.Of(Meshes().Town.Standing, Meshes().Town.Water)),
            Part(folder + "festive_halos.mesh", () => Glows.Of(Meshes().Town.Festive, Meshes().Town.Water)),
            Part(folder + "water.mesh", () => FaceMesh.Of(Meshes().Town.Water)),
            Part(folder + "shadow_day.mat", () => Shadows(folder, .8f)),
            Part(folder + "shadow_night.mat", () => Shadows(folder, .4f)),
            new Asset(folder + "shadow.png", () => ShadowPicture(Meshes().Town, SceneTemplate.SunOf(text.Variants[0])))
            {
                Recipe = recipe,
            },
        ];
    }

    static byte[] ShadowPicture(Town town, Vector3 towardsSun)
    {
        var centred = new Solid();
        centred.Append(town.Standing, Matrix4x4.CreateTranslation(-FaceMesh.Place(town.Middle)));
        return GroundShadow.ToPng(centred, FaceMesh.Place(towardsSun), SceneTemplate.ShadowReach, 1536);
    }

    static Material Shadows(string folder, float strength) =>
        new("Unlit/Transparent")
        {
            MainTexture = new Texture(1, 1) { Name = folder + "shadow" },
            Queue = 2460,
            Color = Color.White with { A = strength },
        };

    static Material Streets(Color lamplight, float shining)
    {
        var material = new Material("Lit/Town");
        material.SetColor("_Lamplight", lamplight with { A = shining });
        return material;
    }

    static IEnumerable<Asset> Look(EffectPieces.Piece piece) =>
    [
        new Asset(LookOf(piece) + ".png", () => Particles.ToPng(piece.Picture())),
        Asset.Of(LookOf(piece) + ".mat", () => new Material(piece.Light ? "Particles/Additive" : "Particles/Alpha")
        {
            MainTexture = new Texture(1, 1) { Name = LookOf(piece) },
        }),
    ];
}
