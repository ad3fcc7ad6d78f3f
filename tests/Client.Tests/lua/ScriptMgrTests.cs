using Engine;
using Lua;
using Xunit;

namespace Client.Tests.lua;

public sealed class ScriptMgrTests : ScriptTest
{
    private const string Window = """
        local window = {}
        local function note(...) notes = (notes or '') .. table.concat({...}, ' ') .. ';' end
        function window.Awake() note('awake', window.count) end
        function window.Start(object, a, b, text) note('start', a, b, text) end
        function window.Update() note('update') end
        function window.Double(n) return n * 2 end
        function window.OnAnimationEvent(text) marked = text end
        return window
        """;

    public ScriptMgrTests()
        : base(("window.lua", Window),
            ("system_sums.lua", "return {add = function(a, b) return a + b end, nothing = function() end}"),
            ("broken.lua", "return +"))
    {
    }

    [Fact]
    public void ReachesModulesAndHooksByName()
    {
        Errors.Expect("system_none.lua");
        Assert.Equal([5.0], Scripts.CallLuaFunction("system_sums", "add", 2, 3)!);
        Assert.Null(Scripts.CallLuaFunction("system_sums", "nothing"));
        Assert.Null(Scripts.CallLuaFunction("system_none", "add", 2, 3));
        Run("require('system_sums').add = math.max");
        Assert.Equal([3.0], Scripts.CallLuaFunction("system_sums", "add", 2, 3)!);
        Assert.Equal([], Scripts.CallScript("on_level_loaded", 3)!);
        Assert.Null(Scripts.CallScript("no.such.function"));

        Scripts.RegisterGlobalValue("NewNavNPCOpen", 1002);
        Assert.Equal([1002.0], Scripts.CallScript("tonumber", Global("Globals.NewNavNPCOpen"))!);
    }

    [Fact]
    public void AFailingListenerDoesNotSilenceTheOthers()
    {
        Errors.Expect("oops");
        Run("local hooks = require 'hooks'; local function fail() hooks.remove('level_loaded', fail); error('oops') end; hooks.add('level_loaded', fail); hooks.add('level_loaded', function(l) seen = l end)");

        Scripts.CallScript("on_level_loaded", 4);

        Assert.Equal(4.0, Global("seen"));
        Assert.Matches("(?s)^Lua:level_loaded: .*oops.*stack traceback", Assert.Single(Logs));
    }

    [Fact]
    public void TellsWhatIsWrongWithAScript()
    {
        Errors.Expect("unexpected symbol", "missing.lua");
        Assert.Null(Scripts.SafeLoadLuaScript("broken"));
        Assert.Contains(Logs, line => line.Contains("unexpected symbol"));
        Assert.Throws<LuaException>(() => Scripts.LoadLuaScript("missing"));
        Assert.Throws<LuaException>(() => new ScriptMgr().Init("window"));
    }

    [Fact]
    public void DrivesAWindow()
    {
        Errors.Expect("window count Nothing", "Method Triple is Missing");
        var window = new SceneObject("window");
        window.SetActive(false);
        var script = window.Add<UIScript>();
        script.m_kUiScriptFile = "window";
        script.injections =
        [
            new() { name = "count", go = window, com = "Nothing" }, new() { name = "count", goCount = 2, gos = [window, window] },
        ];
        Run("function table.concat(t) local s = '' for i = 1, #t do s = s .. (type(t[i]) == 'table' and #t[i] or t[i]) .. ' ' end return s end");
        window.SetActive(true);
        script.SetParamData(7, 8);
        script.SetStrParamData("x", null);
        Tick(2);

        Assert.Equal("awake 2 ;start 7 8 x ;update ;update ;", Global("notes"));
        Assert.Equal([8.0], script.CallMethod("Double", 4)!);
        Assert.Contains("Null injection com: window count Nothing", Logs);
        Assert.Null(script.CallMethod("Triple", 4));
        Assert.Equal("Method Triple is Missing from window", Logs[^1]);
    }

    [Fact]
    public void AWindowHearsTheMarksOfItsClipsAndOutlivesItsScripts()
    {
        Errors.Expect("Method Double is Missing");
        var window = new SceneObject("window");
        var script = window.Add<UIScript>();
        script.m_kUiScriptFile = "window";
        script.Init();
        var player = window.Add<ClipPlayer>();
        player.AddClip(new PoseClip("open", 1) { Marks = [new ClipMark(0.05f, "landed")] }, "open");
        player.Play("open");
        Tick(5);
        Assert.Equal("landed", Global("marked"));

        Scripts.Init("bootstrap");
        Assert.Null(script.CallMethod("Double", 4));
    }

    [Fact]
    public void PrintsEveryKindOfValue()
    {
        Run("print(); print(1, nil, 'a', coroutine.create(function() end))");
        Assert.StartsWith("LUA: 1|nil|a|thread: ", Assert.Single(Logs));
    }

    [Fact]
    public void CallsBackAfterFramesAndTime()
    {
        var script = new SceneObject("window").Add<UIScript>();
        var callback = (LuaFunction)Run("count = 0; return function() count = count + 1 end")[0]!;

        Assert.Equal((-1, 1, 2, 3), (script.WaitForLua(1, null), script.StepForLua(0, callback), script.StepForLua(2, callback),
            script.WaitForLua(0.25f, callback)));
        Assert.Equal(1.0, Global("count"));
        script.StopCoroutineForLua(3);
        Tick(5);
        Assert.Equal(2.0, Global("count"));
    }
}
