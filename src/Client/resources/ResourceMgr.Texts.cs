using System.IO.Compression;
using System.Text.Unicode;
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

        Decipher(content);
        return content;
    }

    /// <summary>
    /// Whether a file is a text bundle whose entries are texts once they are deciphered.
    /// One that was made with another key isn't.
    /// </summary>
    internal static bool CanReadTextBundle(string path)
    {
        try
        {
            // Enciphered texts don't shrink: one that is longer than the file is a trap.
            var longest = new FileInfo(path).Length;
            using var archive = ZipFile.OpenRead(path);
            return archive.Entries.All(entry => entry.Length <= longest) && archive.Entries.All(static entry =>
            {
                var content = new byte[entry.Length];
                using var stream = entry.Open();
                stream.ReadExactly(content);
                Decipher(content);
                return Utf8.IsValid(content);
            });
        }
        catch (Exception damage) when (damage is InvalidDataException or IOException)
        {
            return false;
        }
    }

    /// <summary>Closes the bundle, so that a replaced file is opened afresh.</summary>
    public static void UnloadTextBundle(string bundleName)
    {
        if (_textBundleCache.Remove(bundleName, out var bundle))
        {
            bundle.UnLoad();
        }
    }

    private static void Decipher(byte[] content)
    {
        if (Device.InEditor)
        {
            return;
        }

        if (_runtimeDecryptFunc is null)
        {
            EngineLog.Error("Runtime decryption method is missing");
        }
        else
        {
            _runtimeDecryptFunc(content, content.Length);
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
