using Client.Shown;

namespace Client;

/// <summary>The warriors of one side, before they are built.</summary>
public class MilitaryDesc
{
    /// <summary>An empty place keeps the global ids of those behind it right.</summary>
    public List<WarriorDesc?> m_lsGroupDefs = [];

    /// <summary>Whether the warrior in the same place has a unit skill.</summary>
    public List<bool> m_SkillData = [];

    public void AddGroupDef(WarriorDesc? kDef) => m_lsGroupDefs.Add(kDef);

    public int GetGroupDefCount() => m_lsGroupDefs.Count;

    public WarriorDesc? GetGroupDefAt(int nIndex) => m_lsGroupDefs[nIndex];

    public bool GetUnitSkillBoolAt(int nIndex) => m_SkillData.ElementAtOrDefault(nIndex);
}
