using System.Diagnostics;
using System.Reflection;
using Shared;
using velmorprotocol;

namespace Benchmarks;

/// <summary>How fast records are written and read, and what their first use costs.</summary>
internal static class Messages
{
    public static void Run()
    {
        var serializer = new velmorSerializer();
        var watch = Stopwatch.StartNew();
        var classes = typeof(velmorSerializer).Assembly.GetTypes()
            .Where(type => type.IsClass && type.GetCustomAttribute<MessageAttribute>() is not null).ToArray();
        Console.WriteLine($"  {"finding the classes",-40} {watch.Elapsed.TotalMilliseconds,10:N1} ms");

        watch.Restart();
        foreach (var type in classes)
        {
            serializer.Deserialize(type, new ProtoReader(serializer.Serialize(Activator.CreateInstance(type)!).ToArray()));
        }

        Measure.Print($"first use of {classes.Length} classes", watch.Elapsed.TotalMilliseconds, 250, "ms");

        var cards = new SCDataCards
        {
            cards = [.. Enumerable.Range(1, 200).Select(i => new OneCard
            {
                guid = i,
                cardID = 1000 + i,
                caredLevel = i % 60,
                cardAdvLevel = i % 5,
                arrStoneLevel = [1, 2, 3, 4],
                arrStoneStar = [1, 0, 2, 0],
                juexingActive = i % 2 == 0,
                juexingExp = i * 100,
                juexingTalent = [1, 2, 0, 0],
                rebelFateTalent = new() { values = [new() { key = 1, value = i }, new() { key = 2, value = i }] },
            })],
        };
        var bytes = serializer.Serialize(cards).ToArray();
        Measure.Print($"write 200 cards ({bytes.Length:N0} bytes)", Microseconds(() => serializer.Serialize(cards)), 40, "µs");
        Measure.Print("read 200 cards",
            Microseconds(() => serializer.Deserialize(typeof(SCDataCards), new ProtoReader(bytes))), 100, "µs");
    }

    // The best of several runs: the machine is shared.
    private static double Microseconds(Action action)
    {
        var best = double.MaxValue;
        for (var run = 0; run < 20; run++)
        {
            var watch = Stopwatch.StartNew();
            for (var i = 0; i < 500; i++)
            {
                action();
            }

            best = Math.Min(best, watch.Elapsed.TotalMicroseconds / 500);
        }

        return best;
    }
}
