namespace Shared;

/// <summary>Whether a reward can be taken.</summary>
public enum EActivityrRewardState
{
    EABT_NONE = 0,
    EABT_Finish = 1,
    EABT_Disable = 2,
    EABT_Enable = 3,
}
