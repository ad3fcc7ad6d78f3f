namespace ResourcePaths;

/// <summary>Movies.</summary>
public static class VideoPath
{
    public const string GLOBALBOSS_XIANGYU = "Video/xiangyu";
}
