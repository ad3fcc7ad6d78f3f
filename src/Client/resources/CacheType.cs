namespace TVG;

/// <summary>How long a cached object or bundle lives.</summary>
public enum CacheType
{
    /// <summary>Until the next scene.</summary>
    Normal,

    /// <summary>Until the boot starts again or the bundles are replaced.</summary>
    Always,

    /// <summary>Until the shaders change or another language is chosen.</summary>
    Persistent,
}
