namespace Client;

/// <summary>The reward boxes of reached phases.</summary>
public enum ERewardBoxType
{
    ERB_TUITU = 1,
    ERB_GROUPBUY_BOX = 4,
    ERB_DISPATCH = 6,
    ERB_MASTERTUITU = 9,
    ERB_SPEEDTUITU = 10,
}
