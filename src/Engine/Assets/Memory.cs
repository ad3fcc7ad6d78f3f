namespace Engine;

/// <summary>Frees what is no longer used.</summary>
public static class Memory
{
    private static readonly List<(WeakReference<Asset> Asset, IDisposable Copy)> _copies = [];

    /// <summary>Frees the device copies of assets that nobody reaches any more. Takes a frame.</summary>
    public static UnloadJob DropUnused() => new();

    public static void Collect() => GC.Collect();

    internal static void Watch(Asset asset, IDisposable copy) => _copies.Add((new(asset), copy));

    internal static void FreeUnreached()
    {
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
    private readonly int _askedIn = FrameTime.FrameCount;
    private bool _done;

    internal UnloadJob() { }

    public override bool Over
    {
        get
        {
            if (!_done && FrameTime.FrameCount > _askedIn)
            {
                _done = true;
                Memory.FreeUnreached();
            }
            return _done;
        }
    }
}
