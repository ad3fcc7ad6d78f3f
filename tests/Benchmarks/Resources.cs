/*
 * Times two things in one temporary folder: asking ResourceMgr for a texture it has already
 * loaded, and fetching files with HttpDownloader2 from an HttpListener in the same process. Run
 * makes the folder, hands it to both measures in turn and deletes it even if one of them throws.
 * The download figure is printed beside the time for plain writes of the same bytes, so that the
 * cost of the disk can be told from that of the transfer.
 */
using System.Diagnostics;
using System.Net;
using System.Security.Cryptography;
using Engine;
using TVG;
using TVG.Game;

namespace Benchmarks;

/// <summary>Loads an asset again and again, and downloads 200 files against writing the same bytes.</summary>
internal static class Resources
{
    private const int Files = 200;
    private const int FileSize = 500_000;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("benchmark").FullName;
        try
        {
            LoadAgain(folder);
            Download(folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static void LoadAgain(string folder)
    {
        const int Rounds = 1_000_000;
        var paths = new PathProvider(folder, null, null);
        var pack = new AssetPackWriter();
        // The pack, the list entry and the later request have to agree: the entry's SourcePath
        // "ui/icon/" covers this path, and the texture is asked for in other letter case and
        // without its extension.
        pack.Add("ui/icon/coin.png", new Texture(1, 1) { Name = "coin" });
        Directory.CreateDirectory(paths.UabRootPath);
        pack.Save(Path.Combine(paths.UabRootPath, "icons_0.uab"));
        var list = new UabInfoFile
        {
            UabMap = { ["icons"] = new UabBuildBatch { Name = "icons", SourcePath = "ui/icon/", UabCount = 1 } },
        };
        list.SaveAs(paths.UabListPath);
        ResourceMgr.Init(paths, null, false);
        // This first load happens before the watch starts, so the loop times repeated requests
        // without the first reading of the pack.
        ResourceMgr.SyncLoadTexture("UI/Icon/Coin", true);

        var watch = Stopwatch.StartNew();
        for (var i = 0; i < Rounds; i++)
        {
            ResourceMgr.SyncLoadTexture("UI/Icon/Coin", true);
        }

        Console.WriteLine($"  asset already loaded: {watch.Elapsed.TotalNanoseconds / Rounds:0} ns");
        ResourceMgr.DoDispose();
    }

    private static void Download(string folder)
    {
        var content = RandomNumberGenerator.GetBytes(FileSize);
        // The checksum is worked out once, outside both timings, and goes to each downloader
        // together with the size.
        var sum = Convert.ToHexStringLower(MD5.HashData(content));
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < Files; i++)
        {
            // The names differ from the "loaded" ones below, so the downloads make new files and
            // don't overwrite these.
            File.WriteAllBytes(Path.Combine(folder, $"plain{i}"), content);
        }

        var plain = watch.Elapsed.TotalSeconds;
        using var server = new HttpListener { Prefixes = { "http://127.0.0.1:17083/" } };
        server.Start();
        // The task isn't awaited. It ends when the listener is disposed on leaving the method, as
        // the pending GetContextAsync then throws and Serve returns.
        _ = Task.Run(() => Serve(server, content));
        watch.Restart();
        for (var i = 0; i < Files; i++)
        {
            using var download = new HttpDownloader2("http://127.0.0.1:17083/file", $"loaded{i}", sum, FileSize, false);
            download.Download(folder);
            // A failed download stops the benchmark, since a time that includes failures would say
            // nothing.
            if (!download.Success)
            {
                throw new InvalidOperationException($"{download.DownloadError}");
            }
        }

        Console.WriteLine(
            $"  {Files} files of {FileSize / 1000} KB: downloaded and checked in {watch.Elapsed.TotalSeconds:0.00} s, written alone in {plain:0.00} s");
    }

    private static async Task Serve(HttpListener server, byte[] content)
    {
        // Requests are answered one after another, which is enough because Download asks for the
        // next file after the last has come.
        while (server.IsListening)
        {
            try
            {
                var context = await server.GetContextAsync();
                context.Response.ContentLength64 = content.Length;
                await context.Response.OutputStream.WriteAsync(content);
                context.Response.Close();
            }
            catch (Exception over) when (over is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
        }
    }
}
