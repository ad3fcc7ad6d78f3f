using Engine;

namespace TVG;

public static partial class ResourceMgr
{
    private const string ShaderExtension = ".shader";

    // The toolkit's own shaders: found before the first window opens.
    private static readonly string[] _uiShaders =
    [
        "Unlit/Text",
        "Hidden/Unlit/Text 1",
        "Hidden/Unlit/Text (TextureClip)",
        "Hidden/Unlit/Text 2",
        "Unlit/Transparent Colored",
        "Hidden/Unlit/Transparent Colored 1",
        "Hidden/Unlit/Transparent Colored (TextureClip)",
        "Hidden/Unlit/Transparent Colored 2",
    ];

    // Parts of shader names that their file names leave out, removed in this order.
    private static readonly string[] _unfiled = [" ", "/", "-", "hidden", "legacyshaders"];

    private static readonly Dictionary<string, Shader?> _shaderCache = [];
    private static readonly Dictionary<string, ShaderNames> _shaderLoadCache = [];
    private static readonly Dictionary<string, Font> _fontCache = [];

    /// <summary>A shader by its name: from the shader bundles, else the engine's own.</summary>
    public static Shader? FindShader(string shaderName)
    {
        if (_shaderLoadCache.Count == 0)
        {
            return Shader.BuiltIn(shaderName);
        }

        var key = shaderName.ToLowerInvariant();
        if (_shaderCache.TryGetValue(key, out var known))
        {
            return known;
        }

        var trimmed = _unfiled.Aggregate(key, (name, part) => name.Replace(part, "", StringComparison.Ordinal));
        Shader? shader;
        if (!_shaderLoadCache.TryGetValue(trimmed, out var names))
        {
            shader = Shader.BuiltIn(shaderName);
        }
        else if (_bundleCache.TryGetValue(names.ShaderUabName, out var bundle))
        {
            shader = bundle.GetObject().Load<Shader>(names.ShaderFileName);
        }
        else
        {
            EngineLog.Error("Shader lookup error: " + shaderName);
            return null;
        }

        return _shaderCache[key] = shader;
    }

    public static Font? FindFont(string fontName) => _fontCache.GetValueOrDefault(fontName);

    /// <summary>Opens all shader bundles for good and lists what is in them.</summary>
    public static void SyncLoadAllShaders()
    {
        _shaderCache.Clear();
        _shaderLoadCache.Clear();
        foreach (var name in _uabResMap!.GetUabNamesByType(AssetType.Shader))
        {
            if (!_bundleCache.ContainsKey(name) && OpenLooks(name, reportMissing: true).LoadBundle() is { } opened)
            {
                _bundleCache.Add(name, opened, CacheType.Persistent);
            }

            if (!_bundleCache.TryGetValue(name, out var bundle))
            {
                continue;
            }

            foreach (var asset in bundle.GetObject().Names.Where(asset =>
                asset.EndsWith(ShaderExtension, StringComparison.Ordinal)))
            {
                var file = asset[(asset.LastIndexOf('/') + 1)..^ShaderExtension.Length];
                var trimmed = file.Replace(" ", "", StringComparison.Ordinal).Replace("-", "", StringComparison.Ordinal);
                _shaderLoadCache.TryAdd(trimmed,
                    new ShaderNames { ShaderFileName = file, TrimShaderName = trimmed, ShaderUabName = name });
            }
        }

        PreLoadUIShader();
    }

    public static void PreLoadUIShader()
    {
        foreach (var name in _uiShaders)
        {
            FindShader(name);
        }
    }

    /// <summary>Loads the used fonts; their bundles are closed again.</summary>
    public static void SyncLoadAllFonts()
    {
        _fontCache.Clear();
        var names = _uabResMap!.GetUabNamesByType(AssetType.Font);
        for (var i = 0; i < names.Count; i++)
        {
            if (!_uabResMap.IsFontUsed((uint)i))
            {
                continue;
            }

            using var loader = OpenLooks(names[i], reportMissing: false);
            foreach (var font in loader.LoadAll<Font>() ?? [])
            {
                if (_fontCache.TryAdd(font.Name, font))
                {
                    EngineLog.Info($"Preload fonts from {names[i]} font name {font.Name} ");
                }
            }
        }
    }

    // Shaders and fonts are needed before anything is extracted.
    private static AssetBundleLoader OpenLooks(string name, bool reportMissing)
    {
        var inPackage = !Device.InEditor && (LoadFromStreamingFolder || !File.Exists(BundleFile(name, inPackage: false)));
        return new AssetBundleLoader(BundleFile(name, inPackage), inPackage, !reportMissing);
    }
}
