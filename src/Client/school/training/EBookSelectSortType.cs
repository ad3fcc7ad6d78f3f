namespace Client;

/// <summary>What the book picker lists: the held books of a shelf's colours, or none.</summary>
public enum EBookSelectSortType
{
    EBSS_Color = 0,
    SST_None = 1,
}
