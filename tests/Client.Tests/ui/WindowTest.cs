using Engine;
using TVG;
using Widgets;
using Workshop;

namespace Client.Tests.ui;

/// <summary>A screen with a finger, on which windows open from the layouts of this checkout; without pictures.</summary>
public abstract class WindowTest : ClientTest
{
    private static readonly Dictionary<string, Template?> _layouts = [];
    private static readonly Dictionary<string, byte[]?> _tables = [];
    private static readonly Lazy<LayoutShared> _shared = new(LayoutFiles.ReadShared);
    private static readonly LayoutSources _sources = new();

    protected WindowTest()
    {
        View.SetSize(1136, 640);
        ResourceMgr.DoDispose();
        AssetPack.Elsewhere = static (path, kind) => kind == typeof(Template) ? Find(path) : null;
        ConstString.Initialise("Texts\nen\nmarker,key,text\n" + string.Concat(TextSources.Read().Select(line => $",{line.Key},\"{line.Texts["en"]}\"\n")), false);
        UITouchCamera.Make("UI_CAMERA_Prefab");
        UIManager.Release();
        Manager.Init();
    }

    protected static UIManager Manager => UIManager.Instance();

    public override void Dispose()
    {
        ResourceMgr.DoDispose();
        UIManager.Release();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>The tables of this checkout.</summary>
    protected static void UseTables() => Shared.TableList.Preload(static (_, entry) =>
    {
        if (!_tables.TryGetValue(entry, out var table))
        {
            var file = Checkout.File("content/tables/" + entry);
            _tables[entry] = table = File.Exists(file) ? new TableSource("content/tables/" + entry).Write("en") : null;
        }

        return table;
    }, static () => { });

    /// <summary>Taps as a player would, and lets the tap be handled.</summary>
    protected static void Tap(string field)
    {
        Tick(2, 0.02f);
        if (UIFinger.Tap(field) is { } why)
        {
            throw new InvalidOperationException($"{field} can't be tapped: {why}");
        }

        Tick(3, 0.02f);
    }

    private static Template? Find(string path)
    {
        if (!_layouts.TryGetValue(path, out var template))
        {
            var file = $"{LayoutFiles.Folder}/{path}{LayoutFiles.Extension}";
            template = _sources.FindLayout(path) is not null ? new Template(LayoutFiles.Compile(file, _shared.Value, _sources, new LayoutOptions()).Made!)
                : WindowTable.Layouts().ContainsValue(path) ? WindowStandIns.Make(path)
                : null;
            _layouts[path] = template;
        }

        return template;
    }
}
