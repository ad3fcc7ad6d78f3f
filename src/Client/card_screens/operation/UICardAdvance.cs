using Engine;

namespace Client;

/// <summary>The advance panel of a card.</summary>
public class UICardAdvance : Component
{
    public void SetCardData(int nGuid) => Unfinished.Request();
}
