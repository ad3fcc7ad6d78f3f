using Engine;

namespace Client;

/// <summary>A card's head in its frame.</summary>
public class UIPortrait : Component
{
    public void SetKilled(bool bKilled) => Unfinished.Request();
    public void SetLightLevel(int nLevel) => Unfinished.Request();
}
