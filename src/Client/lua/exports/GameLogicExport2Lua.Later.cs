namespace Script;

public static partial class GameLogicExport2Lua
{
    /// <summary>Functions that scripts may name but that can't do anything yet.</summary>
    internal static readonly string[] Later =
    [
        "GetRankIDByActivity", "GetDistanceFormCityPlayer", "PubCalcKojiRotateAngle", "NavToNPC", "GetPlayerID", "GetPlayerName",
        "GetBattleDataList", "GetCurrentBattleData", "WatchRecord", "ConvertRecord2String", "ConvertString2Record", "GetFirstCardCSV",
        "SendBattleRecord", "BattleDataListRemoveItem", "CreateCard", "CreateMagicWeapon", "DisplayKungfuBattle", "ShowKungfuBudui",
        "SetTopTeamChampionData", "GetActivityByShowType", "ShowRuneLevel", "ShowCupTeam", "GetSysResProduceHasNotice",
        "GetSysDispatchHasAskOrNotice", "GetSysRuneLevelHasNotice", "GetDefultAvatar", "GetSelfAvatarData", "FillSelfAvatar", "FillSelfAvatarForPhp",
        "ParseSelfAvatarForPhp", "ValidSelfAvatar", "ReqFriendInfo", "SetGeneralTeamInfo", "SetGeneralTeamMyPos", "DisplayBattle", "GetMyFriendList",
        "GetGlobalBossAwardList", "GetGlobalBossCurCityNum", "GetGlobalBossConigAndCurAttackNum", "GetGlobalBossRankList",
        "GetGlobalBossAwardRankList", "GetGlobalBossMyRank", "GetGlobalBossInfoList", "GetBattlefieldWarriors", "GetMaxOpenedIndex", "GetLevelStar",
        "GetZhanliTitle", "GetZhanliLevelTitle", "GetMyZhanliLevel", "GetMyMaxZhanli", "ShowAutoFightResultUI", "GetPlayerRepeatBattleCount",
        "CityAltarIsAttack", "GetCardWeightByNguid", "GetTrainingBookCount", "GetNeedBookItem", "GetFNV1a32", "SetBattleFormationData",
        "GetOrSetGuildeFinish", "RequireAccumulationReward", "GetAccumulationRewardTime", "GetAnniverBanditNormalReward", "GetPlayerReturnInfo",
        "GetActivityIsOpen", "GetActivityLastTime", "IsGuildPresident", "GetPlayerServerID", "GetFriendLineInfoStr", "GetRankListByTypeTable",
        "CalcMD5", "IsActRewardHasRewardToGet", "IsActRewardHasFinish", "CanShare", "GetReservedInt32ValueLua", "CheckCanTransServerInAct",
        "GetPlayerLoginDays", "NumToTable", "Get_Magic_Bag_Reward_Data", "Get_Magic_Bag_Reward_Data_Item", "ShowItemTipLua", "SetWeaponAwakeState",
        "SetWeaponResonate", "SetWeaponStrengthenLevel", "GetDateTimeAtServerTimeZone", "GetCashGiftExpireTime", "GetCurActiveTask",
        "GetActivityTaskReward", "IsAccumulationActivityTaskHasRewward", "QuitGame", "QuitGameNew", "WeaponResonateLevel", "UpDataWeaponSpiritAttr",
        "DeserilizeByteToGameEvent", "DeserilizeByteToMailGoods", "DeserilizeByteToGameEvents", "WriteAcitivityGameEventStringDataToLocal",
        "ReadAcitivityGameEventStringDataToLocal", "GetNumByteValueByIndex", "ShowRewardBox", "SetCanShowRewardNotice", "FillMailAttachment",
        "SetMultiRewardPanelData", "GetConfigBool", "SetConfigBool", "GetSystemDirty", "ZhanyiCanTrainState", "ZhanyiCanLevelUpState",
        "EquipedRuneCanUpgrade", "EquipedRuneCanFixed", "EquipedRuneCanRefine", "EquipmentLevelCanUp", "CardStoneCanLevelUp",
        "TechMilliteryCanLevelUp", "BattleArrayCanUp", "CardTraningBookCanEquip", "GetCurTroopWeaponByType", "CardCanLevelUp", "CardCanAdv",
        "CardCanJueXing", "RebelfateCanLevelUp", "SystemLimitCanReward", "UpdateCardTianMing", "GetPassiveSkillDesc", "GetServerOpenDayByID",
        "CreatFriendTalk", "GetActivityOpenIDByType", "GetSubtracDay", "DeserilizeByteToPlayerList", "IsFriend", "AddFriend", "GetRealMoneyTex",
        "ShowGuildUI",
    ];
}
