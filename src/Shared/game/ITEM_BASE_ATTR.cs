namespace Shared;

/// <summary>The keys in an item's group of base parameters.</summary>
public enum ITEM_BASE_ATTR
{
    EITEM_ATTR_LEVEL = 1,
    EITEM_ATTR_COUNT = 2,
    EITEM_ATTR_LOCKED = 3,
}
