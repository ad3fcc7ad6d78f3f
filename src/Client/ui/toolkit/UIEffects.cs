using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Effects that a widget adds to itself. One that is only hung below a widget has no place among those of the window: it is drawn
/// before all of them, and nobody sees it.
/// </summary>
public static class UIEffects
{
    /// <summary>A depth in front of the widgets around it.</summary>
    public const int InFront = 100;

    /// <summary>Below the parent, drawn at a depth among the widgets around it and clipped as they are.</summary>
    public static SceneObject? Add(SceneObject parent, string path, int depth)
    {
        var effect = UIManager.Instance().AddChild(parent, TVG.ResourceMgr.SyncLoadResource(path, true, false));
        effect?.SetLayerBelow(parent.Layer);
        UIManager.Instance().SetUICustomWidget(effect, depth);
        return effect;
    }
}
