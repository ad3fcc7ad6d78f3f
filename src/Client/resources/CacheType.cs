namespace TVG;

/// <summary>How long a loaded asset or bundle is kept.</summary>
public enum CacheType
{
    Normal = 0,
    Always = 1,
    Persistent = 2,
}
