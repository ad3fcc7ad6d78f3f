using System.Numerics;
using Engine;
using Xunit;

namespace Widgets.Tests;

public class ListTests : WidgetTest
{
    private UIScrollArea List(int rows, UIScrollArea.Movement movement = UIScrollArea.Movement.Vertical)
    {
        var area = Make<UIScrollArea>(Screen, "list");
        area.Direction = movement;
        area.panel.ClipKind = UIDrawPanel.Clip.Soft;
        area.panel.SoftEdge = default;
        area.panel.ClipArea = new Vector4(0, 0, 200, 200);
        for (var i = 0; i < rows; i++)
        {
            MakeButton(area.Owner, $"row{i}", 0, 75 - i * 50, 200, 50);
        }

        return area;
    }

    [Fact]
    public void A_drag_on_a_row_moves_the_list_and_it_springs_back_at_its_end()
    {
        var area = List(10);
        var atEnd = new List<bool>();
        area.onMove2Bounds = atEnd.Add;
        Drag(new Vector2(0, -50), new Vector2(0, 50));
        Assert.InRange(area.Transform.LocalPosition.Y, 60, 110);
        Assert.Equal(area.Transform.LocalPosition.Y, -area.panel.ClipShift.Y, 3);
        GameLoop.Input.Release(OnScreen(0, 50));
        Tick(200);
        var rest = area.Transform.LocalPosition.Y;
        Assert.InRange(rest, 100, 301);

        // Down past the start and back.
        area.ResetPosition();
        Assert.Equal(0, area.Transform.LocalPosition.Y, 1);
        Drag(new Vector2(0, 0), new Vector2(0, -90));
        Assert.True(area.Transform.LocalPosition.Y < -20);
        GameLoop.Input.Release(OnScreen(0, -90));
        Tick(200);
        Assert.Equal(0, area.Transform.LocalPosition.Y, 0.5f);
        Assert.Contains(true, atEnd);
        Assert.True(area.isStartPos && !area.isEndPos);
    }

    [Fact]
    public void Rows_fade_out_where_the_list_goes_on()
    {
        var area = List(8);
        Tick(2);
        Assert.Equal((0, false), (area.panel.Softness.W, area.panel.Softness.Y == 0));
        area.ResetPositionToBottom();
        Assert.Equal((0, false), (area.panel.Softness.Y, area.panel.Softness.W == 0));
        Assert.Equal((0, 0), (area.panel.Softness.X, area.panel.Softness.Z));

        var whole = List(4);
        Tick(2);
        Assert.Equal(default, whole.panel.Softness);
    }

    [Fact]
    public void The_wheel_moves_a_list_that_opened_under_the_resting_mouse()
    {
        Tap(0, 10);
        Tick();
        var area = List(10);
        GameLoop.Input.Wheel(-1);
        Tick(50);
        Assert.InRange(area.Transform.LocalPosition.Y, 30, 200);
    }

    [Fact]
    public void The_wheel_turns_back_at_once_at_an_end()
    {
        var area = List(20);
        GameLoop.Input.Move(OnScreen(0, 0));
        GameLoop.Input.Wheel(3);
        Tick(5);
        GameLoop.Input.Wheel(-1);
        Tick(100);
        Assert.InRange(area.Transform.LocalPosition.Y, 80, 130);
    }

    [Fact]
    public void Even_the_first_item_comes_to_rest_in_the_middle()
    {
        var area = List(0);
        var carousel = Make<CentreOnChild>(area.Owner);
        var items = Enumerable.Range(0, 8).Select(i => MakeButton(carousel.Owner, $"item{i}", 0, -i * 50, 200, 50)).ToList();
        Tick();
        Drag(new Vector2(0, 0), new Vector2(0, -60));
        GameLoop.Input.Release(OnScreen(0, -60));
        Tick(2);

        // A finger that stops the spring doesn't leave the list between two items.
        Tap(0, -60);
        Tick(200);
        Assert.Same(items[0], carousel.Centred);
        Assert.Equal(0, area.Transform.LocalPosition.Y, 0.5f);
    }

    [Fact]
    public void The_list_knows_where_it_stands()
    {
        var area = List(12);
        area.SetDragAmount(0, 0.5f);
        area.GetDragAmount(out var x, out var y);
        Assert.Equal((0, 0.5f), (x, y));

        area.ResetPosition();
        Assert.True(area.isStartPos && !area.isEndPos);
        area.ResetPositionToBottom();
        Assert.True(area.isEndPos && !area.isStartPos);
        Assert.Equal(400, area.Transform.LocalPosition.Y, 0.5f);

        // Content that fits stays.
        var small = List(2);
        Drag(new Vector2(0, 75), new Vector2(0, 10));
        Assert.Equal(0, small.Transform.LocalPosition.Y);
    }

    [Fact]
    public void An_endless_strip_moves_its_items_and_reports_their_indexes()
    {
        var area = List(0);
        var strip = Make<UINewWrapContent>(area.Owner, "strip", 0, 50);
        strip.minIndex = -19;
        var shown = new Dictionary<string, int>();
        strip.onInitializeItem = (item, _, index) => shown[item.Name] = index;
        for (var i = 0; i < 6; i++)
        {
            Make<UIFill>(strip.Owner, $"item{i}", 0, -i);
        }

        Tick();
        Assert.Equal([0, -1, -2, -3, -4, -5], Enumerable.Range(0, 6).Select(i => shown[$"item{i}"]));

        area.MoveBy(new Vector3(0, 500, 0));
        Assert.Equal(-6, shown["item0"]);
        Assert.Equal(-600, strip.Transform.Child(0).LocalPosition.Y);

        // Nothing goes past the last index, and then the list springs back.
        for (var i = 0; i < 30; i++)
        {
            area.MoveBy(new Vector3(0, 100, 0));
        }

        Assert.Equal(-19, shown.Values.Min());
        Assert.True(area.restrictWithinPanel);
        Assert.Equal(6, strip.Transform.ChildCount);
    }

    [Fact]
    public void A_grid_leaves_out_hidden_children()
    {
        var grid = Make<UIGridBox>(Screen, "grid");
        (grid.CellWidth, grid.cellHeight, grid.PerLine) = (50, 30, 2);
        var cells = Enumerable.Range(0, 5).Select(i => Make<UIFill>(grid.Owner, $"{9 - i}").Transform).ToArray();
        cells[1].Owner.SetActive(false);
        grid.Reposition();
        Assert.Equal([new(0, 0, 0), new(50, 0, 0), new(0, -30, 0), new(50, -30, 0)],
            cells.Where((_, i) => i != 1).Select(cell => cell.LocalPosition));

        grid.SortBy = UIGridBox.Sorting.ByName;
        grid.pivot = UIWidget.Pivot.Center;
        grid.RepositionSoon();
        Tick();
        Assert.Equal(new Vector3(-25, 15, 0), cells[4].LocalPosition);
    }

    [Fact]
    public void A_table_makes_room_for_its_largest_children()
    {
        var table = Make<UITableBox>(Screen, "table");
        table.Columns = 2;
        table.Padding = new Vector2(5, 0);
        foreach (var (w, h) in new[] { (40, 20), (60, 30), (80, 10) })
        {
            Make<UIFill>(table.Owner).SetSize(w, h);
        }

        table.Reposition();
        var places = Enumerable.Range(0, 3).Select(i => table.Transform.Child(i).LocalPosition);
        Assert.Equal([new Vector3(25, -10, 0), new Vector3(125, -15, 0), new Vector3(45, -35, 0)], places);
    }

    [Fact]
    public void A_tween_can_be_corrected_replayed_and_turned_round()
    {
        var go = Make<UIFill>(Screen).Owner;
        var ended = 0;
        var tween = TweenMove.Begin(go, 0.2f, new Vector3(100, 0, 0));
        tween.from = new Vector3(20, 0, 0);
        tween.finished.Add(() => ended++);
        Tick(5, 0.02f);
        Assert.Equal(60, go.Transform.LocalPosition.X, 1f);
        Tick(10, 0.02f);
        Assert.Equal((100, 1), (go.Transform.LocalPosition.X, ended));

        tween.Replay();
        Assert.Equal(20, go.Transform.LocalPosition.X);
        Tick(5, 0.02f);
        tween.PlayBackward();
        Tick(20, 0.02f);
        Assert.Equal((20, 2), (go.Transform.LocalPosition.X, ended));
        Assert.Same(tween, TweenMove.Begin(go, 1, default));
    }

    [Fact]
    public void A_bar_shows_its_value_by_its_size()
    {
        var bar = Make<UIFill>(Screen, "bar");
        bar.SetSize(200, 10);
        var slider = Make<UISlider>(Screen, "slider");
        slider.Bar = bar;
        var told = 0;
        slider.changed.Add(() => told++);
        slider.value = 0.25f;
        Assert.Equal((50, 1), (bar.width, told));
        slider.value = 0.25f;
        slider.Show(1);
        Assert.Equal((200, 1), (bar.width, told));
    }
}
