/*
 * Switches between the unlock panel of a sleeping card and the two tabs of an awakened one.
 * SetCardData is the single way to redraw: it stores the guid, picks the panel and passes the card
 * on to it. A tap on a tab changes _tab and calls it again with the stored guid.
 */
using Engine;
using Widgets;

namespace Client;

/// <summary>The awakening page: first what it takes, then feeding and talents on two tabs of its own.</summary>
public class UICardJueXing : Component, ICardPage
{
    private const int FeedTab = 0;
    private const int TalentTab = 1;

    [Layout] public UICardJueXingUnLock m_kUnLock;
    [Layout] public UICardJueXingUpgrade m_kUpgrade;
    [Layout] public UICardJueXingTalent m_kTalent;
    [Layout] public SceneObject m_kAwake;
    [Layout] public UISprite[] m_kTabs;
    [Layout] public SceneObject m_kTalentDot;

    private int _guid;
    private int _tab;

    /// <summary>The card's values while it still sleeps, for the moment when it wakes.</summary>
    private CardValues? _asleep;

    /// <summary>
    /// An unknown guid changes nothing, so the page keeps showing the card before.
    /// </summary>
    public void SetCardData(int nGuid)
    {
        if (SYSCardSystem.Instance().FindOneCard(nGuid) is not { } card)
        {
            return;
        }

        var isAwake = card.GetJueXingActive();
        // The reveal needs a change seen on the same card: an earlier call stored its sleeping
        // values and this one finds it awake. The assignment after it clears _asleep, so the next
        // refresh doesn't open the reveal again. A card that is already awake when first shown
        // opens none.
        if (isAwake && nGuid == _guid && _asleep is { } before)
        {
            UICardReveal.Open("CardAwake_Done", nGuid, before);
        }

        (_guid, _asleep) = (nGuid, isAwake ? null : CardValues.Of(nGuid));
        m_kUnLock.Owner.SetActive(!isAwake);
        m_kAwake.SetActive(isAwake);
        if (!isAwake)
        {
            m_kUnLock.Show(nGuid, card);
            return;
        }

        for (var i = 0; i < m_kTabs.Length; i++)
        {
            m_kTabs[i].Sprite = i == _tab ? "bg_TabOn_Tex" : "bg_Tab_Tex";
        }

        m_kTalentDot.SetActive(SYSJueXing.Instance().GetJueXingPoint(card) > 0);
        m_kUpgrade.Owner.SetActive(_tab == FeedTab);
        m_kTalent.Owner.SetActive(_tab == TalentTab);
        // Both tabs are filled, the hidden one too, so each has the current card whichever is
        // open.
        m_kUpgrade.Show(nGuid, card);
        m_kTalent.Show(nGuid, card);
    }

    protected override void OnFirstFrame()
    {
        foreach (var (tab, button) in m_kTabs.Index())
        {
            UIEventListener.Get(button.Owner).onClick = _ =>
            {
                _tab = tab;
                SetCardData(_guid);
                UIMotion.TurnPage(tab == FeedTab ? m_kUpgrade.Owner : m_kTalent.Owner);
            };
        }
    }
}
