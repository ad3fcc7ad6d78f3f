namespace Client;

/// <summary>Which cards a list is made of.</summary>
public enum EFilterType
{
    CFT_Normal = 1,
    CFT_Res = 2,
    CFT_All = 3,
}
