using Engine;
using TVG;

namespace Workshop;

/// <summary>What the extension of an asset says about it.</summary>
/// <param name="Kind">What the engine loads it as.</param>
/// <param name="Type">What the bundle list calls a build of such assets.</param>
/// <param name="Read">Reads a plain file of that kind;
/// null where the maker gives the engine's own form (<see cref="Asset.Of"/>).</param>
public sealed record AssetFormat(AssetKind Kind, AssetType Type, Func<byte[], Engine.Asset>? Read = null);

public static class AssetKinds
{
    private static readonly AssetFormat Picture = new(AssetKind.Texture, AssetType.Texture,
        static file => Texture.FromFile(file));
    private static readonly AssetFormat Typeface = new(AssetKind.Font, AssetType.Font, static file => new Font(file));
    private static readonly AssetFormat Text = new(AssetKind.TextAsset, AssetType.Text, static file => new TextAsset(file));
    private static readonly AssetFormat Template = new(AssetKind.Template, AssetType.Prefab);

    private static readonly Dictionary<string, AssetFormat> Formats = new()
    {
        [".png"] = Picture,
        [".webp"] = Picture,
        [".texture"] = new(AssetKind.Texture, AssetType.Texture),
        [".opus"] = new(AssetKind.SoundClip, AssetType.Audio, static file => new SoundClip(file, OggOpus.LengthOf(file))),
        [".ttf"] = Typeface,
        [".otf"] = Typeface,
        [".model"] = Template,
        [".layout"] = Template with { Type = AssetType.UI },
        [".effect"] = Template with { Type = AssetType.Fx },
        [".scene"] = Template with { Type = AssetType.Scene },
        [".mesh"] = new(AssetKind.Mesh, AssetType.Model),
        [".crowd"] = new(AssetKind.BakedModel, AssetType.Model),
        [".clip"] = new(AssetKind.PoseClip, AssetType.Animation),
        [".states"] = new(AssetKind.StateMachine, AssetType.Animation),
        [".movie"] = new(AssetKind.MovieClip, AssetType.Video),
        [".mat"] = new(AssetKind.Material, AssetType.Material),
        [".shader"] = new(AssetKind.Shader, AssetType.Shader),
    };

    /// <summary>Anything unknown is a text that the game reads itself.</summary>
    public static AssetFormat Of(string extension) => Formats.GetValueOrDefault(extension, Text);
}
