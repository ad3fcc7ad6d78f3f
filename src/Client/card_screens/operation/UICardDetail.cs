using System.Numerics;
using Engine;

namespace Client;

/// <summary>The detail panel of a card.</summary>
public class UICardDetail : Component
{
    public void SetCardData(Card? kcard, int nGuid, velmorprotocol.SingleCard? sCard, bool bShowTipFlag) => Unfinished.Request();
    public void SetDraggabelPanel(Vector4 kClip) => Unfinished.Request();
    public void SetDragRange(Vector3 center, Vector3 size) => Unfinished.Request();
}
