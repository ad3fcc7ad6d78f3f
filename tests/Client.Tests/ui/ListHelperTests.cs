using System.Numerics;
using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.ui;

public sealed class ListHelperTests : IDisposable
{
    private readonly SceneObject _screen;
    private readonly UIScrollArea _area;

    public ListHelperTests()
    {
        GameLoop.Reset();
        UITouchCamera.Make("UICamera");
        _screen = new SceneObject("Screen") { Layer = Layers.NewUI };
        _screen.Add<UIScreenRoot>();
        _screen.Add<UIDrawPanel>();
        _area = UITree.Add(_screen, "area").Add<UIScrollArea>();
        _area.panel.ClipKind = UIDrawPanel.Clip.Soft;
        _area.panel.ClipArea = new Vector4(0, 0, 300, 600);
    }

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void The_item_in_the_middle_is_largest_and_in_front()
    {
        var items = UITree.Add(_area.Owner, "items");
        var view = items.Add<ChangeCenterItemView>();
        view.isMovingVertical = true;
        foreach (var y in new[] { 0, 100, 172.5f, 300, 400, 600 })
        {
            var item = UITree.Add(items, "item");
            item.Transform.LocalPosition = new Vector3(0, y, 0);
            item.Add<UIFill>().depth = 1;
        }

        GameLoop.Tick(0.02f);
        var rows = Enumerable.Range(0, 6).Select(i => items.Transform.Child(i)).ToArray();
        Assert.Equal([1.5f, 1.5f, 1.25f, 1, 1, 1], rows.Select(row => row.LocalScale.X));
        Assert.Equal([101, 81, 61, 41, 21, 1], rows.Select(row => row.Owner.Get<UIFill>()!.depth));
        Assert.Equal([true, true, true, true, false, true], rows.Select(row => row.Owner.Active));
    }

    [Theory]
    [InlineData(UIScrollViewDargOrder.OrderAnchor.Center, 149, 100)]
    [InlineData(UIScrollViewDargOrder.OrderAnchor.Center, 151, 200)]
    [InlineData(UIScrollViewDargOrder.OrderAnchor.Top, 100, 80)]
    public void A_carousel_stops_on_whole_steps(UIScrollViewDargOrder.OrderAnchor anchor, int scrolled, int stop)
    {
        var root = UITree.Add(_area.Owner, "root");
        for (var i = 0; i < 20; i++)
        {
            var item = UITree.Add(root, "item");
            item.Transform.LocalPosition = new Vector3(0, 251 - 100 * i, 0);
            item.Add<UIDrawPanel>();
            UITree.Add(item, "picture").Add<UIFill>().SetSize(90, 90);
        }

        // The view measures itself when it is created, so its fields have to be set before that, as in a copied layout.
        _screen.SetActive(false);
        var order = _screen.Add<UIScrollViewDargOrder>();
        (order.ScrollPanel, order.Root, order.anchor, order.specing, order.minScale, order.maxScale) =
            (_area.panel, root.Transform, anchor, 100, 0.8f, 1.2f);
        _screen.SetActive(true);
        _area.MoveBy(new Vector3(0, scrolled, 0));
        GameLoop.Tick(0.02f);
        order.ResetSpring(_screen);
        Assert.Equal(stop, _area.Owner.Get<SpringPanel>()!.target.Y, 0.01f);
    }

    [Fact]
    public void An_object_moves_to_its_target_and_no_further()
    {
        var move = UITree.Add(_screen, "moving").Add<UIMove>();
        move.SetTarget(new Vector3(12, 0, 0));
        move.SetSpeed(5);
        var places = new List<float>();
        for (var i = 0; i < 4; i++)
        {
            GameLoop.Tick(0.02f);
            places.Add(move.Transform.LocalPosition.X);
        }

        Assert.Equal([5, 10, 12, 12], places);
        move.Owner.SetActive(false);
        Assert.Equal(default, move.Transform.LocalPosition);
    }
}
