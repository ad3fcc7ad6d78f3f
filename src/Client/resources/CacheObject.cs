using Engine;

namespace TVG;

/// <summary>A cache entry: an object and how long it lives.</summary>
public class CacheObject<T>(T loadedObj, CacheType type)
{
    public T GetObject() => loadedObj;

    public CacheType GetCacheType() => type;
}

public class CacheGameObject(Asset loadedObj, CacheType type) : CacheObject<Asset>(loadedObj, type);

public class CacheBundle(AssetPack bundle, CacheType type) : CacheObject<AssetPack>(bundle, type);

/// <summary>Loaded objects by their path, whatever its letter case.</summary>
public class CacheObjectDictionary() : Dictionary<string, CacheGameObject>(StringComparer.OrdinalIgnoreCase);

/// <summary>Open bundles by file name, scene bundles by full path.</summary>
public class CacheBundleDictionary : Dictionary<string, CacheBundle>
{
    public void Add(string key, AssetPack bundle, CacheType type) => Add(key, new CacheBundle(bundle, type));
}
