using Engine;
using Shared;

namespace Client;

/// <summary>Marks a big card of the browser.</summary>
public class UISelectBigItemCard : UISelectCard
{
    private UIPlayerCard? kUIBigCardByGuid;

    protected override int CardId =>
        kUIBigCardByGuid.OrNull() is not { } card ? 0
        : card.GetCardType() == ECardType.CT_Normal ? card.GetGuid()
        : card.GetCsvId();

    protected override Card? Card => kUIBigCardByGuid.OrNull()?.GetCard();

    private UICard? m_kUICard => kUIBigCardByGuid.OrNull() is { Enabled: true } ? Owner.Get<UICard>() : null;

    public void SetUIBigCard(UIPlayerCard? card) => kUIBigCardByGuid = card;

    public override void SetSelectActive(bool isActive)
    {
        m_kUICard.OrNull()?.m_kCheckBox.SetActive(isActive);
        Redraw();
    }

    protected override void Redraw()
    {
        if (m_kUICard.OrNull() is { } view)
        {
            view.m_kCheckSpr.Sprite = IsSelected ? UICard.strChecked : UICard.strUncheck;
        }
    }

    protected override void OnFirstFrame()
    {
        Enabled = m_kUICard != null;
        SetSelectActive(true);
    }
}
