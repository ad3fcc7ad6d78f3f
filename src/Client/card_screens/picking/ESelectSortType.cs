namespace Client;

/// <summary>What a picker calls the order of its rows.</summary>
public enum ESelectSortType
{
    SST_Quality = 0,
    SST_Country = 1,
    SST_Militype = 2,
    SST_None = 3,
}
