using Engine;
using Shared;

namespace TVG;

public static partial class ResourceMgr
{
    private static readonly Dictionary<string, TextBundle> _textBundleCache = [];
    private static DecrpytFallback? _runtimeDecryptFunc;

    public static void SetRunTimeDecryptFunc(DecrpytFallback func) => _runtimeDecryptFunc = func;

    /// <summary>
    /// Answers for an entry of a text bundle in the bundle's place, for a game that runs on the sources of its content.
    /// </summary>
    internal static Func<string, string, byte[]?>? TextsElsewhere { get; set; }

    /// <summary>The plain bytes of one table, settings file or script, or null.</summary>
    public static byte[]? SyncLoadAssetFromTextBundle(string bundleName, string assetName)
    {
        if (TextsElsewhere is not null)
        {
            return TextsElsewhere(bundleName, assetName);
        }

        if (OpenTextBundle(bundleName) is not { } bundle)
        {
            return null;
        }

        var content = bundle.LoadAsset(assetName);
        if (content is null)
        {
            Log.LogError("Load asset failed: " + assetName);
            return null;
        }

        if (!Device.InEditor)
        {
            if (_runtimeDecryptFunc is null)
            {
                EngineLog.Error("Runtime decryption method is missing");
            }
            else
            {
                _runtimeDecryptFunc(content, content.Length);
            }
        }

        return content;
    }

    /// <summary>Closes the bundle, so that a replaced file is opened afresh.</summary>
    public static void UnloadTextBundle(string bundleName)
    {
        if (_textBundleCache.Remove(bundleName, out var bundle))
        {
            bundle.UnLoad();
        }
    }

    private static void CloseTextBundles()
    {
        foreach (var bundle in _textBundleCache.Values)
        {
            bundle.UnLoad();
        }

        _textBundleCache.Clear();
    }

    private static TextBundle? OpenTextBundle(string bundleName)
    {
        if (_textBundleCache.TryGetValue(bundleName, out var known))
        {
            return known;
        }

        var list = new CodeInfoFile();
        list.Load(_pathProvider?.CodeListPath ?? "");
        var path = TextBundles.FileOf(_pathProvider?.UabRootPath ?? "", bundleName, $"{CurrentLanguage}", list.Names);
        if (!File.Exists(path))
        {
            if (!Device.InEditor)
            {
                EngineLog.Error("TextBundle not exist " + path);
            }

            return null;
        }

        try
        {
            return _textBundleCache[bundleName] = new TextBundle(bundleName, path, true);
        }
        catch (InvalidDataException damage)
        {
            EngineLog.Error($"TextBundle {path} can't be read: {damage.Message}");
            return null;
        }
    }
}
