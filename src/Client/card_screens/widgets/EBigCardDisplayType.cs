namespace Client;

/// <summary>How much a big card shows.</summary>
public enum EBigCardDisplayType
{
    DT_Small = 0,
    DT_Big = 1,
    DT_Simple = 2,
}
