using Shared;

namespace Client;

/// <summary>What one side brings to the formation field.</summary>
public class BuzhenData
{
    public List<velmorprotocol.WarriorDesc> m_kListWarriors = [];
    public List<UnitSkillData?> m_kListUnitSkills = [];
    public List<EquipmentManager.Equip> m_kListEquips = [];
    public int m_nTotleZhanli;
    public string m_strName = "";
    public List<int> m_kListHeadCardId = [];
    public List<int> m_kSkinList = [];
    public List<int>? m_kSkillList;

    /// <summary>The lists are replaced, not emptied: they may be a battle troop's or a caller's.</summary>
    public void Clear() => (m_kListWarriors, m_kListEquips, m_kListHeadCardId, m_nTotleZhanli, m_strName) = ([], [], [], 0, "");
}
