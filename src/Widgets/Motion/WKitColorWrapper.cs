using Engine;

namespace Widgets;

/// <summary>Gives the widget on its object its colour in every frame; clips move the four numbers.</summary>
public sealed class WKitColorWrapper : Component
{
    [Layout] public float r = 1, g = 1, b = 1, a = 1;

    private UIWidget? mWidget;

    public void SetColor(Color clr) => (r, g, b, a) = (clr.R, clr.G, clr.B, clr.A);

    protected override void OnCreated() => mWidget = Owner.Get<UIWidget>();

    protected override void OnEveryFrame()
    {
        if (mWidget.OrNull() is { } widget)
        {
            widget.color = new Color(r, g, b, a);
        }
    }
}
