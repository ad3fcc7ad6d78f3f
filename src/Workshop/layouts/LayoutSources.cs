using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;
using Widgets;

namespace Workshop;

/// <summary>The sprites, pictures, texts and layouts of this checkout, as layouts name them.</summary>
public sealed class LayoutSources : ILayoutSources
{
    private readonly Lazy<Dictionary<string, TextLine>> _texts = new(() =>
        TextSources.Read().DistinctBy(line => line.Key).ToDictionary(line => line.Key));

    static LayoutSources() =>
        // The client's list of component classes adds itself when the client is first used.
        RuntimeHelpers.RunModuleConstructor(Assembly.Load("Client").ManifestModule.ModuleHandle);

    public LayoutSprite? FindSprite(string name) => SpriteBook.All.TryGetValue(name, out var sprite)
        ? new LayoutSprite(sprite.Atlas, new Vector2(sprite.Width, sprite.Height), sprite.Border != default)
        : null;

    public Vector2? FindPicture(string path) =>
        PictureBook.All.TryGetValue(path, out var picture) ? new Vector2(picture.Width, picture.Height) : null;

    public string? FindText(string key, string language)
    {
        if (!_texts.Value.TryGetValue(key, out var line))
        {
            return null;
        }

        var column = line.Texts.Keys.FirstOrDefault(known => known.Equals(language, StringComparison.OrdinalIgnoreCase))
            ?? line.Texts.Keys.FirstOrDefault(known => known.StartsWith("en", StringComparison.OrdinalIgnoreCase));
        return column is null ? line.Texts.Values.First() : line.Texts[column];
    }

    public string? FindLayout(string path) =>
        Checkout.File($"{LayoutFiles.Folder}/{path}{LayoutFiles.Extension}") is var file && File.Exists(file) ? file : null;

    public bool HasTemplate(string path) => FindLayout(path) is not null || MadePaths.Value.Contains(path);

    public bool HasFont(string name) => FontMaker.Files.ContainsKey(name);

    public bool HasSound(string path) => SoundPaths.Value.Contains(path);

    private static readonly Lazy<HashSet<string>> SoundPaths = new(() =>
        new(SoundSheet.ReadAll().Where(sheet => sheet.After is null).Select(sheet => sheet.Path), StringComparer.OrdinalIgnoreCase));

    private static readonly Lazy<HashSet<string>> MadePaths = new(() =>
        new HashSet<string>(Found.All<IAssetMaker>().Where(maker => maker is not LayoutMaker).SelectMany(maker => maker.Assets())
            .Where(asset => !asset.IsStandIn && Path.GetExtension(asset.Path) is ".model" or ".effect" or ".layout")
            .Select(asset => Path.ChangeExtension(asset.Path, null)), StringComparer.OrdinalIgnoreCase));
}
