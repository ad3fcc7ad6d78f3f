using Widgets;
using Xunit;

namespace Workshop.Tests.layouts;

public class LayoutCheckTests
{
    private static readonly WantedLayouts _wanted = new(
        [new("Prefab/UI_Board", "UIPrompt"), new("Prefab/UI_Later", "UINotWrittenYet")],
        [new("UIComingWindow", "m_kBtnBack", "Icon")]);

    [Theory]
    [InlineData("cs.SetText(nil, 'a')\ncs.SetTxet(nil, 'a')", "a.lua:2: there is no export cs.SetTxet")]
    [InlineData("return +", "a.lua:1: unexpected symbol near '+'")]
    [InlineData("local a = ERewardType.RT_Money\nlocal b = ERewardType.RT_Mony", "a.lua:2: there is no ERewardType.RT_Mony")]
    [InlineData("return ERewardTpe.RT_Money -- Not.Looked at", "a.lua:1: nobody defines ERewardTpe")]
    [InlineData("require 'enums'\nlocal hooks = require 'hook'", "a.lua:2: there is no script hook.lua")]
    [InlineData("local FIRST, RT_Money = 1, 5", "a.lua:1: RT_Money is ERewardType.RT_Money")]
    [InlineData("cs.CreateInstance('SYSMailSystem'):GetTroopData(1)", "a.lua:1: SYSMailSystem has no method GetTroopData")]
    [InlineData("local mails, army = cs.CreateInstance('SYSMailSystem'), cs.CreateInstance('SYSBuduiSystem')\n"
        + "army:GetTroopData(1)\nmails:GetTroopData(1)", "a.lua:3: SYSMailSystem has no method GetTroopData")]
    [InlineData("local function army()\n  return cs.CreateInstance('SYSBuduiSystem')\nend\narmy():GetTropData(1)",
        "a.lua:4: SYSBuduiSystem has no method GetTropData")]
    [InlineData("local icon = cs.GetResIcon()\nicon:SetResData(nil)\nicon:SetResDate(nil)\nreturn ('a'):upper()",
        "a.lua:3: nothing has a method SetResDate")]
    [InlineData("cs.SendMessageByGameEvent(ProtocolType.CS_BANDIT, { 1, 2 }, 2)",
        "a.lua:1: 2 needs a name such as EBanditOperation.Ask")]
    [InlineData("local pages, all = 3, {}\nfunction show(page)\n  total = #all + pages\n  return page, total, print, pags\nend",
        "a.lua:4: nobody defines pags")]
    [InlineData("return function(card) return card.nQuality == 5 or card.nQuality == 0 end", "a.lua:1: 5 needs a name such as ECardQuality.CQ_ShiningStar")]
    public void Faults_of_scripts_are_found_without_running_them(string script, string found) =>
        Assert.Equal([found], ScriptCheck.Problems("a.lua", script));

    [Theory]
    [InlineData("""<box tap="80,80" at="540,0"/>""", "<box> lies outside the screen: 500,-40 .. 580,40")]
    [InlineData("""<box tap="80,80"/><box name="b" tap="80,80" at="60,0"/>""", "tap areas of <box> and b overlap by 20 x 80")]
    [InlineData("""<box tap="80,80" alt="a"/><box tap="80,80" alt="b"/>""", null)]
    [InlineData("""<grid cell="90,90" dir="right"><box tap="80,80"/><box><box tap="80,80"/></box></grid>""", null)]
    [InlineData("""<box allow="screen overlap: parked"><box tap="80,80" at="600,0"/><box tap="80,80" at="600,0"/></box>""", null)]
    [InlineData("""<box tap="80,80" at="-520,0" edge="left"/>""", null)]
    [InlineData("""<box edge="left"><box tap="80,80" at="-520,0" edge="left"/></box>""", "lies outside the screen on a wide screen")]
    [InlineData("""<box tap="80,80" at="-100,0"/><box tap="80,80" edge="left"/>""", "overlap by 55 x 80 on a wide screen")]
    [InlineData("""<fill size="1136,40"/>""", "ends before the edges of a wide screen")]
    [InlineData("""<fill size="1136,40" span="width"/>""", null)]
    [InlineData("""<text t="A long way to the northern pass" size="90,22"/>""", "has 90 x 22")]
    [InlineData("""<text t="Northern pass" size="120,22" pt.th="28"/>""", "has 120 x 22")]
    [InlineData("""<box is="UIComingWindow"><box id="m_kBtnBack"/><text id="m_kTitle" name="Icon"/></box>""", "UIComingWindow searches an object with name=\"Icon\"")]
    [InlineData("""<box is="UIComingWindow"><box id="m_kBtnBack"><box name="Icon"/></box><text id="m_kTitle"/></box>""", null)]
    [InlineData("""<button key="CardBrowse_Cancel" at="-90,0"/><button key="OK" at="90,0"/>""", null)]
    [InlineData("""<button key="OK" at="-90,0"/><button key="CardBrowse_Cancel" at="90,0"/>""", "the way back is on the left")]
    [InlineData("""<dialog-frame><button key="OK" at="-140,-100"/></dialog-frame>""", "lies on the fretwork in a corner of its dialog")]
    [InlineData("""<dialog-frame><button key="OK" at="0,-90"/><close-button at="196,120"/></dialog-frame>""", null)]
    [InlineData("""<text font="Mian"/>""", "no font 'Mian'")]
    [InlineData("""<box tap="80,80" sound="Audio/Nothing"/>""", "no sound 'Audio/Nothing'")]
    [InlineData("""<box script="nowhere"/>""", "no script 'nowhere'")]
    [InlineData("""<box script="ui_picture_guide"><box id="exit"/><box id="leave"/></box>""", "never uses the id 'leave'")]
    [InlineData("<box/>", "the game expects a UIPrompt", "Prefab/UI_Board")]
    [InlineData("<box/>", "the game spells this template Prefab/UI_Later", "Prefab/UI_later")]
    public void Faults_are_found_with_their_line(string inside, string? found, string path = "Prefab/UI_Any")
    {
        var problems = Check($"\n<window>{inside}</window>", root => _wanted.Check(path, root).Concat(ScriptCheck.Check(root)));

        Assert.Equal(found is null ? 0 : 1, problems.Count);
        Assert.All(problems, problem => Assert.Equal(new LayoutPlace("any.xml", 2), problem.Place));
        Assert.All(problems, problem => Assert.Contains(found!, problem.Text, StringComparison.Ordinal));
    }

    [Fact]
    public void A_new_layout_of_any_window_has_no_faults()
    {
        var windows = typeof(Client.UIScriptBase).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(Client.UIScriptBase)) && !type.IsAbstract).ToList();
        Assert.NotEmpty(windows);
        Assert.All(windows, static window =>
        {
            using var layout = new StringWriter();
            Assert.Equal(0, LayoutScaffold.Print(window.Name, layout));
            Assert.Empty(Check(layout.ToString(), static _ => []));
        });
    }

    [Fact]
    public void What_is_added_to_a_new_layout_without_a_place_is_on_the_screen()
    {
        using var layout = new StringWriter();
        LayoutScaffold.Print(nameof(Client.UIHelp), layout);
        Assert.Empty(Check(layout.ToString().Replace("</", "<button name=\"Added\"/></", StringComparison.Ordinal), static _ => []));
    }

    private static List<LayoutProblem> Check(string layout, Func<LayoutNode, IEnumerable<LayoutProblem>> more)
    {
        WidgetAssets.Source = new PreviewAssets();
        var (shared, sources, problems) = (LayoutFiles.ReadShared(), new LayoutSources(), new List<LayoutProblem>());
        var root = LayoutReader.Read("any.xml", layout, shared, sources, problems)!;
        LayoutCompiler.Compile("any", root, shared, sources, new LayoutOptions(), problems);
        problems.AddRange(LayoutRules.Check(root, shared, sources).Concat(more(root)));
        WidgetAssets.Source = WidgetAssets.BuiltIn;
        return problems;
    }
}
