using System.Reflection;
using System.Text;
using Client;
using Engine;
using Widgets;

namespace Workshop;

/// <summary>Gives every window that has no layout yet a page with its name, so that it opens all the same.</summary>
public sealed class WindowStandIns : IAssetMaker
{
    public const string Layout = LayoutFiles.Folder + "/Prefab/UI_Coming_Prefab" + LayoutFiles.Extension;

    public IEnumerable<string> Sources => [LayoutFiles.SharedFolder, Layout, SpriteBook.Folder];

    public IEnumerable<Assembly> Reflects =>
        [typeof(Client.Game).Assembly, typeof(UIWidget).Assembly, typeof(Component).Assembly];

    /// <summary>The windows that the game can open, but that still have no layout.</summary>
    public static IEnumerable<KeyValuePair<FULLSCREENUI, string>> Missing
    {
        get
        {
            var known = LayoutFiles.All.Select(LayoutFiles.PathOf).ToHashSet();
            return WindowTable.Layouts().Where(window => !known.Contains(window.Value));
        }
    }

    public static Template Make(string path)
    {
        var layout = LayoutFiles.Compile(Layout, LayoutFiles.ReadShared(), new LayoutSources(), new LayoutOptions(),
            Path.GetFileName(path));
        return new Template(layout.Made ?? throw new InvalidDataException(string.Join('\n', layout.Problems)));
    }

    // The game asks the list before it offers a way to a window.
    public IEnumerable<Asset> Assets()
    {
        var names = string.Join('\n', Missing.Select(window => window.Key));
        return Missing.Select(window => Asset.Of(window.Value + ".layout", () => Make(window.Value)) with { IsStandIn = true })
            .Append(new Asset(UIManager.ComingWindows + ".txt", () => Encoding.UTF8.GetBytes(names)) { Recipe = names });
    }
}
