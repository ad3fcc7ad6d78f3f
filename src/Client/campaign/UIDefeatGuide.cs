using Engine;

namespace Client;

/// <summary>The window with advice after a lost battle.</summary>
public class UIDefeatGuide : UIScriptBase
{
    public SceneObject? m_kFrontUI;
}
