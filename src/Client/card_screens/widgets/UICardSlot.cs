using Engine;
using Widgets;

namespace Client;

/// <summary>The place of a big card that the player picks: a card's back with a plus until he has.</summary>
public class UICardSlot : Component
{
    [Layout] public SceneObject m_kSlotEmpty;
    [Layout] public SceneObject m_kSlotCard;

    private UIPlayerCard? _card;

    public Action? Tapped { get; set; }

    public int Guid { get; private set; }

    public Card? Card => SYSCardSystem.Instance().FindOneCard(Guid);

    public void Show(int guid)
    {
        var isNew = guid != Guid;
        Guid = guid;
        m_kSlotEmpty.SetActive(Card is null);
        m_kSlotCard.SetActive(Card is not null);
        if (Card is null || !isNew)
        {
            return;
        }

        _card = _card.OrNull() ?? UICardFactory.PlayerCardIn(m_kSlotCard);
        _card.SetCardGuid(guid, null, Transform.LocalScale.X < 0.7f ? EBigCardDisplayType.DT_Small : EBigCardDisplayType.DT_Big);
        _card.View.SetClickEvent(_ => Tapped?.Invoke());
        UIMotion.DropSlot(m_kSlotCard, 1, 0, 1);
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kSlotEmpty).onClick = _ => Tapped?.Invoke();
}
