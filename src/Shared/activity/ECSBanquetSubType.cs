namespace Shared;

/// <summary>What a player asks of a banquet, and what the answer is about.</summary>
public enum ECSBanquetSubType
{
    ECSBT_OPEN_PANEL = 0,
    ECSBT_BANQUET = 1,

    /// <summary>A red packet.</summary>
    ECSBT_RED = 2,
}
