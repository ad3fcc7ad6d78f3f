using Engine;

namespace Benchmarks;

/// <summary>5,000 components that each do a little in every frame.</summary>
internal static class ComponentTicks
{
    private sealed class Busy : Component
    {
        public float Sum;

        protected override void OnEveryFrame() => Sum += FrameTime.Delta;
    }

    public static void Run()
    {
        GameLoop.Reset();
        for (var i = 0; i < 5000; i++)
        {
            new SceneObject("busy").Add<Busy>();
        }
        Measure.Time("5,000 components ticked", 0.5, static () => GameLoop.Tick(0.01f), 1000);
    }
}
