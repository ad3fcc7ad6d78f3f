using System.Numerics;
using Engine;
using Xunit;

namespace Widgets.Tests;

public class MotionTests : WidgetTest
{
    [Fact]
    public void A_tween_on_game_time_waits_out_a_pause()
    {
        var tween = TweenMove.Begin(UITree.Add(Screen, "piece"), 0.1f, new Vector3(100, 0, 0));
        var ends = 0;
        tween.realTime = false;
        tween.finished.Add(() => ends++);
        FrameTime.Scale = 0;
        Tick(3);
        Assert.Equal(0, ends);

        FrameTime.Scale = 1;
        Tick(10);
        Assert.Equal((1, 100f), (ends, tween.Transform.LocalPosition.X));
    }

    [Fact]
    public void The_first_rows_of_a_list_come_one_after_the_other_and_fast_at_first()
    {
        var grid = Make<UIGridBox>(Screen).Owner;
        grid.SetActive(false);
        var rows = Enumerable.Range(0, 4).Select(_ => Make<UIFill>(grid)).ToArray();
        foreach (var row in rows)
        {
            row.Owner.Add<UIClips>().Clips =
                [new()
                {
                    Name = "row",
                    Length = 0.2f,
                    Each = 0.1f,
                    First = 3,
                    AutoPlay = true,
                    Keys = [new() { At = 0, Has = 2, Alpha = 0 }, new() { At = 1, Has = 2, Alpha = 1 }],
                }];
            row.Owner.Add<ClipPlayer>();
        }

        grid.SetActive(true);
        Tick(4);
        Assert.InRange(rows[0].Alpha, 0.6f, 0.9f);
        Assert.Equal(0, rows[1].Alpha);

        Tick(10);
        Assert.Equal(1, rows[0].Alpha);
        Assert.InRange(rows[2].Alpha, 0.1f, 0.9f);
        Assert.Equal(rows[2].Alpha, rows[3].Alpha);
    }

    [Fact]
    public void A_line_longer_than_its_field_slides_to_the_caret()
    {
        var field = UITree.Add(Screen, "field");
        field.SetActive(false);
        var typed = field.Add<UITextInput>();
        var label = typed.label = Make<UILabel>(field);
        label.Fitting = UILabel.Fit.ClipToBox;
        label.SetSize(100, 24);
        field.SetActive(true);

        typed.Focused = true;
        typed.value = "The gates are open and the kettle is on";
        Tick();

        Assert.Equal(typed.value, label.WrappedText);
        Assert.Equal(50, label.Transform.FindChild("Caret")!.LocalPosition.X, 1f);
    }
}
