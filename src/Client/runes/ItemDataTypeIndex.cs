namespace Client;

/// <summary>The kinds of change of the runes.</summary>
public enum ItemDataTypeIndex
{
    IDTI_RuneAsset = 0,
    IDTI_RuneUpgrade = 1,
    IDTI_RuneRefine = 2,
    IDTI_RuneEnchant = 3,
    IDTI_RuneSmritiSuccess = 4,
    IDTI_RuneSmritiFail = 5,
    IDTI_MAX = 6,
}
