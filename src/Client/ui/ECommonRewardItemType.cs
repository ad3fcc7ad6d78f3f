namespace Client;

/// <summary>How a row of the common reward panel looks.</summary>
public enum ECommonRewardItemType
{
    ECRIT_Normal = 0,
}
