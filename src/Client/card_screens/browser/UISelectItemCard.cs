using Engine;
using Shared;

namespace Client;

/// <summary>Marks a small card of the browser.</summary>
public class UISelectItemCard : UISelectCard
{
    private UISmallCard? m_kUISmallCard;

    protected override int CardId =>
        m_kUISmallCard.OrNull() is not { } card ? 0 : card.cardType == ECardType.CT_Normal ? card.GetGuid() : card.GetCsvId();

    protected override Card? Card => m_kUISmallCard.OrNull()?.GetCard();

    public void SetUISmallCard(UISmallCard? card) => m_kUISmallCard = card;

    /// <summary>A small card has no empty box to show.</summary>
    public override void SetSelectActive(bool isActive) => Redraw();

    protected override void Redraw() => m_kUISmallCard.OrNull()?.SetSelectState(IsSelected);

    protected override void OnFirstFrame()
    {
        Enabled = m_kUISmallCard != null;
        Redraw();
    }
}
