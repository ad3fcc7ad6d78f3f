/*
 * Draws a card's head and outline for the portrait classes built on it. They call Show with the
 * card's row and a skin id.
 */
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A card's head in the frame of its quality.</summary>
public class UIPortrait : Component
{
    [Layout] public UIPicture m_kTexHead = null!;
    [Layout] public UIPicture m_kTexOutline = null!;

    public void SetKilled(bool bKilled) => Unfinished.Request();
    public void SetLightLevel(int nLevel) => Unfinished.Request();

    /// <summary>Without a card it is an empty slot.</summary>
    protected void Show(CSVCard.Item? card, int skin)
    {
        SYSCardSystem cards = SYSCardSystem.Instance();
        // A null card hides the head, but the outline for quality 0 is still loaded, which makes
        // the empty slot.
        m_kTexHead.Owner.SetActive(card is not null);
        RenderUtility.LoadUITextureColored(m_kTexOutline, cards.GetCardIconOutline(card?.nQuality ?? 0, card?.nSubQuality ?? 0), true);
        if (card is not null)
        {
            // The "swho" path is given as the default picture for the head.
            RenderUtility.LoadUITextureColoredORDefult(m_kTexHead, cards.GetCardRealIconBySkinID(card.strSprite, true, skin), "Character/Card/swho", true);
        }
    }
}
