namespace Client;

/// <summary>How a reward is taken.</summary>
public enum EGetRewardType
{
    ERT_Single = 1,
    ERT_Circulation = 2,
    ERT_Choose = 3,
}
