using System.Collections;

namespace TVG.Game;

/// <summary>Copies the assets that came with the package to where the game keeps them.</summary>
public class HotBytesExtractor
{
    public bool IsDone { get; private set; }
    public string? Error { get; private set; }
    public static bool IsAssetExist(string assetPath) => false;

    public IEnumerator ExtractBuildInAssets()
    {
        Unfinished.Request();
        yield break;
    }
}
