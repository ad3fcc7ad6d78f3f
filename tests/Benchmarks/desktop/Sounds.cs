using System.Diagnostics;
using Desktop;
using Engine;
using Shared;

namespace Benchmarks;

/// <summary>
/// The game's own sounds, each played for the first time, four a frame over the music.
/// Needs the built content.
/// </summary>
internal static class Sounds
{
    private const double Frame = 1000 / 60.0;
    private const int AtOnce = 4;

    public static void Run()
    {
        using var device = new SoundDevice(silent: true);
        var packs = Directory.GetFiles(PlayFolder.Bundles, "audio-*").Order().Select(file => AssetPack.Open(file)!).ToList();
        var all = packs.SelectMany(pack => pack.Names.Select(name => (Pack: pack, Name: name))).ToList();
        List<double> costs = [], passed = [], delays = [];
        List<Voice> started = [];
        var playing = new Queue<IVoice>();
        Voice Start((AssetPack Pack, string Name) sound, bool loop)
        {
            long start = Stopwatch.GetTimestamp();
            double worked = Machine.ThreadTime();
            var voice = (Voice)device.Start(sound.Pack.Load<SoundClip>(sound.Name)!, 0, loop, 1, 1)!;
            costs.Add(Machine.ThreadTime() - worked);
            passed.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            started.Add(voice);
            return voice;
        }

        double Wait(Func<Voice[]> start)
        {
            long asked = Stopwatch.GetTimestamp();
            var voices = start();
            SpinWait.SpinUntil(() => voices.All(voice => voice.Sounding), 5000);
            return Stopwatch.GetElapsedTime(asked).TotalMilliseconds;
        }

        // The game shows its title for longer than this before the first note.
        Thread.Sleep(1000);
        Measure.Print("the very first sound",
            Wait(() => [Start(all.First(sound => sound.Name.Contains("bgm/", StringComparison.Ordinal)), true)]), Frame, "ms");
        costs.Clear();
        passed.Clear();
        foreach (var sounds in all.Chunk(AtOnce))
        {
            Voice[] voices = [];
            delays.Add(Wait(() => voices = [.. sounds.Select(sound => Start(sound, false))]));
            Array.ForEach(voices, playing.Enqueue);
            while (playing.Count > 24)
            {
                playing.Dequeue().Stop();
            }

            Thread.Sleep((int)Frame);
        }

        Print($"game's thread, loading included ({costs.Count})", costs, 2);

        // Other programs and the collector delay single ones, whatever the sound is.
        passed.Sort();
        Console.WriteLine(
            $"  {"99 of 100 had begun within",-40} {passed[passed.Count * 99 / 100],10:N3} ms, the last within {passed[^1]:f3}");
        Print("until the device has them", delays, Frame);
        Measure.Print("sounds that ran dry", started.Count(voice => voice.Gaps > 0), 0, "sounds");
        packs.ForEach(pack => pack.Close(true));
    }

    private static void Print(string what, List<double> times, double goal)
    {
        times.Sort();
        Measure.Print(what, times[^1], goal, "ms",
            $"(the slowest; median {times[times.Count / 2]:f3}, slowest tenth from {times[times.Count * 9 / 10]:f3})");
    }
}
