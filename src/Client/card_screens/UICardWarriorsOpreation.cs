using Engine;

namespace Client;

/// <summary>The training tab of a card.</summary>
public class UICardWarriorsOpreation : Component
{
    public void SetData(int nGuid) => Unfinished.Request();
}
