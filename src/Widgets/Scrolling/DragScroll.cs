using Engine;

namespace Widgets;

/// <summary>Drags on this object move a list that it doesn't lie in, or none.</summary>
public sealed class DragScroll : Component
{
    [Layout(Optional = true)] public UIScrollArea? Area;
}
