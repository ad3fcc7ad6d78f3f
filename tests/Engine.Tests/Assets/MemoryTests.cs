using System.Runtime.CompilerServices;
using Xunit;

namespace Engine.Tests.Assets;

public sealed class MemoryTests : EngineTest
{
    private sealed class Copy : IDisposable
    {
        public int Freed { get; private set; }

        public void Dispose() => Freed++;
    }

    // The card gives a freed number to the next picture, which a second freeing would take away.
    [Fact]
    public void A_device_copy_is_freed_once_and_only_when_its_asset_is_gone()
    {
        var kept = new Copy();
        var reached = new Mesh { DeviceCopy = kept };
        var (forgotten, destroyed) = (CopyOfUnreached(destroy: false), CopyOfUnreached(destroy: true));
        Memory.DropUnused();
        Tick();
        Assert.Equal((0, 1, 1), (kept.Freed, forgotten.Freed, destroyed.Freed));
        // Without this the collector could take the mesh before the assertion.
        GC.KeepAlive(reached);
    }

    /// <summary>
    /// Kept out of line so that no reference to the target stays in the caller's frame, where it
    /// could keep the target from being collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static Copy CopyOfUnreached(bool destroy)
    {
        var copy = new Copy();
        var target = new RenderTarget(2, 2) { DeviceCopy = copy };
        if (destroy)
        {
            Scenes.DestroyNow(target);
        }
        return copy;
    }
}
