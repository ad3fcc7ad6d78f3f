using Engine;
using Widgets;

namespace Client;

/// <summary>Lets a layout add goods to a list one by one.</summary>
public class UIStoreDragglePanelController : Component
{
    [Layout(Optional = true)] public SceneObject? m_kGrid;
    [Layout(Optional = true)] public UIGridBox? m_kUIGrid;

    private const float Gap = 10;

    /// <summary>The given item moves on by a cell and so marks the next place.</summary>
    public SceneObject? AddItemToClip(SceneObject item)
    {
        if (m_kGrid == null || m_kUIGrid == null)
        {
            return null;
        }

        var added = UITree.Copy(m_kGrid, item);
        var place = item.Transform.LocalPosition;
        item.Transform.LocalPosition = place with { X = place.X + m_kUIGrid.CellWidth + Gap, Y = 0 };
        return added;
    }
}
