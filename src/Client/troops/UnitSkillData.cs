namespace Client;

/// <summary>A unit skill with the conditions that its troop meets.</summary>
public class UnitSkillData
{
    public class ConditionItem { public Shared.CSVUnitSkillCondition.Item? conditionItem; public List<int> cardGuids = []; public int allCount; }

    public List<ConditionItem> skillConditions = [];
    public bool passSkill;
}
