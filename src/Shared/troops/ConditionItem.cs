namespace Shared;

/// <summary>A condition of a unit skill with the commanders that count toward it.</summary>
public class ConditionItem
{
    public CSVUnitSkillCondition.Item? conditionItem;
    public int allCount;
    public List<int> cardGuids = [];
    public bool isFinal;

    public bool IsEnabelCondition => conditionItem is null || allCount >= conditionItem.nCount;
}
