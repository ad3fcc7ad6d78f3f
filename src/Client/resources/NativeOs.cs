using Engine;
using Shared;
using Platform = Engine.Platform;

namespace TVG.Game;

/// <summary>Reaches the package's files through the phone's own classes. Elsewhere only the free space is known.</summary>
[ClosedToScripts]
public class NativeOs : INativeOs
{
    public const string UTILS_JAVA_CLASS = "com.tvgame.framework.Native";
    public const string LOADER_JAVA_CLASS = "com.tvgame.framework.AssetsLoader";

    private const int Megabyte = 1 << 20;

    public virtual int GetFreeSize(string path)
    {
        if (Device.Platform == Platform.Android)
        {
            return Ask<int>("getFreeSize", path);
        }

        return Directory.Exists(path) ? (int)Math.Min(int.MaxValue, new DriveInfo(path).AvailableFreeSpace / Megabyte) : 0;
    }

    // The phone's class spells it "Sync", though it returns at once.
    public virtual void CopyStreamingAssetFolderToTargetDirAsync(string relativeFilePath, string targetPath) =>
        Tell("CopyAssetFolderFromAssetsDirectorySync", relativeFilePath, targetPath);

    public virtual void CopyStreamingAssetToTargetDir(string relativeFilePath, string to) =>
        Tell("CopyAssetFromAssetsDirectory", relativeFilePath, to);

    public virtual bool IsLastAsyncOpFinished() => Ask<bool>("IsLastAsyncOpFinished");

    public virtual int GetErrorCode() => Ask<int>("GetErrorCode");

    public virtual string? GetErrorMsg() => Device.Platform == Platform.Android ? Ask<string>("GetErrorMsg") : "";

    public virtual int GetLastActionProgress() => Ask<int>("GetLastActionProgress");

    public virtual void CopyObbAssetToTargetDirAsync(string obbFileName, string relativeFilePath, string to) =>
        Tell("CopyAssetFromObbFolderAsync", obbFileName, relativeFilePath, to);

    public virtual void CopyObbAssetToTargetDir(string obbFileName, string relativeFilePath, string to) =>
        Tell("CopyAssetFromObbDirectory", obbFileName, relativeFilePath, to);

    public virtual bool IsAssetExist(string assetPath) =>
        CallAndroidApiReturn<bool>(LOADER_JAVA_CLASS, "isAssetExists", true, [assetPath]);

    public virtual void CopyStreamingAssetFolderToTargetDir(string relativeFilePath, string targetPath) =>
        Tell("CopyAssetFolderFromAssetsDirectory", relativeFilePath, targetPath);

    public virtual bool IsAssetsCopied() => Ask<bool>("IsAssetsCopiedFinished");

    public virtual void CopyStreamingAssetToTargetDirAsync(string relativeFilePath, string to) =>
        Tell("CopyAssetFromAssetsDirectoryAsync", relativeFilePath, to);

    public int GetSDFreeSize() => Ask<int>("getSDFreeSize");

    public int GetInternalFreeSize() => Ask<int>("getInternalFreeSize");

    public string? Md5(string path) => null;

    public string? GetUniqueId() => null;

    /// <summary>Calls a method of a new object of the class, or a static one of the class itself.</summary>
    public static void CallAndroidApi(string className, string apiName, bool isStatic, object?[] args) =>
        Call(className, apiName, args);

    public static T? CallAndroidApiReturn<T>(string className, string apiName, bool isStatic, object?[] args) =>
        (T?)Call(className, apiName, args);

    // The bridge finds out by itself whether the method is a static one.
    private static object? Call(string className, string apiName, object?[] args) =>
        NativeBridge.Current.TryCall(className, apiName, args, out var result)
            ? result
            : throw new NotSupportedException($"There is no method {apiName} in {className}.");

    private static void Tell(string method, params object?[] arguments) =>
        CallAndroidApi(UTILS_JAVA_CLASS, method, false, arguments);

    private static T? Ask<T>(string method, params object?[] arguments) =>
        CallAndroidApiReturn<T>(UTILS_JAVA_CLASS, method, false, arguments);
}
