using Engine;

namespace Client;

/// <summary>The window of all cards.</summary>
public class UICardBrowse : UIScriptBase
{
    public void OnDecompose(SceneObject? go) => Unfinished.Request();
}
