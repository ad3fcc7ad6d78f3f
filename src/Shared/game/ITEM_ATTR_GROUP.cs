namespace Shared;

/// <summary>The value groups of an item.</summary>
public enum ITEM_ATTR_GROUP
{
    EITEM_BASE_ATTR = 1,
    EITEM_MAIN_ATTR = 2,
    EITEM_SECOND_ATTR = 3,
    EITEM_GROUP_COUNT = 4,
}
