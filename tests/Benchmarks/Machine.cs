using System.Runtime.InteropServices;

namespace Benchmarks;

/// <summary>Names the machine, without which a figure says little.</summary>
internal static partial class Machine
{
    // The clock's number on Linux; other systems have other ones.
    private const int ClockOfThread = 3;

    public static string Describe()
    {
        var load = File.Exists("/proc/loadavg") ? $", load {File.ReadAllText("/proc/loadavg").Split(' ')[0]}" : "";
        return $"{Processor()}, {Environment.ProcessorCount} processors{load}, {RuntimeInformation.OSDescription}, {RuntimeInformation.FrameworkDescription}";
    }

    /// <summary>Milliseconds for which a processor has worked for this thread, not counting what held it up.</summary>
    public static unsafe double ThreadTime()
    {
        long* time = stackalloc long[2];
        return GetClock(ClockOfThread, time) == 0 ? (time[0] * 1e3) + (time[1] / 1e6) : throw new PlatformNotSupportedException();
    }

    /// <param name="time">Gets seconds and nanoseconds.</param>
    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static unsafe partial int GetClock(int clock, long* time);

    private static string Processor()
    {
        var line = File.Exists("/proc/cpuinfo")
            ? File.ReadLines("/proc/cpuinfo").FirstOrDefault(l => l.StartsWith("model name", StringComparison.Ordinal))
            : null;
        return line?[(line.IndexOf(':') + 2)..] ?? RuntimeInformation.ProcessArchitecture.ToString();
    }
}
