/*
 * Makes, runs and destroys one component of each public concrete kind but Camera, then checks that
 * the garbage collector can take it.
 */
using System.Runtime.CompilerServices;
using Xunit;

namespace Engine.Tests.Objects;

public class LeakTests : EngineTest
{
    public static TheoryData<Type> Kinds => [.. typeof(Component).Assembly.GetExportedTypes().Where(t =>
        t.IsSubclassOf(typeof(Component)) && !t.IsAbstract && t != typeof(Camera))];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void What_has_ended_can_be_collected(Type kind)
    {
        var ended = MakeAndEnd(kind);
        Tick(130, 0.02f);
        GC.Collect();
        Assert.False(ended.IsAlive);
    }

    /// <summary>
    /// Not inlined, so that no reference to the component is left in the caller's frame during the
    /// collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference MakeAndEnd(Type kind)
    {
        var part = new SceneObject("o").Add(kind);
        // Leaves a repeating call pending, which must not keep the component alive after its end.
        part.CallEvery("Nothing", 0, 0.1f);
        Tick(2, 0.02f);
        Scenes.Destroy(part.Owner);
        Tick(1, 0.02f);
        return new WeakReference(part);
    }
}
