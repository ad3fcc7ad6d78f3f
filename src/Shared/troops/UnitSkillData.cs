namespace Shared;

/// <summary>A commander's unit skill and how far its conditions are met.</summary>
public class UnitSkillData
{
    public int cardGuid;
    public CSVMagicWeaponSpirit.Item? unitSpirit;
    public bool enableSpirit;
    public CSVUnitSkill.Item? unitSkill;
    public bool enableSkill;
    public Dictionary<int, ConditionItem> skillConditions = [];
    public int advanceIndex;

    public CSVPassiveSkill.Item? passSkill => unitSpirit is null ? null
        : CSVPassiveSkill.Instance().GetItem(enableSkill ? unitSpirit.arrSkillAdvance[advanceIndex] : unitSpirit.nSkillBase);
}
