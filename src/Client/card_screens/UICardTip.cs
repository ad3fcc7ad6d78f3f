using Engine;

namespace Client;

/// <summary>The tip that shows a card.</summary>
public class UICardTip : Component
{
    public void SetData(velmorprotocol.SingleCard? kSingleCard, Card? kCard, int guid, bool bGet, bool bEditor) => Unfinished.Request();
}
