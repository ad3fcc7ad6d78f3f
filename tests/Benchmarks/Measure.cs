using System.Diagnostics;

namespace Benchmarks;

/// <summary>Times an action and prints the figure beside its goal.</summary>
internal static class Measure
{
    /// <summary>The median of many runs in milliseconds, after some to warm up. What comes between them isn't counted.</summary>
    public static double Time(string what, double goal, Action action, int runs = 200, Action? between = null)
    {
        for (var i = 0; i < Math.Max(50, runs / 4); i++)
        {
            action();
            between?.Invoke();
        }
        var times = new double[runs];
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            between?.Invoke();
        }
        Array.Sort(times);
        Print(what, times[runs / 2], goal, "ms", $"(fastest {times[0]:f3}, slowest tenth from {times[runs * 9 / 10]:f3})");
        return times[runs / 2];
    }

    /// <summary>Bytes allocated on this thread by each run.</summary>
    public static void Garbage(string what, double goal, Action action, int runs = 200, int warming = 2000)
    {
        // Long enough for every buffer to reach its full size.
        for (var i = 0; i < warming; i++)
        {
            action();
        }
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < runs; i++)
        {
            action();
        }
        Print(what, (double)(GC.GetAllocatedBytesForCurrentThread() - before) / runs, goal, "bytes");
    }

    /// <summary>A figure over its goal fails the program.</summary>
    public static void Print(string what, double figure, double goal, string unit, string more = "")
    {
        Console.WriteLine($"  {what,-40} {figure,10:N3} {unit} (limit {goal:0.###}){(figure > goal ? " OVER" : "")} {more}");
        Environment.ExitCode |= figure > goal ? 1 : 0;
    }

    /// <summary>The same for a figure that must not be lower than its goal.</summary>
    public static void AtLeast(string what, double figure, double goal, string unit)
    {
        Console.WriteLine($"  {what,-40} {figure,10:N0} {unit} (at least {goal:N0}){(figure < goal ? " UNDER" : "")}");
        Environment.ExitCode |= figure < goal ? 1 : 0;
    }
}
