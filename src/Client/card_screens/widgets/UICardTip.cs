using Engine;
using velmorprotocol;

namespace Client;

/// <summary>A card and all about it, over whatever is open.</summary>
public class UICardTip : Component
{
    [Layout] public SceneObject m_kCardRoot;
    [Layout] public SceneObject m_kDetailRoot;
    [Layout] public SceneObject m_kStamp;

    private UIRemoteCard? _card;
    private UICardDetail? _detail;

    /// <param name="kSingleCard">Its values are shown in place of the card's own.</param>
    /// <param name="bGet">The player has just got the card.</param>
    public void SetData(SingleCard? kSingleCard, Card? kCard, int guid, bool bGet, bool bEditor)
    {
        var cards = SYSCardSystem.Instance();
        var shown = kCard ?? cards.FindOneCard(guid);
        if (kSingleCard is not null && shown?.GetKungfu() != true)
        {
            shown = cards.SetFakeCard(kSingleCard);
            shown.SetSkinId(kCard?.GetSkinId() ?? 0);
        }

        _card = _card.OrNull() ?? UICardFactory.RemoteCardIn(m_kCardRoot);
        _card.View.SetData(kSingleCard is null ? guid : 0, shown, UICardDetail.WeaponOf(kSingleCard), null,
            EBigCardDisplayType.DT_Big);
        _detail = _detail.OrNull()
            ?? UIManager.Instance().AddChild(m_kDetailRoot, UIManager.Instance().ShowCardDetail()!.Owner)!.Get<UICardDetail>()!;
        _detail.SetCardData(shown, guid, kSingleCard, true);
        m_kStamp.SetActive(bGet);
    }

    public void OnReturn() => Scenes.Destroy(Owner);
}
