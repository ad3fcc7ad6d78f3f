using System.Collections;
using Engine;
using Shared;
using Platform = Engine.Platform;

namespace TVG.Game;

/// <summary>Copies the lists and bundles of the package into the persistent folder on the first start of a build.</summary>
[ClosedToScripts]
public class HotBytesExtractor
{
    private const float PollSeconds = 1;

    public bool IsDone { get; private set; }
    public string? Error { get; private set; }
    public bool IsSuccess => IsDone && Error is null;

    private static PathProvider Paths => ResourceMgr.GetPathProvider()!;

    private static bool IsCopiedByOurselves =>
        Device.Platform is Platform.IPhone or Platform.StoreX86 or Platform.StoreX64 or Platform.StoreArm;

    public static bool IsAssetExist(string assetPath) =>
        Device.Platform == Platform.Android && IGame.Instance()!.GetNativeOs()!.IsAssetExist(assetPath);

    public IEnumerator ExtractBuildInAssets()
    {
        IsDone = false;
        if (Device.Platform == Platform.Android)
        {
            yield return ExtractAndroidBuildInAssets(Device.PackageFolder, Device.PersistentFolder);
        }
        else if (IsCopiedByOurselves)
        {
            yield return ExtractIOSBuildInAssets(Device.PackageFolder, Device.PersistentFolder);
        }

        IsDone = true;
    }

    /// <summary>The phone copies its package itself, and is asked once a second how far it is.</summary>
    public IEnumerator ExtractAndroidBuildInAssets(string sourceDir, string targetDir)
    {
        if (Device.Platform != Platform.Android)
        {
            yield return null;
            yield break;
        }

        var game = IGame.Instance()!;
        var files = game.GetNativeOs()!;
        Directory.CreateDirectory(Paths.ListFileExtractDir);
        string[] lists = [Paths.UabListFileName, Paths.CodeListFileName];
        if (game.Data!.UseOBB)
        {
            foreach (var list in lists)
            {
                files.CopyObbAssetToTargetDir(Device.DataFolder, list, Paths.ListFileExtractDir);
            }

            files.CopyObbAssetToTargetDirAsync(Device.DataFolder, Paths.UabFilesDirName, targetDir);
            EngineLog.Info("CopyObbAssetToTargetDirAsync");
        }
        else
        {
            foreach (var list in lists.Where(IsAssetExist))
            {
                files.CopyStreamingAssetToTargetDir(list, Paths.ListFileExtractDir);
            }

            files.CopyStreamingAssetFolderToTargetDirAsync(Paths.UabFilesDirName, targetDir);
        }

        var boot = game.GetInitializer()!;
        while (!files.IsLastAsyncOpFinished())
        {
            boot.ExtractPercent = files.GetLastActionProgress();
            yield return new WaitSeconds(PollSeconds);
        }

        if (files.GetErrorCode() != 0)
        {
            Fail("write download file failed", files.GetErrorMsg());
        }
        else
        {
            boot.ExtractPercent = files.GetLastActionProgress();
        }
    }

    /// <summary>Plain file copies on a thread of their own.</summary>
    public IEnumerator ExtractIOSBuildInAssets(string sourceDir, string targetDir)
    {
        if (!IsCopiedByOurselves)
        {
            yield return null;
            yield break;
        }

        var boot = IGame.Instance()!.GetInitializer()!;
        var paths = Paths;
        var copying = Task.Run(() =>
        {
            Directory.CreateDirectory(paths.ListFileExtractDir);
            foreach (var list in new[] { paths.UabListFileName, paths.CodeListFileName })
            {
                var source = Path.Combine(sourceDir, list);
                if (File.Exists(source))
                {
                    File.Copy(source, Path.Combine(paths.ListFileExtractDir, list), overwrite: true);
                }
            }

            Utils.CopyDirectoryNonRecursive(Path.Combine(sourceDir, paths.UabFilesDirName),
                Path.Combine(targetDir, paths.UabFilesDirName), percent => boot.ExtractPercent = percent);
        });
        while (!copying.IsCompleted)
        {
            yield return new WaitSeconds(PollSeconds);
        }

        if (copying.Exception?.GetBaseException() is { } failure)
        {
            Fail("copy buildin file error." + failure, failure.ToString());
            EngineLog.Info(Error!);
        }
    }

    private void Fail(string error, string? report)
    {
        Error = error;
        IGame.Instance()!.GetInitializer()!.ErrorState = CLIENT_INIT_ERROR_STATE.WriteDownloadFileFailed;
        WrappedDataSDK.ExtractBuildInAssets(false, (int)CLIENT_INIT_ERROR_STATE.WriteDownloadFileFailed, report);
    }
}
