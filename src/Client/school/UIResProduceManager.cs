using Engine;

namespace Client;

/// <summary>The panel of one production unit.</summary>
public class UIResProduceManager : Component
{
    public void SetData(int nIndex) => Unfinished.Request();
}
