using System.Security.Cryptography;
using Engine;
using TVG.Game;
using Xunit;

namespace Client.Tests.resources;

public sealed class DownloadTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("download").FullName;
    private readonly FileServer _server = new();
    private readonly byte[] file = RandomNumberGenerator.GetBytes(100_000);

    public DownloadTests()
    {
        HttpDownloader2.RetryPause = TimeSpan.FromMilliseconds(1);
        HttpDownloader2.Patience = TimeSpan.FromSeconds(60);
        _server.Files["a.uab"] = file;
    }

    private string Target => Path.Combine(_folder, "a.uab");

    private string Temporary => Target + ".download";

    public void Dispose()
    {
        HttpDownloader2.RetryPause = TimeSpan.FromSeconds(3);
        HttpDownloader2.Patience = TimeSpan.FromSeconds(15);
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(4096)]
    [InlineData(99_999)]
    [InlineData(100_000)]
    public void GoesOnWhereItStopped(int already)
    {
        File.WriteAllBytes(Temporary, file[..already]);
        File.WriteAllText(Target, "old");

        Assert.Equal(CLIENT_INIT_ERROR_STATE.None, Download());
        Assert.Equal(file, File.ReadAllBytes(Target));
        Assert.False(File.Exists(Temporary));
        Assert.Equal(already == file.Length ? [] : [("a.uab", already)], _server.Asked);
    }

    [Fact]
    public void StartsCleanAfterBytesOfAnotherFile()
    {
        File.WriteAllBytes(Temporary, new byte[50_000]);
        Assert.Equal(CLIENT_INIT_ERROR_STATE.None, Download());
        Assert.Equal([("a.uab", 50_000), ("a.uab", 0)], _server.Asked);
        Assert.Equal(file, File.ReadAllBytes(Target));
    }

    [Fact]
    public void RefusesWhatIsNotTheListedFile()
    {
        File.WriteAllText(Target, "old");
        Assert.Equal(CLIENT_INIT_ERROR_STATE.FailedToDownloadCheckSumError, Download(checksum: new string('0', 32)));
        Assert.Equal(CLIENT_INIT_ERROR_STATE.FailedToDownloadFileLengthError, Download(length: 99_000));
        Assert.Equal(CLIENT_INIT_ERROR_STATE.WebExceptionToDownload, Download(name: "missing.uab"));
        _server.CutAfter = 5000;
        Assert.Equal(CLIENT_INIT_ERROR_STATE.WriteExceptionToDownload, Download());
        _server.Dispose();
        Assert.Equal(CLIENT_INIT_ERROR_STATE.WebExceptionToDownload, Download());

        Assert.Equal(15, _server.Asked.Count + 3);
        Assert.Equal("old", File.ReadAllText(Target));
        Assert.False(File.Exists(Temporary));
    }

    [Fact]
    public void AStoppedDownloadKeepsItsBytes()
    {
        _server.Delay = TimeSpan.FromMilliseconds(100);
        using var download = new HttpDownloader2(_server.Url + "a.uab", "a.uab", null, file.Length, false);
        File.WriteAllBytes(Temporary, file[..7000]);
        download.DownloadAsync(_folder);
        download.Stop();
        Assert.True(SpinWait.SpinUntil(() => download.IsDone, 60_000));
        Assert.Equal((false, CLIENT_INIT_ERROR_STATE.AbortDownload), (download.Success, download.DownloadError));
        Assert.Equal(file[..7000], File.ReadAllBytes(Temporary)[..7000]);
    }

    [Fact]
    public void ASilentServerIsGivenUp()
    {
        HttpDownloader2.Patience = TimeSpan.FromMilliseconds(50);
        _server.Delay = TimeSpan.FromSeconds(5);
        Assert.Equal(CLIENT_INIT_ERROR_STATE.WebExceptionToDownload, Download());
        Assert.ThrowsAny<OperationCanceledException>(() => HttpDownloader2.GetLength(_server.Url + "a.uab"));
    }

    [Fact]
    public void ABatchFileStaysUnderItsTemporaryName()
    {
        Assert.Equal(CLIENT_INIT_ERROR_STATE.None, Download(isBatch: true));
        Assert.True(File.Exists(Temporary));
        Assert.False(File.Exists(Target));
        Assert.Equal(file.Length, HttpDownloader2.GetLength(_server.Url + "a.uab"));
    }

    [Theory]
    [InlineData("a.uab", false, CLIENT_INIT_ERROR_STATE.None)]
    [InlineData("missing.uab", false, CLIENT_INIT_ERROR_STATE.FailedToDownloadFileLengthError)]
    [InlineData("a.uab", true, CLIENT_INIT_ERROR_STATE.OtherExceptionToDownload)]
    public void TheFrameByFrameDownloadChecksTheSame(string name, bool isDown, CLIENT_INIT_ERROR_STATE error)
    {
        if (isDown)
        {
            _server.Dispose();
        }

        using var download = new UWPHttpDownloader(_server.Url + name, "a.uab", Sum(), file.Length);
        var runner = new SceneObject("runner").Add<Runner>();
        runner.Follow(download, _folder);
        for (var frame = 0; frame < 60_000 && !download.IsDone; frame++)
        {
            GameLoop.Tick(0.01f);
            Thread.Sleep(1);
        }

        Assert.Equal((error, error == CLIENT_INIT_ERROR_STATE.None), (download.DownloadError, download.Success));
        Assert.Equal(download.Success, File.Exists(Target));
        Assert.False(download.CanRetry());
    }

    private string Sum() => Convert.ToHexStringLower(MD5.HashData(file));

    private CLIENT_INIT_ERROR_STATE Download(
        string name = "a.uab", string? checksum = null, int length = 100_000, bool isBatch = false)
    {
        using var download = new HttpDownloader2(_server.Url + name, "a.uab", checksum ?? Sum(), length, isBatch);
        download.Download(_folder);
        Assert.True(download.IsDone);
        Assert.Equal(download.Success, download.DownloadError == CLIENT_INIT_ERROR_STATE.None);
        return download.DownloadError;
    }

    private sealed class Runner : Component
    {
        public void Follow(UWPHttpDownloader download, string folder) => RunRoutine(Steps(download, folder));

        private static System.Collections.IEnumerator Steps(UWPHttpDownloader download, string folder)
        {
            download.CreateDownload(folder);
            while (!download.IsDone)
            {
                yield return download.CheckDownloadstate();
            }
        }
    }
}
