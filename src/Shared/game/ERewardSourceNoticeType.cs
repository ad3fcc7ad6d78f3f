namespace Shared;

/// <summary>How a reward is announced.</summary>
public enum ERewardSourceNoticeType
{
    ERSNT_Default = 0,
    ERSNT_Delay = 1,
    ERSNT_Silent = 2,
    ERSNT_Special = 3,
}
