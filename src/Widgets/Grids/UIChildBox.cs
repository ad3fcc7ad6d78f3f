using Engine;

namespace Widgets;

/// <summary>Places its children, at once or at the next update.</summary>
public abstract class UIChildBox : Component
{
    /// <summary>Which point of the whole block lies on the origin.</summary>
    [Layout] public UIWidget.Pivot pivot = UIWidget.Pivot.TopLeft;

    /// <summary>Inactive children take no place.</summary>
    [Layout] public bool SkipsInactive = true;

    /// <summary>The children have been placed.</summary>
    public Action? Arranged;

    private bool _wanted;

    /// <summary>The children that take a place, in order.</summary>
    public virtual List<Transform> Children
    {
        get
        {
            var children = new List<Transform>();
            foreach (var child in Transform)
            {
                if ((!SkipsInactive || child.Owner.Active) && !child.Owner.IsDestroyed)
                {
                    children.Add(child);
                }
            }

            return children;
        }
    }

    /// <summary>Places the children at once.</summary>
    public void Reposition()
    {
        _wanted = false;
        Place(Children);
        Arranged?.Invoke();
    }

    /// <summary>Places the children at the next update.</summary>
    public void RepositionSoon() => _wanted = true;

    protected override void OnEveryFrame()
    {
        if (_wanted)
        {
            Reposition();
        }
    }

    protected abstract void Place(List<Transform> children);
}
