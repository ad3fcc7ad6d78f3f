using System.Numerics;
using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.ui;

public sealed class ScrollListTests : IDisposable
{
    private readonly SceneObject _screen;
    private readonly UT_UIScrollView _list;
    private readonly SceneObject _template;

    public ScrollListTests()
    {
        GameLoop.Reset();
        UITouchCamera.Make("UICamera");
        _screen = new SceneObject("Screen") { Layer = Layers.NewUI };
        _screen.Add<UIScreenRoot>();
        _screen.Add<UIDrawPanel>();
        _template = UITree.Add(_screen, "row");
        _template.Add<UIFill>().SetSize(90, 90);
        _template.Add<BoxCollider>().Size = new Vector3(90, 90, 0);
        _template.Add<Row>();
        _list = UITree.Add(_screen, "list").Add<UT_UIScrollView>();
        (_list.mColumn, _list.mRow, _list.mExtraLines, _list.mItemWidth, _list.mItemHeight) = (1, 3, 2, 100, 100);
    }

    public void Dispose()
    {
        UT_UIScrollView.mUpdateOnce = false;
        GameLoop.Reset();
    }

    private static void Tick(int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            GameLoop.Tick(0.02f);
        }
    }

    /// <summary>What the visible rows show, by their places from the start of the list.</summary>
    private List<int> Shown() => [.. _screen.GetAllBelow<Row>().Select(row => row.Shown).Order()];

    private void Fill(int count)
    {
        _list.SetCloneItemData(_template, Enumerable.Range(0, count).ToList());
        _list.ResetItemsData(true);
        Tick(20);
    }

    [Fact]
    public void Lines_begin_at_the_edge_of_a_view_that_has_grown()
    {
        Fill(20);
        _list.ResizeView(new Vector2(100, 500), 200);
        Tick();
        Assert.Equal(new Vector3(0, 200, 0), _list.FindRealItem(0)!.Transform.Parent!.LocalPosition);
    }

    [Fact]
    public void Whole_rows_at_its_end_dont_hide_that_the_list_goes_on()
    {
        var softness = new List<bool>();
        void Look()
        {
            var soft = _list.Owner.GetAllBelow<UIDrawPanel>()[0].Softness;
            softness.AddRange([soft.Y > 10, soft.W > 10]);
        }

        Fill(20);
        Look();
        _list.MoveTo(19, false);
        Tick(100);
        Look();
        Fill(3);
        Look();
        Assert.Equal([true, false, false, true, false, false], softness);
    }

    [Fact]
    public void Rows_are_cloned_one_per_frame_and_then_used_again()
    {
        _list.SetCloneItemData(_template, Enumerable.Range(0, 10_000).ToList());
        for (var made = 0; made < 5; made++)
        {
            Assert.Equal(made, _screen.GetAllBelow<Row>(true).Length - 1);
            Tick();
        }

        Assert.False(_list.HasLoaded);
        Tick();
        Assert.True(_list.HasLoaded);
        Assert.Equal([0, 1, 2, 3, 4], Shown());

        _list.DragMove(new Vector3(0, 5000, 0));
        Assert.Equal([49, 50, 51, 52, 53], Shown());
        _list.MoveTo(9999, false);
        Assert.Contains(9999, Shown());
        Assert.Equal(999_700, _list.Owner.Transform.FindChild("ScrollPanel")!.LocalPosition.Y, 1f);
        Assert.Equal(6, _screen.GetAllBelow<Row>(true).Length);
        Assert.Equal(9999, _list.FindRealItem(9999)!.Get<Row>()!.Shown);
    }

    [Fact]
    public void Columns_fill_first_in_a_list_that_scrolls_sideways()
    {
        (_list.mHorizontal, _list.mColumn, _list.mRow) = (true, 4, 2);
        Fill(20);
        var last = _list.Owner.Transform.FindChild("ScrollPanel/Grid/hitem5,1")!;
        Assert.Equal(new Vector3(350, -50, 0), last.LocalPosition);
        Assert.Equal(11, _list.GetMaxDataIndex());

        _list.DragMove(new Vector3(-600, 0, 0));
        Tick(5);
        Assert.Equal([10, 11, 12, 13, 14, 15, 16, 17, 18, 19], Shown());
    }

    [Fact]
    public void A_drag_scrolls_and_a_tap_chooses()
    {
        Fill(30);
        _list.SetSelectMode(1, [3]);
        var clicked = -1;
        _list.onClickItem += (_, index) => clicked = index;
        Tap(320, 320);
        Assert.Equal([1], _list.GetSelected());
        Assert.Equal(1, clicked);
        Assert.True(_list.FindRealItem(1)!.Get<Row>()!.Marked);
        Tap(320, 320);
        Assert.Empty(_list.GetSelected()!);

        // Past the start it comes back.
        GameLoop.Input.Press(new Vector2(568, 320));
        Tick();
        for (var y = 300; y >= 200; y -= 20)
        {
            GameLoop.Input.Move(new Vector2(568, y));
            Tick();
        }

        var content = _list.Owner.Transform.FindChild("ScrollPanel")!;
        Assert.True(content.LocalPosition.Y < -50);
        GameLoop.Input.Release(new Vector2(568, 200));
        Tick(120);
        Assert.Equal(0, content.LocalPosition.Y);
        Assert.Equal([0, 1, 2, 3, 4], Shown());
    }

    [Theory]
    [InlineData(-2, 200)]
    [InlineData(-50, 700)]
    [InlineData(3, 0)]
    public void The_wheel_scrolls_by_lines_and_stops_at_the_ends(int notches, int scrolled)
    {
        Fill(10);
        GameLoop.Input.Move(new Vector2(568, 320));
        GameLoop.Input.Wheel(notches);
        Tick(60);
        Assert.Equal(-scrolled, _list.clip.Y, 0.2f);
        Assert.Equal(scrolled / 100, _list.FindItem(0, 0)!.Get<Row>()!.Shown);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(20)]
    public void A_list_that_still_rolls_shows_the_next_data_from_their_start(int count)
    {
        Fill(60);
        GameLoop.Input.Move(new Vector2(568, 320));
        GameLoop.Input.Wheel(-30);
        Tick(5);
        Fill(count);
        Tick(60);
        Assert.Equal(0, _list.clip.Y);
    }

    [Fact]
    public void Fewer_data_hide_the_rest()
    {
        Fill(30);
        _list.DragMove(new Vector3(0, 2700, 0));
        Fill(2);
        Assert.Equal([0, 1], Shown());
        Assert.True(_list.mAllItemInView);
        Fill(0);
        Assert.Empty(Shown());

        UT_UIScrollView.mUpdateOnce = true;
        _list.SetCloneItemData(_template, new List<int> { 7, 8 });
        Assert.Empty(Shown());
        _list.ResetItemsData(false);
        Assert.Equal([7, 8], Shown());
    }

    /// <summary>Fewer data come back into view, others replace those that are shown.</summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(false, 3)]
    [InlineData(false, 4)]
    [InlineData(true, 2)]
    [InlineData(true, 4)]
    [InlineData(false, 30)]
    public void New_data_are_shown_wherever_the_list_was_scrolled(bool isHorizontal, int count)
    {
        if (isHorizontal)
        {
            (_list.mHorizontal, _list.mColumn, _list.mRow) = (true, 3, 1);
        }

        Fill(30);
        _list.MoveTo(29, false);
        Tick(5);

        _list.ShowData(_template, Enumerable.Range(100, count).ToList());
        Tick(60);

        var last = Enumerable.Range(100 + Math.Max(0, count - 3), Math.Min(count, 3));
        Assert.Empty(last.Except(Shown()));
        Assert.All(last, data => Assert.True(IsInView(data)));
    }

    private bool IsInView(int data)
    {
        var place = _screen.GetAllBelow<Row>().Single(row => row.Shown == data).Transform.Position - _list.Owner.Transform.Position;
        return place.Length() / _list.Owner.Transform.DirectionToWorld(Vector3.UnitX).Length() < 101;
    }

    [Fact]
    public void A_container_keeps_its_rows()
    {
        var container = UITree.Add(_screen, "container");
        var view = container.Add<ListContainerView>();
        view.viewTemplate = _template.Get<Row>()!;
        view.containerTable = UITree.Add(container, "table").Add<UITableBox>();
        view.containerTable.Columns = 1;
        view.noDataView = UITree.Add(container, "none");
        view.SetDatas([1, 2, 3, 4, 5], true);
        view.SetDatas([7, 8, 9], true);
        _template.SetActive(false);
        Assert.Equal([7, 8, 9], Shown());
        Assert.Equal(5, container.GetAllBelow<Row>(true).Length);
        Assert.False(view.noDataView.Active);
        view.SetDatas(Array.Empty<int>(), true);
        Assert.True(view.noDataView.Active && !view.containerTable.Owner.Active);
    }

    [Fact]
    public void A_list_that_was_empty_opens_at_its_end()
    {
        var area = UITree.Add(_screen, "area");
        var view = area.Add<ListContainerView>();
        view.viewTemplate = _template.Get<Row>()!;
        view.scrollView = area.Add<UIScrollArea>();
        view.mPanel = area.Get<UIDrawPanel>() ?? area.Add<UIDrawPanel>();
        (view.mPanel.ClipKind, view.mPanel.ClipArea) = (UIDrawPanel.Clip.Soft, new Vector4(0, 0, 300, 320));
        view.containerTable = UITree.Add(area, "table").Add<UITableBox>();
        view.containerTable.Columns = 1;
        float End(int[] data)
        {
            view.SetDatas(data, true);
            Tick(3);
            return area.Transform.LocalPosition.Y;
        }

        var end = End([.. Enumerable.Range(0, 60)]);
        Assert.NotEqual(0, end, 1f);
        End([]);
        Assert.Equal(end, End([.. Enumerable.Range(0, 60)]), 1f);
    }

    [Fact]
    public void A_long_list_gives_the_next_element_to_the_row_that_has_left()
    {
        var area = UITree.Add(_screen, "area");
        var list = UITree.Add(area, "view");
        list.SetActive(false);
        var view = list.Add<WrapListContainerView>();
        view.viewTemplate = _template.Get<Row>()!;
        view.scrollView = area.Add<UIScrollArea>();
        view.scrollTable = UITree.Add(area, "table").Add<ScrollTable>();
        view.containerTable = view.scrollTable;
        (view.maxViewCount, view.moveDirection) = (3, ListContainerView.MoveType.MoveToStart);
        list.SetActive(true);
        view.SetDatas(Enumerable.Range(0, 9), true);
        Tick(3);
        _template.SetActive(false);
        Assert.Equal([0, 1, 2], Shown());

        // All rows are in view, so each step brings in what follows, and then, from the middle, what came before.
        view.scrollView.onDraging!();
        Assert.Equal([1, 2, 3], Shown());
        view.scrollView.onDraging();
        Assert.Equal([0, 1, 2], Shown());
    }

    private static void Tap(float x, float y)
    {
        GameLoop.Input.Press(new Vector2(x + 248, y));
        Tick();
        GameLoop.Input.Release(new Vector2(x + 248, y));
        Tick();
    }

    private sealed class Row : UIDragBaseItem
    {
        public int Shown => (int)Data!;

        public bool Marked;

        public override void OnDragSelect(bool bSelect) => Marked = bSelect;
    }
}
