namespace Script;

public static partial class GameLogicExport2Lua
{
    /// <summary>Functions that scripts may name but that can't do anything yet.</summary>
    internal static readonly string[] Later =
    [
        "GetRankIDByActivity", "GetDistanceFormCityPlayer", "PubCalcKojiRotateAngle",
        "GetBattlefieldWarriors",
        "GetFNV1a32",
        "CalcMD5",
        "GetReservedInt32ValueLua", "NumToTable", "Get_Magic_Bag_Reward_Data", "Get_Magic_Bag_Reward_Data_Item",
        "ShowItemTipLua", "GetDateTimeAtServerTimeZone",
        "DeserilizeByteToGameEvent", "DeserilizeByteToMailGoods", "DeserilizeByteToGameEvents",
        "GetNumByteValueByIndex", "ShowRewardBox",
        "SetCanShowRewardNotice", "FillMailAttachment", "SetMultiRewardPanelData",
        "DeserilizeByteToPlayerList",
    ];
}
