using System.Numerics;
using Client.Tests.ui;
using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.devtools;

public sealed class ConsoleTests : WindowTest
{
    private const int Go = 390, ClearAll = 460;

    private readonly CommandHelper _console;

    public ConsoleTests()
    {
        Game.ShowCommandHelper(true);
        Tick(2);
        _console = Assert.Single(Scenes.All<CommandHelper>());
    }

    [Theory]
    [InlineData("speed  2 3", 2, "")]
    [InlineData("speed", 1, "speed")]
    [InlineData("speed x", 1, "speed x")]
    [InlineData(" speed 2", 1, " speed 2")]
    [InlineData("jump 2", 1, "jump 2")]
    public void ALineRunsOrStaysToBeMended(string line, float speed, string left)
    {
        Run(line);
        Assert.Equal((speed, left), (FrameTime.Scale, _console.InputCmdLabel.text));
    }

    [Fact]
    public void ArgumentsAreReadByTheirKinds()
    {
        Run("NoDebugInfoCmd 1 2.5 hi 0 1,2");
        Assert.DoesNotContain(Logs, static line => line.Contains("NoDebugInfoCmd", StringComparison.Ordinal));
        Run("NoDebugInfoCmd 1 2.5 hi 0 1,2,3");
        Assert.Contains(Logs,
            static line => line.EndsWith("parameters are: 1,2.5,hi,False,(1.0, 2.0, 3.0)", StringComparison.Ordinal));
    }

    [Fact]
    public void TextsStayFreshUntilTheirNameComesAgain()
    {
        Run("DisplayTime");
        Tick(12);
        var shown = _console.DebugInfoLabel.text;
        Assert.StartsWith("Current Time - ", shown);
        Tick(12);
        Assert.NotEqual(shown, _console.DebugInfoLabel.text);
        Run("DisplayTime");
        Tick(12);
        Assert.Equal("", _console.DebugInfoLabel.text);
    }

    [Fact]
    public void TheLastTenLinesCanBeTakenAgain()
    {
        for (var line = 1; line <= 11; line++)
        {
            Run($"speed 1 {line}");
        }

        Swipe(-600);
        Assert.False(_console.CmdPanel.Active);
        Swipe(400);
        Assert.False(_console.CmdPanel.Active);
        Swipe(600);
        string[] rows =
            [.. _console.CmdPanel.GetAllBelow<UIEventListener>().Select(static row => row.Owner.GetBelow<UILabel>()!.text)
                .Where(static text => text.StartsWith("speed", StringComparison.Ordinal))];
        Assert.Equal(Enumerable.Range(2, 10).Select(static line => $"speed 1 {line}"), rows);
    }

    [Fact]
    public void AnErrorThatComesAgainIsCounted()
    {
        _console.ClearLog();
        _console.ShowLogOnScreen("The bridge is out", "", LogKind.Warning);
        _console.ShowLogOnScreen("The bridge is out", "", LogKind.Error);
        _console.ShowLogOnScreen("The bridge is out", "", LogKind.Exception);
        _console.ShowLogOnScreen("No oats", "", LogKind.Error);
        Assert.Equal("\nThe bridge is out (2)\nNo oats (1)", _console.LogLabel.text);
        Click(ClearAll);
        _console.ShowLogOnScreen("No oats", "", LogKind.Error);
        Assert.Equal("\nNo oats (1)", _console.LogLabel.text);
    }

    public override void Dispose()
    {
        FrameTime.Scale = 1;
        base.Dispose();
    }

    private void Run(string line)
    {
        _console.CmdPanel.GetBelow<UITextInput>(true)!.value = line;
        Click(Go);
    }

    /// <summary>The buttons stand along the top, at places in the console's own units.</summary>
    private void Click(int x)
    {
        var at = new Vector2(1 + (x * View.Width / _console.defaultScreenRes.X), View.Height - 15);
        GameLoop.Input.Press(at);
        GameLoop.Input.Release(at);
        Tick(3, 0.02f);
    }

    private static void Swipe(int pixels)
    {
        var from = new Vector2(568, 200);
        GameLoop.Input.Press(from);
        GameLoop.Input.Move(from + new Vector2(pixels, 0));
        GameLoop.Input.Release(from + new Vector2(pixels, 0));
        Tick(4, 0.02f);
    }
}
