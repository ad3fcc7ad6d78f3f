namespace Shared;

/// <summary>The bags of items.</summary>
public enum BAG_TYPE
{
    EBAG_RUNE = 1,
    EBAG_SMRITI = 2,
    EBAG_Count = 3,
}
