using Client.Tests.ui;
using Engine;
using TVG;
using Widgets;
using Xunit;

namespace Client.Tests.lua;

/// <summary>Windows that scripts drive, from their layouts to a tap on a button.</summary>
public sealed class ScriptWindowTests : WindowTest
{
    public ScriptWindowTests()
    {
        UseTables();
        var layouts = AssetPack.Elsewhere;
        using (ScriptFolder.Make())
        {
            ScriptMgr.Instance().Init("bootstrap");
        }

        ResourceMgr.DoDispose();
        AssetPack.Elsewhere = layouts;
        LuaStatic.customerfileLoader = ScriptFolder.Read;
        Logs.Clear();
    }

    [Fact]
    public void ShowsItsPageAndClosesOnATap()
    {
        var window = Manager.ShowUI(FULLSCREENUI.UI_Picture_Guide_Panel, 0, 0)!;
        var script = window.Get<UIScript>()!;
        script.CallMethod("set_data", 35, 1, 16);
        Tick();

        Assert.Equal("Now open: Weapon Nurture", Label("title"));
        Assert.StartsWith("Nurture raises", Label("content"));
        Assert.DoesNotContain(Logs, static line => line.Contains("traceback") || line.Contains("Null injection"));

        Tap("confirm");
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Picture_Guide_Panel, true));

        string Label(string name) => ((UILabel)script.GetScript()![name]!).text;
    }

    [Fact]
    public void ScriptsOpenDecorateAndCloseWindows()
    {
        Assert.Equal([2.0, 196.0, true, true, 230.0, false], Run("""
            local count = select('#', cs.ShowScriptUi(196, false))
            local top, open, same = cs.GetStackTopUIType(), cs.IsScriptUIOpen(196), cs.GetUIObject(196) == cs.GetTopUI()
            cs.HideUI(196)
            return count, top, open, same, cs.GetStackTopUIType(), cs.IsScriptUIOpen(196, true)
            """));
        Assert.DoesNotContain(Logs, static line => line.Contains("traceback"));
    }

    [Fact]
    public void ACheckBoxTellsItsScript()
    {
        LuaStatic.customerfileLoader = static _ => "return {OnToggle = function(go, value) ticked = value end}"u8.ToArray();
        var (shared, sources, problems) = (Workshop.LayoutFiles.ReadShared(), new Workshop.LayoutSources(), new List<LayoutProblem>());
        var root = LayoutReader.Read("a", """<window script="any"><tick-box name="music" on="OnToggle"/></window>""", shared, sources, problems)!;
        new Template(LayoutCompiler.Compile("a", root, shared, sources, new LayoutOptions(), problems)).Make();
        Tick();

        Tap("music");
        Assert.Empty(problems);
        Assert.Equal([true], Run("return ticked"));
    }

    [Fact]
    public void ScriptsFillLists()
    {
        var view = new SceneObject("view");
        view.SetActive(false);
        view.Add<UIDrawPanel>();
        var list = view.Add<UT_UIScrollView>();
        (list.mColumn, list.mRow, list.mItemWidth, list.mItemHeight, list.mInitPerFrame) = (1, 4, 100, 50, 20);
        var item = new SceneObject("item", view.Transform);
        item.SetActive(false);
        Run("""
            local view, item = ...
            seen = {}
            cs.InitWrapView(view, item, function(go, index) seen[index] = go end, nil)
            """, list, item);
        view.SetActive(true);
        Tick(3);
        Run("cs.ResizeWrapItemCount(..., 3)", list);
        Tick(10);

        Assert.Equal([3.0, null, true], Run("return #seen, seen[0], cs.FindWrapItemByRealIndex(..., 1) == seen[1]", list));
    }

    private static object?[] Run(string text, params object?[] arguments) =>
        ((Lua.LuaFunction)ScriptMgr.Instance().CallScript("loadstring", text)![0]!).Call(arguments)!;

    public override void Dispose()
    {
        ScriptMgr.Instance().ReleaseLuaState();
        ScriptMgr.Release();
        base.Dispose();
    }
}
