namespace Client;

/// <summary>A row of the small card picker.</summary>
public class SimpleCardSelectItemInfo(int guid, ESimpleCardSelectTargetType selectType)
{
    public int GUID { get; set; } = guid;
    public ESimpleCardSelectTargetType SelectType { get; set; } = selectType;
}
