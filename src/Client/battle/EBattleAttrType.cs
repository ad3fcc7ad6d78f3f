namespace Client;

/// <summary>The value that the bars over the warriors show: force or intelligence.</summary>
public enum EBattleAttrType
{
    EBAT_Wu = 1,
    EBAT_Zhi = 2,
}
