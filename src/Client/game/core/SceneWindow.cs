using Engine;

namespace Client;

/// <summary>For a scene that is nothing but a window: loads the layout after which its object is named.</summary>
public class SceneWindow : Component
{
    protected override void OnFirstFrame() => TVG.ResourceMgr.SyncLoadResource("Prefab/" + Owner.Name, true, false);
}
