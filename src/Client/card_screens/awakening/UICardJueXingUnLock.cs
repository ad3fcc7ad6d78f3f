/*
 * Lists what an awakening costs and sends the request for it. Show stores the guid and the
 * material, which Prices joins with the common price for both the list and the payment check.
 */
using Engine;
using Shared;

namespace Client;

/// <summary>What a general's awakening takes, and the first thing that it gives.</summary>
public class UICardJueXingUnLock : Component
{
    [Layout] public UICardEntry m_kFirstSkill;
    [Layout] public UICondition[] m_kNeeds;
    [Layout] public UIAdvStarNotice m_kNotice;

    private int _guid;
    private Reward? _material;

    /// <summary>
    /// A card without a material leaves a null, which OfType drops, so only the common price
    /// remains.
    /// </summary>
    private Reward[] Prices => [.. new[] { _material, Awakening.Price }.OfType<Reward>()];

    public void Show(int guid, Card card)
    {
        (_guid, _material) = (guid, Awakening.Material(card.CsvCard!));
        UICardJueXingUpgrade.ShowSkill(m_kFirstSkill, card);
        UICondition.Fill(m_kNeeds, [.. Prices.Select(UICondition.Need.Of)]);
    }

    public void OnAwaken()
    {
        // A shortage of the material is looked at first and opens its notice; otherwise CanPay
        // decides over all prices, and nothing is sent if it says no.
        if (_material is { } material && UICost.Held(material) < material.Count)
        {
            m_kNotice.SetNotic(material);
        }
        else if (UICost.CanPay(Prices))
        {
            SYSJueXing.Instance().OnReqJueXingActive(_guid);
        }
    }
}
