using System.Text.Json;
using Engine;

namespace TVG;

/// <summary>
/// Loads every asset by its path, from the bundles that the hot update keeps or, before the first extraction, from the package.
/// Owns all open bundles and cached objects, and frees them by their <see cref="CacheType"/>.
/// </summary>
public static partial class ResourceMgr
{
    private const string ExtractedKey = "EXTRACTED";
    private const string RedirectFile = "AssetsRedirectMap";

    private static readonly CacheObjectDictionary _cache = [];
    private static readonly CacheBundleDictionary _bundleCache = [];
    private static readonly HashSet<string> _bundleDepLoaded = [];
    private static PathProvider? _pathProvider;
    private static string _sceneDepName = "";
    private static UabResourceMap? _uabResMap;
    private static Dictionary<string, AssetRedirectItem>? _assetsRedirectMap;

    /// <summary>Deciphers the first len bytes in place.</summary>
    public delegate void DecrpytFallback(byte[] content, int len);

    public delegate void AfterLoadAssetFromBundle<T>(T asset);

    /// <summary>What <see cref="Init"/> found.</summary>
    public enum InitStatus
    {
        InitLoadListFail,
        InitMissListFail,
        InitSucceed,
        InitRecoverSucceed,
        InitSuccedWithoutUab,
    }

    public static bool BundleListUpdated { get; set; }
    public static bool ShaderUpdated { get; set; }
    public static bool FontUpdated { get; set; }
    public static bool BundleCacheEnabled { get; set; }
    public static bool LoadFromStreamingFolder { get; set; }

    /// <summary>Chooses among the text bundles that there are for several languages.</summary>
    public static ELanguage CurrentLanguage { private get; set; }

    public static PathProvider? GetPathProvider() => _pathProvider;

    public static UabResourceMap? GetUabResourceMap() => _uabResMap;

    /// <summary>Gets ready for the provider's language. Damaged lists are taken from the package once more.</summary>
    public static InitStatus Init(PathProvider pathProvider, INativeOs? nativeOs, bool useObb)
    {
        _pathProvider = pathProvider;
        _sceneDepName = "_deptex" + pathProvider.UabExt;
        BundleCacheEnabled = true;
        _uabResMap = new UabResourceMap(pathProvider.UabExt);
        BundleListUpdated = ShaderUpdated = FontUpdated = false;
        AssetPack.Elsewhere = FindNamed;
        Scenes.Source = FindScene;

        var status = LoadLists(pathProvider, nativeOs, useObb);
        if (status is InitStatus.InitSucceed or InitStatus.InitRecoverSucceed)
        {
            SyncLoadAllShaders();
            SyncLoadAllFonts();
        }

        InitAssetsRedirectMap();
        return status;
    }

    /// <summary>Takes up what the hot update brought; false when the boot cannot go on.</summary>
    public static bool OnUpdated()
    {
        if (_uabResMap is null || _pathProvider is null)
        {
            EngineLog.Error("ResourceMgr Not Initialized! Call Init() First!");
            return false;
        }

        if (!BundleListUpdated)
        {
            return true;
        }

        if (!File.Exists(_pathProvider.UabListPath))
        {
            if (Device.InEditor)
            {
                EngineLog.Info("[Editor Mode]: Finish Init. Game Run Without Res Uab");
                return true;
            }

            EngineLog.Error("OnUpdated Fatal Error ! Uab list not exist in " + _pathProvider.UabListPath);
            return false;
        }

        if (!_uabResMap.LoadMapFile(_pathProvider.UabListPath, _pathProvider.CodeListPath))
        {
            EngineLog.Error("[Before Initialize Finish]: Reload Uab list Failed!");
            return false;
        }

        _cache.Clear();
        if (FontUpdated)
        {
            SyncLoadAllFonts();
            FontUpdated = false;
        }

        if (ShaderUpdated)
        {
            SyncLoadAllShaders();
            ShaderUpdated = false;
        }

        BundleListUpdated = false;
        return true;
    }

    private static InitStatus LoadLists(PathProvider paths, INativeOs? nativeOs, bool useObb)
    {
        if (!File.Exists(paths.UabListPath))
        {
            if (Device.InEditor)
            {
                EngineLog.Info("[Editor Mode]: Starting Without Uab");
                return InitStatus.InitSuccedWithoutUab;
            }

            EngineLog.Error("Fatal Error ! Uab list not exist in " + paths.UabListPath);
            return InitStatus.InitMissListFail;
        }

        if (_uabResMap!.LoadMapFile(paths.UabListPath, paths.CodeListPath))
        {
            return InitStatus.InitSucceed;
        }

        if (!Device.InEditor)
        {
            // The next start then copies all built-in assets out of the package again.
            Prefs.Set(ExtractedKey, -1);
            EngineLog.Error("uab.list crash, delete list files and extract from package");
            File.Delete(paths.UabListPath);
            File.Delete(paths.CodeListPath);
            CopyFromPackage(paths.UabListFileName, paths.UabListPath, nativeOs, useObb);
            EngineLog.Info($"On uab.list crash: extract {paths.UabListFileName} from package");
            CopyFromPackage(paths.CodeListFileName, paths.CodeListPath, nativeOs, useObb);
            EngineLog.Info($"On uab.list crash ,extract {paths.CodeListFileName} from package");
            if (_uabResMap.LoadMapFile(paths.UabListPath, paths.CodeListPath))
            {
                return InitStatus.InitRecoverSucceed;
            }
        }

        EngineLog.Error("Fatal Error ! Load list file failed! " + paths.UabListPath);
        return InitStatus.InitLoadListFail;
    }

    private static void CopyFromPackage(string name, string target, INativeOs? nativeOs, bool useObb)
    {
        if (Device.Platform == Engine.Platform.Android && nativeOs is not null)
        {
            if (useObb)
            {
                nativeOs.CopyObbAssetToTargetDir(Device.DataFolder, name, Device.PersistentFolder);
            }
            else
            {
                nativeOs.CopyStreamingAssetToTargetDir(name, Device.PersistentFolder);
            }
        }
        else if (PackagedList(name, target) is var source && File.Exists(source))
        {
            File.Copy(source, target, overwrite: true);
        }
    }

    // A game that is played right out of its package has the good copy among the built-in files.
    private static string PackagedList(string name, string target) =>
        Path.Combine(Device.PackageFolder, name) is var list && Path.GetFullPath(list) != Path.GetFullPath(target)
            ? list
            : Path.Combine(Device.PackageFolder, "builtin", name);

    private static void InitAssetsRedirectMap()
    {
        if (SyncLoadTextFromResourcesFolder(RedirectFile, outputLogWhenFailed: false) is not { } text)
        {
            return;
        }

        using var file = JsonDocument.Parse(text);
        var bundle = file.RootElement.TryGetProperty("BundleName", out var name) && name.ValueKind == JsonValueKind.String
            ? name.GetString()
            : null;
        _assetsRedirectMap = file.RootElement.GetProperty("Mapping").EnumerateArray().ToDictionary(
            entry => JsonText.Of(entry, "Original"),
            entry => new AssetRedirectItem { RedirectAssetPath = JsonText.Of(entry, "Redirect"), BundleName = bundle });
    }
}
