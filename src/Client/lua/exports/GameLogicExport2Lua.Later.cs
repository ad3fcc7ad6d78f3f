namespace Script;

public static partial class GameLogicExport2Lua
{
    /// <summary>Functions that scripts may name but that can't do anything yet.</summary>
    internal static readonly string[] Later =
    [
        "GetRankIDByActivity", "GetDistanceFormCityPlayer", "PubCalcKojiRotateAngle", "GetBattleDataList", "BattleDataListRemoveItem",
        "GetGlobalBossAwardList", "GetGlobalBossCurCityNum", "GetGlobalBossConigAndCurAttackNum", "GetGlobalBossRankList",
        "GetGlobalBossAwardRankList", "GetGlobalBossMyRank", "GetGlobalBossInfoList", "GetBattlefieldWarriors", "CityAltarIsAttack",
        "GetFNV1a32", "RequireAccumulationReward",
        "GetAccumulationRewardTime", "GetActivityIsOpen", "GetActivityLastTime",
        "IsGuildPresident", "GetFriendLineInfoStr", "GetRankListByTypeTable", "CalcMD5", "IsActRewardHasRewardToGet", "IsActRewardHasFinish",
        "GetReservedInt32ValueLua", "CheckCanTransServerInAct", "NumToTable", "Get_Magic_Bag_Reward_Data", "Get_Magic_Bag_Reward_Data_Item",
        "ShowItemTipLua", "GetDateTimeAtServerTimeZone",
        "GetCurActiveTask", "GetActivityTaskReward", "IsAccumulationActivityTaskHasRewward",
        "DeserilizeByteToGameEvent", "DeserilizeByteToMailGoods", "DeserilizeByteToGameEvents",
        "WriteAcitivityGameEventStringDataToLocal", "ReadAcitivityGameEventStringDataToLocal", "GetNumByteValueByIndex", "ShowRewardBox",
        "SetCanShowRewardNotice", "FillMailAttachment", "SetMultiRewardPanelData",
        "CreatFriendTalk",
        "GetActivityOpenIDByType", "DeserilizeByteToPlayerList",
    ];
}
