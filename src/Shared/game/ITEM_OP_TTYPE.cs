/*
 * Tells item messages apart by operation, with the numbers running from 0 to 11 and the last three
 * concerning suits.
 */
namespace Shared;

/// <summary>What an item message announces.</summary>
public enum ITEM_OP_TTYPE
{
    EITEM_SYNC = 0,
    EITEM_UPGRADE = 1,
    EITEM_DELETE = 2,
    EITEM_REFINE = 3,
    EITEM_ENCHANT = 4,
    EITEM_ADD = 5,
    EITEM_LOCK = 6,
    EITEM_PERFECT = 7,
    EITEM_SMRITI = 8,
    EITEM_SUIT_SAVE = 9,
    EITEM_SUIT_APPLY = 10,
    EITEM_SUIT_DELETE = 11,
}
