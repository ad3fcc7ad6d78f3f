using Engine;
using Widgets;

namespace Client;

/// <summary>The generals of an army, side by side.</summary>
public class UIArmyHeads : Component
{
    [Layout] public UIGridBox m_kGrid;
    [Layout] public float m_fScale = 0.42f;

    private readonly List<UIPortraitById> _portraits = [];

    /// <param name="skins">In the order of the cards.</param>
    public void SetCards(List<int>? cards, List<int>? skins)
    {
        var shown = cards?.FindAll(static card => card > 0) ?? [];
        UIRows.Fill(_portraits, () => UICardFactory.GetUIPortraitById().PlaceUnder(m_kGrid.Owner, scale: m_fScale), shown.Count,
            (portrait, place) => portrait.SetId(shown[place], 0, null, skins?.ElementAtOrDefault(place) ?? 0));
        m_kGrid.Reposition();
    }
}
