namespace Engine;

/// <summary>Frees what is no longer used.</summary>
public static class Memory
{
    private static readonly List<(WeakReference<Asset> Asset, IDisposable Copy)> _copies = [];
    private static bool _asked;

    /// <summary>Frees the device copies of assets that nobody reaches any more. Takes a frame.</summary>
    public static UnloadJob DropUnused()
    {
        _asked = true;
        return new();
    }

    public static void Collect() => GC.Collect();

    internal static void Watch(Asset asset, IDisposable copy) => _copies.Add((new(asset), copy));

    internal static void FreeUnreached()
    {
        // Once for all who asked in a frame.
        if (!_asked)
        {
            return;
        }
        _asked = false;
        GC.Collect();
        _copies.RemoveAll(static c =>
        {
            if (c.Asset.TryGetTarget(out var asset))
            {
                return !ReferenceEquals(asset.DeviceCopy, c.Copy);
            }
            c.Copy.Dispose();
            return true;
        });
    }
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
