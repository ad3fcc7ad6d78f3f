using System.Collections.Concurrent;

namespace Desktop;

/// <summary>The one thread that decodes sounds, so that neither the game nor the mixer ever waits for it.</summary>
internal static class SoundDecoder
{
    private static readonly BlockingCollection<Action> _work = Begin();

    /// <summary>Work is done in the order in which it comes.</summary>
    public static void Do(Action work) => _work.Add(work);

    private static BlockingCollection<Action> Begin()
    {
        var queue = new BlockingCollection<Action>();
        void Run()
        {
            foreach (var work in queue.GetConsumingEnumerable())
            {
                work();
            }
        }

        new Thread(Run) { Name = "Sound decoder", IsBackground = true }.Start();
        return queue;
    }
}
