using Engine;
using Shared;
using TVG;

namespace Client.Tests.resources;

/// <summary>A persistent folder with bundles in it, and the resource manager over it.</summary>
public sealed class ResourceFolder : IDisposable
{
    public const string Key = "test key";

    private readonly UabInfoFile list = new() { Header = new UabInfoHeader { Version = "1" } };
    private readonly CodeInfoFile code = new() { Version = "1" };
    private readonly (string Persistent, string Package) before = (Device.PersistentFolder, Device.PackageFolder);

    public ResourceFolder()
    {
        Root = Directory.CreateTempSubdirectory("resources").FullName;
        Directory.CreateDirectory(Path.Combine(Root, "dlcs"));
        Directory.CreateDirectory(Path.Combine(Root, "builtin"));
        (Device.PersistentFolder, Device.PackageFolder) = (Root, Path.Combine(Root, "package"));
        Prefs.InMemory = true;
        Prefs.DeleteAll();
        EngineLog.Logged += Keep;
        ResourceMgr.DoDispose();
        ResourceMgr.LoadFromStreamingFolder = false;
        ResourceMgr.SetRunTimeDecryptFunc((content, length) =>
        {
            using var cipher = new TextCipher(Key);
            cipher.Decipher(content.AsSpan(0, length));
        });
    }

    public string Root { get; }

    public List<string> Errors { get; } = [];

    public string Bundle(string name) => Path.Combine(Root, "dlcs", name);

    public static byte[] Pack(params (string Path, Asset Asset)[] assets)
    {
        var pack = new AssetPackWriter();
        foreach (var (path, asset) in assets)
        {
            pack.Add(path, asset);
        }

        return pack.ToBytes();
    }

    public static byte[] PackTexts(string key, params (string Name, string Text)[] entries)
    {
        using var cipher = new TextCipher(key);
        return TextBundleWriter.Write(
            entries.Select(entry => KeyValuePair.Create(entry.Name, System.Text.Encoding.UTF8.GetBytes(entry.Text))), cipher);
    }

    /// <summary>Adds a build of one bundle for everything below a path.</summary>
    public void Add(string build, string source, AssetType type, params (string Path, Asset Asset)[] assets)
    {
        list.UabMap.Add(build, new UabBuildBatch { Name = build, SourcePath = source, UabCount = 1, AssetType = (uint)type });
        File.WriteAllBytes(Bundle(build + "_0.uab"), Pack(assets));
    }

    public void AddScene(string scene, byte[] bundle)
    {
        list.SceneUabMap.Add(scene, $"scene-{scene}.uab");
        File.WriteAllBytes(Bundle($"scene-{scene}.uab"), bundle);
    }

    public void AddTexts(string bundle, params (string Name, string Text)[] entries)
    {
        File.WriteAllBytes(Bundle(bundle), PackTexts(Key, entries));
        code.CodeItems.Add(new CodeItem { Name = bundle });
    }

    /// <summary>As an update leaves it: the list names these text bundles, and older ones still lie there.</summary>
    public void ListTexts(params string[] bundles) => new CodeInfoFile { Version = "2" }.SaveAs(
        new PathProvider(Root, null, null).CodeListPath, [.. bundles.Select(static name => new CodeItem { Name = name })]);

    public ResourceMgr.InitStatus Init()
    {
        var paths = new PathProvider(Root, null, null);
        list.SaveAs(paths.UabListPath);
        code.SaveAs(paths.CodeListPath, null);
        return ResourceMgr.Init(paths, null, false);
    }

    public void Dispose()
    {
        ResourceMgr.DoDispose();
        EngineLog.Logged -= Keep;
        (Device.PersistentFolder, Device.PackageFolder) = before;
        Directory.Delete(Root, recursive: true);
    }

    private void Keep(string text, string stack, LogKind kind)
    {
        if (kind == LogKind.Error)
        {
            Errors.Add(text);
        }
    }
}
