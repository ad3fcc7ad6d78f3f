namespace TVG.Game;

/// <summary>Files of the installed package, through the platform.</summary>
public class NativeOs : INativeOs
{
    public int GetFreeSize(string path) => 0;
    public int GetSDFreeSize() => 0;
    public int GetInternalFreeSize() => 0;
    public bool IsAssetExist(string assetPath) => false;
    public void CopyStreamingAssetToTargetDir(string relativeFilePath, string to) => Unfinished.Request();
    public void CopyStreamingAssetToTargetDirAsync(string relativeFilePath, string to) => Unfinished.Request();
    public void CopyStreamingAssetFolderToTargetDir(string relativeFilePath, string targetPath) => Unfinished.Request();
    public void CopyStreamingAssetFolderToTargetDirAsync(string relativeFilePath, string targetPath) => Unfinished.Request();
    public void CopyObbAssetToTargetDir(string obbFileName, string relativeFilePath, string to) => Unfinished.Request();
    public void CopyObbAssetToTargetDirAsync(string obbFileName, string relativeFilePath, string to) => Unfinished.Request();
    public bool IsLastAsyncOpFinished() => true;
    public bool IsAssetsCopied() => false;
    public int GetLastActionProgress() => 0;
    public int GetErrorCode() => 0;
    public string? GetErrorMsg() => null;
    public string? Md5(string path) => null;
    public string? GetUniqueId() => null;
}
