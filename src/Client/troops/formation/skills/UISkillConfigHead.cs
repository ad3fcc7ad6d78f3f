using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One slot of the skill order.</summary>
public class UISkillConfigHead : Component
{
    public const int Empty = -1;

    [Layout] public UILabel m_kLabel;

    /// <summary>Shown while the slot is empty.</summary>
    [Layout] public UISprite m_kSprite;
    [Layout] public SceneObject m_kPortraitRoot;

    private UIPortraitByGuid? m_kPortraitGuid;
    private int m_Index = Empty;
    private float m_CostMorale;
    private EBattleType m_eBattleType;
    private int m_nPlanIndex;

    public void Init(EBattleType eBattleType, int nPlanIndex)
    {
        (m_eBattleType, m_nPlanIndex) = (eBattleType, nPlanIndex);
        m_kPortraitGuid = m_kPortraitGuid.OrNull() ?? UICardFactory.OwnPortraitIn(m_kPortraitRoot);
    }

    public int GetTroopIndex() => m_Index;

    public float GetMorale() => m_CostMorale;

    public void SetIndex(int nTroop)
    {
        var army = SYSBuduiSystem.Instance();
        (m_Index, m_CostMorale) = (nTroop, nTroop == Empty ? 0 : army.GetTroopWarriorMoral(nTroop, m_eBattleType, m_nPlanIndex));
        m_kLabel.text = ConstString.Pair("Morale", m_CostMorale);
        m_kSprite.Owner.SetActive(nTroop == Empty);
        m_kPortraitRoot.SetActive(nTroop != Empty);
        var chief = army.GetChiefGUID(nTroop, m_eBattleType, m_nPlanIndex);
        if (army.IsSpecialBattle(m_eBattleType))
        {
            m_kPortraitGuid.OrNull()?.SetCard(chief, army.GetChiefFateSkillId(nTroop, m_eBattleType, m_nPlanIndex),
                army.GetChiefSkinID(nTroop, m_eBattleType, m_nPlanIndex));
        }
        else
        {
            m_kPortraitGuid.OrNull()?.SetGuid(chief);
        }
    }
}
