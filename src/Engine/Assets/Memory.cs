using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Frees what is no longer used.</summary>
public static partial class Memory
{
    // The C library's numbers for them.
    private const int OwnPagesFrom = -3;
    private const int MostHeaps = -8;

    private const int Heaps = 2;
    private const int LargePiece = 1 << 20;

    // Who comes back to a window within so many frames finds its pictures ready; and to the city after a minute elsewhere.
    private const int FramesKept = 300;
    private const int FramesKeptUnasked = 3600;

    private static readonly Dictionary<IDisposable, WeakReference<Asset>> _copies = new(ReferenceEqualityComparer.Instance);
    private static bool _asked;
    private static bool _askedSoon;
    private static bool _tidiesAll;

    /// <summary>
    /// Frees the device copies of assets that nobody reaches any more,
    /// and those that nobody has looked at for long. Takes a frame.
    /// </summary>
    public static UnloadJob DropUnused()
    {
        _asked = true;
        return new();
    }

    /// <summary>
    /// The same for who plays on: the collector works beside the game instead of holding up a frame,
    /// and what it finds is freed at the next tidying.
    /// </summary>
    public static void DropUnusedSoon()
    {
        if (!_askedSoon)
        {
            _askedSoon = true;

            // What was destroyed in this frame is only gone after it.
            GameLoop.Post(static () =>
            {
                _askedSoon = false;
                _tidiesAll = true;
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, false);
            });
        }
    }

    public static void Collect() => GC.Collect();

    /// <summary>What loading needed for a while goes back to the system. Takes a few frames' time.</summary>
    public static void GiveBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, true, true);
        try
        {
            if (OperatingSystem.IsLinux())
            {
                _ = Trim(0);
            }
        }
        catch (EntryPointNotFoundException)
        {
            // Not every C library keeps what was freed.
        }
    }

    /// <summary>
    /// For the beginning of the program, before other threads allocate. The C library would give each thread a heap of its own,
    /// and put freed pictures aside for later ones that are never quite as large: hundreds of megabytes after an evening.
    /// </summary>
    public static void KeepTogether()
    {
        try
        {
            if (OperatingSystem.IsLinux())
            {
                _ = Tune(MostHeaps, Heaps);
                _ = Tune(OwnPagesFrom, LargePiece);
            }
        }
        catch (EntryPointNotFoundException)
        {
            // Not every C library can be told.
        }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int Tune(int what, int value);

    internal static void Watch(Asset asset, IDisposable copy) => _copies[copy] = new(asset);

    /// <summary>
    /// The asset has let go of it. Freed a second time, it would take away whatever got its number on the device since.
    /// </summary>
    internal static void Forget(IDisposable copy) => _copies.Remove(copy);

    internal static void FreeUnreached()
    {
        // Once for all who asked in a frame.
        if (!_asked)
        {
            return;
        }
        _asked = false;
        GC.Collect();
        FreeCopies(FramesKept);
    }

    /// <summary>Now and then, for whoever stays where nobody asks. Waits for the collector instead of calling it.</summary>
    internal static void Tidy()
    {
        AssetPack.Rest();
        FreeCopies(_tidiesAll ? FramesKept : FramesKeptUnasked);
        _tidiesAll = false;
    }

    private static void FreeCopies(int framesKept)
    {
        foreach (var (copy, asset) in _copies)
        {
            if (!asset.TryGetTarget(out var reached))
            {
                Forget(copy);
                copy.Dispose();
            }
            else if (copy is IRenewable renewable && renewable.FramesUnused > framesKept)
            {
                reached.DeviceCopy = null;
                copy.Dispose();
            }
        }
    }
}

/// <summary>A device copy that comes again from its asset when it is next needed.</summary>
public interface IRenewable
{
    /// <summary>Frames drawn without it; 0 for what had better stay.</summary>
    int FramesUnused { get; }
}

/// <summary>The wait for <see cref="Memory.DropUnused"/>.</summary>
public sealed class UnloadJob : Wait
{
    private bool _done;

    // Most callers don't wait for it.
    internal UnloadJob() => GameLoop.Post(() =>
    {
        Memory.FreeUnreached();
        _done = true;
    });

    public override bool Over => _done;
}
