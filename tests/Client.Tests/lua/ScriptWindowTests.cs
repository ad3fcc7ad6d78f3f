using System.Numerics;
using Client.Tests.ui;
using Engine;
using TVG;
using Widgets;
using Xunit;

namespace Client.Tests.lua;

/// <summary>Windows that scripts drive, from their layouts to a tap on a button.</summary>
public sealed class ScriptWindowTests : WindowTest
{
    [Fact]
    public void ShowsItsPageAndClosesOnATap()
    {
        var window = Manager.ShowUI(FULLSCREENUI.UI_Picture_Guide_Panel, 0, 0)!;
        var script = window.Get<UIScript>()!;
        script.CallMethod("set_data", 35, 1, 16);
        Tick();

        Assert.Equal("Now open: Improve Weapon", Label("title"));
        Assert.StartsWith("Raise the skills of a weapon", Label("content"));
        Assert.DoesNotContain(Logs, static line => line.Contains("traceback") || line.Contains("Null injection"));

        Tap("confirm");
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Picture_Guide_Panel, true));

        string Label(string name) => ((UILabel)script.GetScript()![name]!).text;
    }

    [Fact]
    public void EverybodyInTheCitiesHasAWordAndLeadsToWhatIsOpen()
    {
        foreach (var person in Shared.CSVNPC.Instance().m_kItems.Values.Where(static row =>
            (ENPCTYPE)row.iType is ENPCTYPE.ENPC or ENPCTYPE.ETransferPoint))
        {
            Assert.DoesNotContain("Talk_", TalkTo(person.id).text);
            Settle();
            var areas = Scenes.All<BoxCollider>().Where(static area => area.Owner.ActiveInScene)
                .ToLookup(static area => area.Owner.Name);
            var choices = areas.Where(static area => area.Key.StartsWith("choice", StringComparison.Ordinal)).ToList();
            var farewell = EdgeOf(areas["farewell"].Single(), -0.5f);
            Assert.Equal(
                Shared.CSVConversationLogic.Instance().m_kItems.Values.Count(row => row.nGroupID == person.id), choices.Count);
            Assert.All(choices, choice => Assert.True(EdgeOf(choice.Single(), 0.5f) < farewell,
                $"{person.strName}: {choice.Key} lies under the farewell"));
            Tap("farewell");
            Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_CONVERSATION, true));
        }

        // The smith's trade isn't open to a beginner, the scout's map is.
        PlayerData.Instance().GetDataObject<velmorprotocol.LimitAsset>(DataTypeIndex.DTI_Limit)?.bitFlag = [];
        var words = TalkTo(1004);
        Tap("choice3");
        Assert.Contains("Black-Oar Luo", words.text);
        Tap("farewell");
        TalkTo(1006);
        Tap("choice5");
        Assert.Equal(FULLSCREENUI.UI_TUITU, Manager.GetStackTopUIType());
        Assert.DoesNotContain(Logs, static line => line.Contains("traceback") || line.Contains("Null injection"));

        static float EdgeOf(BoxCollider area, float side) =>
            area.Transform.PointToWorld(area.Centre + (Vector3.UnitX * side * area.Size)).X;

        UILabel TalkTo(int npc)
        {
            var script = Manager.ShowUI(FULLSCREENUI.UI_CONVERSATION, 0, 0)!.Get<UIScript>()!;
            script.CallMethod("SetParam", npc);
            return (UILabel)script.GetScript()!["words"]!;
        }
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
        Make("""<window script="any"><tick-box name="music" on="OnToggle"/></window>""");

        Tap("music");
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

    [Theory]
    [InlineData("cs.SetTextureSize(part('UIPicture'), 40, 100); return cs.GetWidgetSize(find('UIPicture'))", "100 40")]
    [InlineData("cs.SetWidgetSize(find('UIPicture'), 40, 100); return cs.GetWidgetSize(find('UIPicture'))", "40 100")]
    [InlineData("cs.SetDepth(window, 7); return cs.GetDepth(window), cs.GetDepth(find('UIPicture')), select('#', cs.GetWidgetSize(window))", "7 0 0")]
    [InlineData("local p = part('UIPicture'); return cs.LoadUITextureColored(p, ''), cs.LoadUITextureColored(p, 'UI/Nowhere', true, true), cs.GetWidgetSize(find('UIPicture'))", "False False 10 10")]
    [InlineData("local grid, cell = find('UIGridBox'), find('cell'); return cs.IsActive(cs.CloneUi(grid, cell, false)), cs.IsActive(cs.CloneUi(grid, cell, false, 1)), cs.GetChildByIndex(grid, 3) == nil", "False True True")]
    [InlineData("cs.ClearChild(window, find('UIGridBox')); later = function() return #cs.GetChildrenSceneObject(window) end", "1")]
    [InlineData("cs.SetGridWidth(part('UIGridBox'), 70); local c = cs.CloneUi(find('UIGridBox'), find('cell')); cs.RepositionNow(find('UIGridBox')); later = function() return cs.GetLocalPosition(c) end", "70 0 0")]
    [InlineData("""
        local to, ends = cs.CreateInstance('Vector3'), ''; to.x = 30
        local tween = cs.BeginTweenerPosition(find('cell'), 0.1, to)
        cs.SetTweenFinishedCall(tween, function() ends = ends .. 'a' end)
        cs.SetTweenFinishedCall(tween, function(t) ends = ends .. tostring(t == tween) end, true)
        later = function() return ends, (cs.GetLocalPosition(find('cell'))) end
        """, "true 30")]
    [InlineData("local view = cs.GetComponent(find('Content'), 'UIScrollArea'); cs.ResetScrollViewPosition(view); return cs.GetScrollIsEndPos(view), cs.GetScrollIsEndPos(view, false), select(2, cs.GetScrollViewDragAmount(view))", "False True 0")]
    [InlineData("cs.AddClick(find('cell'), function(go) heard = go end); cs.CallOnClick(find('cell')); return heard == find('cell')", "True")]
    [InlineData("local input = part('UITextInput'); cs.AddUIInputDelegate(find('UITextInput'), function() typed = input.value end); input.value = 'Bai Lu'; return typed, input.label.text", "Bai Lu Bai Lu")]
    [InlineData("local p = part('UIPicture'); p:SetSize(30, 20); p.pivot = 0; p.enabled = false; return p.width, p.localSize.y, p.pivot, p.Enabled, p.GetType == nil", "30 20 0 False True")]
    [InlineData("local label = part('UITextInput').label; cs.SetText(label, 12345); local number = label.text; cs.SetText(label, cs.NumberInFull(12345)); return number, label.text", "12345 12,345")]
    [InlineData("return cs.GetAnimationClipLength(find('cell'), 'wave')", "1.5")]
    [InlineData("return cs.AddTitleToPanel(window, 5, 3, 2, 0, false, false, 0, 0, 0, false, 'Store') ~= nil, cs.AddAnchorButtomToPanel(window) ~= nil", "True True")]
    [InlineData("""
        local names = cs.CreateList('System.String'); cs.AddToList(names, 'One'); cs.AddToList(names, 'Two')
        cs.AddAnchorLeftToPanel(window, function(index) tab = index end, names, 1)
        later = function() return tab end
        """, "1")]
    [InlineData("""
        cs.ShowConfirmBox { content = 'Sure?', lt = 'mine', confirm = function(...) answer = table.concat({...}) end }
        later = function() cs.CallOnClick(cs.FindRecursive(cs.SceneObject_Find('UI_MessageBox_Confirm_Prefab(Clone)'), 'm_confirmBtn')); return answer end
        """, "mine")]
    [InlineData("return cs.GetTotalTime('2026|1|3|0|0|0') == os.time { year = 2026, month = 1, day = 3, hour = 0 }, cs.FormatCountDown(59) == cs.FormatCountDown(60), cs.FormatCountDown(0) == cs.Lan('UT_TIME_END')", "True True True")]
    [InlineData("return cs.LanFormat('UI_PictureGuide_New'), cs.LanFormat('UI_PictureGuide_New', 7)", "Now open: {0} Now open: 7")]
    public void ExportsWorkOnARealLayout(string script, string results)
    {
        Errors.Expect("failed: Store", "UI/Nowhere");
        UT_TimeSystem.Instance().m_kNowTimeBase = Device.Clock.GetUtcNow().LocalDateTime; // as after a login
        var window = Make("""
            <window>
              <pic name="UIPicture" size="10,10"/><field name="UITextInput" at="0,200"/>
              <grid name="UIGridBox"><box name="cell"><anim name="wave" time="1.5"><key at="0" turn="0"/><key at="1" turn="9"/></anim></box></grid>
              <scroll size="100,100" dir="down"><fill size="80,300"/></scroll>
            </window>
            """);
        var now = Run("""
            local window = ...
            local function find(name) return cs.FindRecursive(window, name) end
            local function part(name) return cs.FindRecursive(window, name, name) end

            """ + script, window);
        Tick(10);

        Assert.DoesNotContain(Logs, static line => line.Contains("traceback"));
        Assert.Equal(results, string.Join(' ',
            (ScriptMgr.Instance().CallScript("later") ?? now).Select(static value => FormattableString.Invariant($"{value}"))));
    }

    private static SceneObject Make(string layout)
    {
        var (shared, sources, problems) =
            (Workshop.LayoutFiles.ReadShared(), new Workshop.LayoutSources(), new List<LayoutProblem>());
        var root = LayoutReader.Read("a", layout, shared, sources, problems)!;
        var made = new Template(LayoutCompiler.Compile("a", root, shared, sources, new LayoutOptions(), problems)).Make();
        Assert.Empty(problems);
        Tick();
        return made;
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
