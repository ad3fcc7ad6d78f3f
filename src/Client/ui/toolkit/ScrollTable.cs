using Engine;
using Widgets;

namespace Client;

/// <summary>A table that lays out the transforms it is given, in their order, instead of its own children.</summary>
public class ScrollTable : UITableBox
{
    public List<Transform> ch { get; private set; } = [];

    public override List<Transform> Children => ch.Count > 0 ? ch : base.Children;

    public void SetChTransform(List<Transform> trans) => ch = trans;
}
