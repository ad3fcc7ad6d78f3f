using Engine;

namespace Client;

/// <summary>The notice bar at the top.</summary>
public class UINotice : Component
{
    public void AddTopNotice(string strContent, int nType) => Unfinished.Request();
}
