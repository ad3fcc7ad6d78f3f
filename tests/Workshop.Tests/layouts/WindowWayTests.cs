using Xunit;
using static Client.FULLSCREENUI;

namespace Workshop.Tests.layouts;

public sealed class WindowWayTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ways").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("0|0|0", null)]
    [InlineData("14|8|0", null)]
    [InlineData("71|1000|0", null)]
    [InlineData("71|0|0", "needs its market")]
    [InlineData("115|0|0", "doesn't have")]
    [InlineData("28|0|0", "doesn't have")]
    [InlineData("5|0|0", "sends a draw")]
    public void ATablesRowLeadsOnlyWhereThePlayerCanGoOn(string way, string? fault)
    {
        var tables = Table("CSVConversationLogic", ",,,,window,\nint,int,string,string,string,string\n"
            + $"id,nGroupID,strCheckOpen,strTitle,nContent,nIcon\n1,0,0,,{way},\n");

        var problems = new TableCheck(tables, []).Problems().ToList();

        Assert.Equal(fault is null ? 0 : 1, problems.Count);
        Assert.All(problems, problem => Assert.Matches($":5: nContent: .*{fault}", problem));
    }

    [Fact]
    public void ScriptsAndButtonsAreReadForTheWindowsTheyOpen()
    {
        const string Script =
            "local SIGN_IN = 115\ncs.ShowScriptUi(21)\ncs.ShowScriptUi(SIGN_IN, true)\ncs.ShowScriptUi(189)\ncs.ShowScriptUi(given)\n"
            + "cs.ShowScriptUi(FULLSCREENUI.UI_MAIL)\ncs.ShowScriptUi(FULLSCREENUI.UI_DailySign, true)";
        const string Code =
            "ShowUI(FULLSCREENUI.UI_MAIL, 0, 0);\nOpen(bPress, FULLSCREENUI.UI_DailySign);\nIsUIOpen(FULLSCREENUI.UI_Rebate);";

        Assert.Equal(["a:3", "a:4", "a:7"], WindowWayCheck.InScript("a", Script).Select(problem => problem[..3]));
        Assert.Equal(["b:2"], WindowWayCheck.InCode("b", Code).Select(problem => problem[..3]));
    }

    [Fact]
    public void AFaultInTheListOfWindowsHidesNoOther()
    {
        var list = new WindowList(["window\tbuilt", "UI_MAIL yes", "UI_CHAT\tyes", "UI_Frend\tyes", "UI_HELP\tno", "UI_TECH\tyse"]);

        Assert.Equal(["2", "4", "6"], list.Faults.Select(static fault => fault.Split(':')[1]));
        Assert.Equal([true, true, false], new[] { UI_MAIL, UI_CHAT, UI_HELP }.Select(list.MayBeBuilt));
    }

    [Fact]
    public void ASystemThatShowsAButtonToNowhereMustStayOff()
    {
        var limits = File.ReadAllText(Checkout.File("content/tables/CSVSystemLimit.csv")).Split('\n', 2)[1];
        var tables = Table("CSVSystemLimit", limits.Replace("\n1047,0,", "\n1047,1,", StringComparison.Ordinal));

        Assert.Contains("window 189", Assert.Single(new WindowWayCheck(tables).OpenGates()));
    }

    private TableSet Table(string name, string lines)
    {
        var file = Path.Combine(_folder, name + ".csv");
        File.WriteAllText(file, "A table\n" + lines);
        return new TableSet([file]);
    }
}
