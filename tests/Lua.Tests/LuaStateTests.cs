/*
 * Checks the bridge between C# and Lua: values crossing over, errors on either side, the limits
 * set to scripts, and the release of handles. The constructor gives each test a fresh state with a
 * global table cs, through which scripts call the host, and collects logged errors in _log. Most
 * tests compile and call a script with Run and compare the results or the log. A text that does
 * not compile throws, whereas an error while running is logged and leaves the state usable.
 */
using System.Runtime.CompilerServices;
using System.Text;
using Xunit;

namespace Lua.Tests;

public sealed class LuaStateTests : IDisposable
{
    private readonly List<string> _log = [];
    private readonly LuaState state;
    private readonly LuaTable _exports;

    public LuaStateTests()
    {
        state = new LuaState { LogError = _log.Add };
        _exports = state.NewTable();
        state.GlobalTable()["cs"] = _exports;
        state.Register(_exports, "Add", (in a) => a.Return(a.Number(1) + a.Number(2)));
        state.Register(_exports, "Fail", (in _) => throw new InvalidOperationException("host failure"));
        // Lets a script enter Lua again through the host, which the test of endless recursion
        // needs.
        state.Register(_exports, "Call", (in a) =>
        {
            a.Function(1)!.Call();
            return 0;
        });
    }

    public void Dispose()
    {
        // Runs after each test, so a test also fails if some call has left values on the Lua
        // stack.
        Assert.Equal(0, state.StackTop);
        state.Dispose();
    }

    [Fact]
    public void AReleasedTableIsRefused()
    {
        var table = state.NewTable();
        table.Dispose();
        Assert.Throws<ObjectDisposedException>(() => table["x"]);
        Assert.Throws<ObjectDisposedException>(table.Pairs);
    }

    [Fact]
    public void CarriesValuesBothWays()
    {
        var results = Run("return cs.Add(3, 17), 'é', nil, true, {x = 5}");

        Assert.Equal([20.0, "é", null, true], results![..4]);
        Assert.Equal(5.0, ((LuaTable)results[4]!)["x"]);

        var back = (LuaFunction)Run("return function(...) return ... end")![0]!;
        var item = new object();
        // Lua has a single number type, so the int, the float and the enum come back as doubles,
        // Wednesday as 3. The host object has to come back as the same instance.
        Assert.Equal([1.0, 2.5, "t", false, null, item, 3.0], back.Call(1, 2.5f, "t", false, null, item, DayOfWeek.Wednesday)!);
    }

    [Fact]
    public void LetsTheScriptRunOnAfterAHostFailure()
    {
        // A failing host function returns no values instead of raising a Lua error: n still
        // becomes 1, and select counts 0 results. Each of the two failures logs two lines, the
        // message and then the place in the script, which makes four.
        Assert.Equal([1.0, 0.0], Run("local n = 0; cs.Fail(1); n = 1; return n, select('#', cs.Fail())", "mod.lua")!);

        Assert.Equal(4, _log.Count);
        Assert.Contains("host failure", _log[0]);
        Assert.Contains("mod.lua", _log[1]);
    }

    /// <summary>
    /// The last three scripts recurse without end in different ways: within Lua, through the host
    /// by cs.Call, and through the library function gsub. Each must end in an error that can be
    /// reported, not in a crash of the process.
    /// </summary>
    [Theory]
    [InlineData("cs.Add({}, 1)", "argument 1: number expected, got table")]
    [InlineData("cs.Add('1', 1)", "argument 1: number expected, got string")]
    [InlineData("error({})", "error object is a table")]
    [InlineData("local t = nil; return t.x", "stack traceback")]
    [InlineData("local function f() return f() + 1 end f()", "stack overflow")]
    [InlineData("function rec() cs.Call(rec) end rec()", "too deeply")]
    [InlineData("function g() return (string.gsub('a', 'a', g)) end g()", "stack overflow")]
    public void ReportsScriptErrorsAndGoesOn(string script, string expected)
    {
        Run(script);

        Assert.Contains(_log, line => line.Contains(expected));
        // Shows that the same state still works after the error.
        Assert.Equal([2.0], Run("return cs.Add(1, 1)")!);
    }

    [Theory]
    [InlineData("return +", "unexpected symbol")]
    [InlineData("\u001bLua", "precompiled")]
    public void RefusesWhatDoesNotCompile(string script, string expected) =>
        Assert.Contains(expected, Assert.Throws<LuaException>(() => Run(script)).Message);

    /// <summary>Scripts may come from a stranger's server: no file, no process, no native code, nor what leads there.</summary>
    [Theory]
    [InlineData("io")]
    [InlineData("package.loaded.io")]
    [InlineData("select(2, pcall(require, 'io')).open")]
    [InlineData("os.execute or os.remove or os.rename or os.getenv or os.exit or os.tmpname")]
    [InlineData("package.loaded.os.execute")]
    [InlineData("package.loadlib or package.loaders[2] or getfenv(require).loadlib")]
    [InlineData("debug.getregistry or debug.getmetatable or debug.getupvalue or debug.getfenv or debug.sethook")]
    [InlineData("dofile or loadfile")]
    [InlineData("loadstring(binary)")]
    [InlineData("load(function() local all = binary; binary = nil; return all end)")]
    [InlineData("load(function() local part = binary:sub(1, 1); binary = binary:sub(2); return part end)")]
    public void ScriptsStayInside(string way) =>
        Assert.Null(Run($"binary = string.dump(function() end) return ({way}) or nil")![0]);

    /// <summary>
    /// The counterpart to the test above: harmless functions must remain. The reader given to load
    /// returns 'return ', then '4', then nil, which ends the text, so the compiled chunk yields 4.
    /// </summary>
    [Fact]
    public void ScriptsKeepTheClockAndCompileTexts() => Assert.Equal([true, true, 3.0, 4.0], Run("""
        local parts = { 'return ', '4' }
        return os.time() > 0 and os.date('%Y') > '2000' and os.clock() >= 0, debug.traceback('x') ~= nil, loadstring('return 3')(),
          load(function() return table.remove(parts, 1) end)()
        """)!);

    [Fact]
    public void ReadsTablesWhoseMetatableFails()
    {
        var table = (LuaTable)Run("return setmetatable({a = 1}, {__index = function() error('boom') end})")![0]!;

        // Lua consults __index only for missing keys, so "a" is read without trouble, while "b"
        // runs the failing function and gives null with one logged line.
        Assert.Equal(1.0, table["a"]);
        Assert.Null(table["b"]);
        Assert.Contains("boom", Assert.Single(_log));
    }

    [Fact]
    public void GivesAChunkItsOwnEnvironment()
    {
        var environment = state.NewTable();

        // The global assignment must land in the given table and leave the real globals untouched.
        state.Invoke(state.Compile("x = 42"u8, "=module", environment));

        Assert.Equal(42.0, environment["x"]);
        Assert.Null(state.GlobalTable()["x"]);
    }

    [Fact]
    public void OffersTheBitLibrary() =>
        Assert.Equal([15.0, -2147483648.0, "000000ff"], Run("return bit.band(0xff, 0x0f), bit.lshift(1, 31), bit.tohex(255)")!);

    /// <summary>
    /// The first resume yields 2. The second runs into a host failure inside the coroutine, which
    /// is only logged, and then goes on to return 3.
    /// </summary>
    [Fact]
    public void ServesCoroutines() =>
        Assert.Equal([2.0, 3.0],
            Run("local co = coroutine.wrap(function() coroutine.yield(cs.Add(1, 1)); cs.Fail(); return cs.Add(1, 2) end); return co(), co()")!);

    [Fact]
    public void KeepsAHostObjectOneValueAndLetsGoOfIt()
    {
        Hold();
        state.GlobalTable()["kept"] = null;
        state.CollectGarbage();
        state.CollectGarbage();

        Assert.Equal(0, state.LiveObjects);
        // A userdata the script has made by itself has no host object behind it and reads as null.
        Assert.Null(((LuaFunction)Run("return function() return newproxy() end")![0]!).Call()![0]);

        // Kept out of line so that the item and the handles used here do not live on in the test's
        // own frame while it checks that they are gone.
        [MethodImpl(MethodImplOptions.NoInlining)]
        void Hold()
        {
            var item = new object();
            state.GlobalTable()["kept"] = item;
            // The object is pushed a second time here; it must be the same Lua value as the one
            // stored in kept, or the comparison would fail.
            Assert.Equal([true], ((LuaFunction)Run("return function(o) return o == kept end")![0]!).Call(item)!);
            Assert.Same(item, state.GlobalTable()["kept"]);
        }
    }

    [Fact]
    public void ReleasesDroppedHandlesAtTheTick()
    {
        Drop();
        GC.Collect();
        GC.WaitForPendingFinalizers();

        // Finalizers only queue their handles, and ReleaseDropped frees them when called. The
        // range leaves room because the collector need not find exactly the thousand tables
        // dropped here.
        Assert.InRange(state.PendingReleases, 900, 1100);
        state.ReleaseDropped();
        Assert.Equal(0, state.PendingReleases);

        [MethodImpl(MethodImplOptions.NoInlining)]
        void Drop()
        {
            for (var i = 0; i < 1000; i++)
            {
                _ = state.NewTable();
            }
        }
    }

    [Fact]
    public void KnowsAReleasedFunction()
    {
        var function = (LuaFunction)Run("return function() end")![0]!;
        function.Dispose();

        // Unlike a released table, which throws, a released function answers with null or false,
        // and the two calls together log one line.
        Assert.Null(function.Call());
        Assert.False(function.Tick(1, 2, 3, 4));
        Assert.Single(_log);
    }

    /// <summary>
    /// The leading = makes Lua use the rest of the name as it stands in messages. Compile may
    /// throw, while the result depends on Call.
    /// </summary>
    private object?[]? Run(string script, string name = "=test") => state.Compile(Encoding.UTF8.GetBytes(script), name).Call();
}
