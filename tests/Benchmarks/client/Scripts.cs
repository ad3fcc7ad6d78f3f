using System.Diagnostics;
using System.Text;
using Lua;
using Shared;

namespace Benchmarks;

/// <summary>Calls between the client and its scripts, and what the scripts cost in every frame.</summary>
internal static class Scripts
{
    private const int Calls = 10_000_000;

    public static void Run()
    {
        using var state = new LuaState();
        using var globals = state.GlobalTable();
        state.Register(globals, "twice", static (in a) => a.Return(a.Number(1) * 2));
        using var loop = Function("return function(n) local f, x = twice, 0 for i = 1, n do x = f(i) end return x end");
        using var add = Function("return function(a, b, c, d) return a + b end");

        Rate("script to client, a number in and out", () => loop.Call(Calls));
        Rate("client to script, a number in and out", () =>
        {
            for (var i = 0; i < Calls; i++)
            {
                add.Call(1.0, 2.0);
            }
        });
        Rate("client to script, four numbers in", () =>
        {
            for (var i = 0; i < Calls; i++)
            {
                add.Tick(1, 2, 3, 4);
            }
        });

        Frame(state);

        LuaFunction Function(string text) =>
            (LuaFunction)state.Invoke(state.Compile(Encoding.UTF8.GetBytes(text), "=benchmark"))[0]!;

        void Rate(string what, Action calls)
        {
            calls();
            state.ReleaseDropped();
            var memory = Memory();
            var watch = Stopwatch.StartNew();
            calls();
            Measure.AtLeast(what, Calls / watch.Elapsed.TotalSeconds, 5e6, "a second");
            Measure.Print("  growth over ten million", Math.Max(0, Memory() - memory), 4, "MB");
        }

        double Memory()
        {
            GC.Collect();
            state.CollectGarbage();
            using var process = Process.GetCurrentProcess();
            return process.PrivateMemorySize64 / 1048576.0;
        }
    }

    /// <summary>The bootstrap with nothing to do.</summary>
    private static void Frame(LuaState state)
    {
        // Scripts can't read files by themselves. The enums aren't needed here.
        var scripts = Path.Combine(PlayFolder.Checkout, "content", "scripts");
        using var globals = state.GlobalTable();
        state.Register(globals, "find", (in a) => a.Return(state.Compile(
            File.ReadAllBytes(Directory.GetFiles(scripts, $"{a.String(1)}.lua", SearchOption.AllDirectories)[0]), a.String(1)!)));
        var start = state.Compile(
            "package.preload.enums, package.loaders[2] = function() end, find; return require('bootstrap').update"u8, "=benchmark");
        var update = (LuaFunction)state.Invoke(start)[0]!;
        Measure.Time("a frame of the bootstrap", 0.05, () =>
        {
            update.Tick(1, 2, 3, 0.016);
            state.ReleaseDropped();
        });
    }
}
