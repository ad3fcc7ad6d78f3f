using System.Text;
using Client;
using Engine;
using Shared;
using TVG;

namespace Workshop;

/// <summary>
/// Lets the client's windows find what they load by name:
/// layouts, pictures, tables and texts, as this checkout has them.
/// </summary>
public static class PreviewGame
{
    public static void Use(PreviewAssets assets, string language)
    {
        ResourceMgr.DoDispose();
        var layouts = new Dictionary<string, Template?>();
        var shared = new Lazy<Widgets.LayoutShared>(LayoutFiles.ReadShared);
        var sources = new LayoutSources();
        var windows = WindowTable.Layouts().Values.ToHashSet();
        AssetPack.Elsewhere = (path, kind) =>
            kind == typeof(Template) ? FindTemplate(path)
            : kind == typeof(Texture) ? assets.FindPicture(path)
            : kind == typeof(Font) ? assets.FindFont(path)
            : kind == typeof(SoundClip) ? new SoundClip(default, 0)
            : kind == typeof(Material) && assets.ReadOther(path.ToLowerInvariant() + ".mat") is { } material
                ? AssetCodec.Read(AssetKind.Material, material, AssetPack.FindOpen)
            : kind == typeof(TextAsset) && assets.ReadOther(path.ToLowerInvariant() + ".txt") is { } text ? new TextAsset(text)
            : null;
        TableList.Preload((bundle, entry) => assets.ReadOther($"{bundle}/{entry}".ToLowerInvariant()), static () => { });
        ConstString.Initialise(
            Encoding.UTF8.GetString(assets.ReadOther($"forcebuildin/lan/strings_{language.ToLowerInvariant()}.txt") ?? []),
            false);

        Template? FindTemplate(string path)
        {
            if (!layouts.TryGetValue(path, out var template))
            {
                var file = sources.FindLayout(path) is null ? null : $"{LayoutFiles.Folder}/{path}{LayoutFiles.Extension}";
                var made = file is null
                    ? null
                    : LayoutFiles.Compile(file, shared.Value, sources, new Widgets.LayoutOptions()).Made;
                layouts[path] = template = made is not null ? new Template(made)
                    : windows.Contains(path) ? WindowStandIns.Make(path)
                    : assets.FindModel(path);
            }

            return template;
        }
    }
}
