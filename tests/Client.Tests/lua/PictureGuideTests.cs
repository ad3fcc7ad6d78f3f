using Client.Tests.ui;
using Engine;
using TVG;
using Widgets;
using Xunit;

namespace Client.Tests.lua;

/// <summary>A window that a script drives, from its layout to a tap on its button.</summary>
public sealed class PictureGuideTests : WindowTest
{
    public PictureGuideTests()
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

    public override void Dispose()
    {
        ScriptMgr.Instance().ReleaseLuaState();
        ScriptMgr.Release();
        base.Dispose();
    }
}
