using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Frees what is no longer used.</summary>
public static partial class Memory
{
    // The C library's numbers for these settings.
    private const int OwnPagesFrom = -3;
    private const int MostHeaps = -8;

    private const int Heaps = 2;
    private const int LargePiece = 1 << 20;

    // A window that is opened again within this many frames still has its pictures; so does the city after a minute elsewhere.
    private const int FramesKept = 300;
    private const int FramesKeptUnasked = 3600;

    private static readonly Dictionary<IDisposable, WeakReference<Asset>> _copies = new(ReferenceEqualityComparer.Instance);
    private static bool _asked;
    private static bool _askedSoon;
    private static bool _tidiesAll;

    /// <summary>
    /// Frees the device copies of assets that nothing refers to any more,
    /// and those that haven't been drawn for long. Takes a frame.
    /// </summary>
    public static UnloadJob DropUnused()
    {
        _asked = true;
        return new();
    }

    /// <summary>
    /// The same while the player plays on: the collector works beside the game instead of holding up a frame,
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

    /// <summary>Gives memory that loading needed for a while back to the system. Takes a few frames' time.</summary>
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
    /// To be called when the program begins, before other threads allocate. Otherwise the C library gives each thread a heap
    /// of its own, and puts freed pictures aside for later ones that are never quite as large:
    /// hundreds of megabytes after an evening.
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
    /// The asset has dropped the copy. Freeing it a second time would free whatever has got its number on the device since.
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

    /// <summary>Called now and then, in case nothing else asks for it. Waits for the collector instead of calling it.</summary>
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

/// <summary>A device copy that is made again from its asset when it is next needed.</summary>
public interface IRenewable
{
    /// <summary>Frames drawn since its last use; 0 for a copy that should stay.</summary>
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
