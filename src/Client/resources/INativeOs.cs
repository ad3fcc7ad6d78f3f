namespace TVG;

/// <summary>What the device offers for files: copying out of the package, its progress, and free space.</summary>
public interface INativeOs
{
    int GetFreeSize(string path);

    int GetSDFreeSize();

    int GetInternalFreeSize();

    bool IsAssetExist(string assetPath);

    void CopyStreamingAssetToTargetDir(string relativeFilePath, string to);

    void CopyStreamingAssetToTargetDirAsync(string relativeFilePath, string to);

    void CopyStreamingAssetFolderToTargetDir(string relativeFilePath, string targetPath);

    void CopyStreamingAssetFolderToTargetDirAsync(string relativeFilePath, string targetPath);

    void CopyObbAssetToTargetDir(string obbFileName, string relativeFilePath, string to);

    void CopyObbAssetToTargetDirAsync(string obbFileName, string relativeFilePath, string to);

    bool IsLastAsyncOpFinished();

    bool IsAssetsCopied();

    int GetLastActionProgress();

    int GetErrorCode();

    string? GetErrorMsg();

    string? Md5(string path);

    string? GetUniqueId();
}
