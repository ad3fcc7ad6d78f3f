using Engine;
using Widgets;

namespace Client;

/// <summary>Effects that a widget adds to itself.</summary>
public static class UIEffects
{
    /// <summary>Below the parent, drawn at a depth among the widgets around it and clipped as they are.</summary>
    public static SceneObject? Add(SceneObject parent, string path, int depth)
    {
        var effect = UIManager.Instance().AddChild(parent, TVG.ResourceMgr.SyncLoadResource(path, true, false));
        effect?.SetLayerBelow(parent.Layer);
        UIManager.Instance().SetUICustomWidget(effect, depth);
        return effect;
    }
}
