/*
 * Numbers the kinds of reward box explicitly, because the sequence has a gap.
 */
namespace Shared;

/// <summary>The reward boxes of reached phases.</summary>
public enum ERewardBoxType
{
    ESRT_None = 0,
    ERB_TUITU = 1,
    ERB_HOLIDAY_GUILD = 2,
    ERB_HOLIDAY_SERVER = 3,
    ERB_GROUPBUY_BOX = 4,
    ERB_ARENA = 5,
    ERB_DISPATCH = 6,
    ERB_MERCENARY = 7,
    /// <summary>
    /// 8 is skipped, so a loop over the range must not expect a name for each number.
    /// </summary>
    ERB_MASTERTUITU = 9,
    ERB_SPEEDTUITU = 10,
}
