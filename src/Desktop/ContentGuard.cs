using Engine;
using TVG;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Finds missing and damaged game files and tells the player.
/// Damaged ones are removed, so that ./play makes them again.
/// </summary>
internal sealed class ContentGuard : IDisposable
{
    private const string Remedy = "Close the game and start it with ./play, which builds what is missing.";

    private readonly HashSet<string> _damaged = [];

    /// <exception cref="DisplayException">Files are missing or cut off.</exception>
    public ContentGuard(string playFolder)
    {
        var list = new UabInfoFile();
        if (!list.Load(Path.Combine(playFolder, "uab.list")))
        {
            throw new DisplayException($"The game's files haven't been built yet. {Remedy}");
        }

        string[] wrong = [.. list.UabList.Where(item => !IsWhole(Path.Combine(playFolder, "dlcs", item.Name), item.Size))
            .Select(item => item.Name)];
        if (wrong.Length > 0)
        {
            throw new DisplayException(
                $"Game files are missing or incomplete ({wrong[0]}, {wrong.Length} in all).\n{Remedy}");
        }

        AssetPack.FoundDamaged += Replace;
    }

    public static void Tell(string message)
    {
        Console.Error.WriteLine(message);
        unsafe
        {
            SDL_ShowSimpleMessageBox(SDL.SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Banners of Heng", message, null);
        }
    }

    public void Dispose() => AssetPack.FoundDamaged -= Replace;

    private static bool IsWhole(string file, long size) => new FileInfo(file) is { Exists: true } found && found.Length == size;

    private void Replace(string file)
    {
        if (_damaged.Add(file))
        {
            File.Delete(file);
            GameLoop.Post(() =>
                Tell($"A game file is damaged ({Path.GetFileName(file)}), so something will be missing.\n{Remedy}"));
        }
    }
}
