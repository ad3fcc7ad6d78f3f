/*
 * Fills a row for one troop by looking up its commander's guid and then the card of that guid. A
 * watch over the troop index and the dirty values of the card and troop systems drives refreshUI,
 * so SetTroopIndex only stores a number.
 */
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A row that shows one troop's commander, or that it has none.</summary>
public class UIBuduiWarriorItem : Component
{
    private static readonly Vector3 _portraitPlace = new(-117.5f, 0, 0);

    [Layout] public SceneObject m_kHasObj;
    [Layout] public SceneObject m_kNotObj;
    [Layout] public UILabel m_lblWarriorName;

    private UIPortraitByGuid? m_kPortrait;
    private int m_nTroopIndex;

    public void SetTroopIndex(int nTroopIndex) => m_nTroopIndex = nTroopIndex;

    protected override void OnFirstFrame() =>
        this.Watch(() => (m_nTroopIndex, SYSCardSystem.Instance().GetDirtyFlag(), SYSBuduiSystem.Instance().GetDirty()),
            refreshUI);

    private void refreshUI()
    {
        var guid = SYSBuduiSystem.Instance().GetTroopGuid(m_nTroopIndex);
        var card = SYSCardSystem.Instance().FindOneCard(guid);
        m_kHasObj.SetActive(card is not null);
        m_kNotObj.SetActive(card is null);
        if (card is not null)
        {
            m_lblWarriorName.text = $"{card.Name()}\n{StringHelper.Level(card.GetLevel())}";
            // Keeps the portrait from an earlier refresh and asks the factory only when OrNull
            // yields nothing; otherwise each refresh would add another under m_kHasObj.
            m_kPortrait = m_kPortrait.OrNull() ?? UICardFactory.GetUIPortraitByGuid().PlaceUnder(m_kHasObj, _portraitPlace);
            m_kPortrait.OrNull()?.SetGuid(guid);
        }
    }
}
