using Engine;

namespace Client;

/// <summary>Base of a reusable list row, which draws the data object it is given.</summary>
public class UIDragBaseItem : Component
{
    public virtual object? Data { get; set; }

    public virtual void OnDragSelect(bool bSelect)
    {
    }

    public virtual void RefreshData()
    {
    }
}
