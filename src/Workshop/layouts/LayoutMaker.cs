using System.Reflection;
using Engine;
using Widgets;

namespace Workshop;

/// <summary>Compiles every layout into a template. One with a fault isn't made, and the build says where to mend it.</summary>
public sealed class LayoutMaker : IAssetMaker
{
    public IEnumerable<string> Sources => [LayoutFiles.SharedFolder, SpriteBook.Folder, PictureBook.Folder];

    // The fields that a layout fills stand in the components' classes.
    public IEnumerable<Assembly> Reflects =>
        [typeof(Client.Game).Assembly, typeof(UIWidget).Assembly, typeof(Component).Assembly];

    public IEnumerable<Asset> Assets()
    {
        var shared = new Lazy<LayoutShared>(LayoutFiles.ReadShared);
        var sources = new LayoutSources();
        return LayoutFiles.All.Select(file =>
            Asset.Of(LayoutFiles.PathOf(file) + ".layout", () => Make(file, shared.Value, sources)) with { Inputs = [file] });
    }

    private static Template Make(string file, LayoutShared shared, LayoutSources sources)
    {
        var layout = LayoutFiles.Compile(file, shared, sources, new LayoutOptions());
        return layout.Problems.Count == 0 ? new Template(layout.Made!)
            : throw new InvalidDataException(string.Join('\n', layout.Problems));
    }
}
