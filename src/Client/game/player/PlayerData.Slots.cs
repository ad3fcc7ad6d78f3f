using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Which message fills which slot.</summary>
public partial class PlayerData
{
    /// <summary>
    /// Makes the slots. It comes before the client systems start, so that a slot is up to date before any of
    /// them hears of the same message.
    /// </summary>
    public void Init()
    {
        for (var i = 0; i < m_kDataInfo.Length; i++)
        {
            m_kDataInfo[i] = new DataInfo();
        }

        var dispatcher = MessageDispatcher.Instance();
        SetDataBaseInfo(DataTypeIndex.DTI_MainCityEvent, (int)ProtocolType.SC_CELEBRAT, typeof(GameEvents),
            OnMainCityEventDataUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_Jiuyan, (int)ProtocolType.SC_BANQUET, typeof(GameEvent), OnRedPocketDataUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_Answer, (int)ProtocolType.SC_ANSWER, typeof(GameEvent), OnAnswerDataUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_User, (int)ProtocolType.SC_USER, typeof(SCDataUser), OnUserDataUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_Task, (int)ProtocolType.SC_DATA_MYTASKS, typeof(SCDataMyTasks),
            SYSTaskSystem.Instance().OnTaskDataUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_Troops, (int)ProtocolType.SC_TROOPS, typeof(SCDataTroops),
            SYSBuduiSystem.Instance().OnCurTroopChange);
        SetDataBaseInfo(DataTypeIndex.DTI_Tech, (int)ProtocolType.SC_SOLDIRES, typeof(SCDataSoldiresTech), null);
        SetDataBaseInfo(DataTypeIndex.DTI_Base_Assets, (int)ProtocolType.SC_DATA_MYASSETS, typeof(SCDataMyAssets),
            SYSInfoSystem.Instance().OnMyAssetDataUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_Res, (int)ProtocolType.SC_RES_PRODUCE_SYNC_STAT, typeof(SCResourceProduceAsset),
            SysResProduce.Instance().OnRecTaskListUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_PVP, (int)ProtocolType.SC_PVP_INFO, typeof(SCPvPInfo),
            SysResProduce.Instance().OnRecFindTargetMsg);
        SetDataBaseInfo(DataTypeIndex.DTI_Limit, (int)ProtocolType.SC_LIMIT_ASSET, typeof(LimitAsset), null);
        SetDataBaseInfo(DataTypeIndex.DTI_Reserved, (int)ProtocolType.SC_RESERVED_ASSET, typeof(ReservedDataAsset), null);
        SetDataBaseInfo(DataTypeIndex.DTI_Challenge, (int)ProtocolType.SC_CHALLENGE_ASSET, typeof(ChallengeDataAsset), null);
        SetDataBaseInfo(DataTypeIndex.DTI_Guide, (int)ProtocolType.SC_DATA_GUIDE, typeof(SCDataGuide), null);
        SetDataBaseInfo(DataTypeIndex.DTI_Level, (int)ProtocolType.SC_DATALEVELS, typeof(SCDataLevels), null);
        SetDataBaseInfo(DataTypeIndex.DIT_MasterLevel, (int)ProtocolType.SC_MASTER_LEVEL_INFO, typeof(MasterLevelInfo), null);
        SetDataBaseInfo(DataTypeIndex.DTI_Adventure, (int)ProtocolType.SC_ADVENTURE_ARCHIVE, typeof(SCAdventureArchive), null);
        SetDataBaseInfo(DataTypeIndex.DIT_BatFormationUp, (int)ProtocolType.SC_BATTLE_FORMATION_DATA, typeof(GameEvent),
            SYSBuduiSystem.Instance().OnRecBFData);
        SetDataBaseInfo(DataTypeIndex.DTI_Enemy, (int)ProtocolType.SC_ENEMY_ASSET, typeof(EnemyAsset),
            SysResProduce.Instance().OnRecEnemyAssetUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_Shop, (int)ProtocolType.SC_RECHARGE_REWARD, typeof(SCRechargeReward), OnShopDataUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_ChatMsg, (int)ProtocolType.CHAT_MSG, typeof(ChatMsg),
            SYSChat.Instance().OnChatMsgUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_ShopGameGoods, (int)ProtocolType.SC_RSP_SHOP_BUY, typeof(GameEvent),
            SYSShopSystem.Instance().OnBuyGameGoodsUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_TuituReward, (int)ProtocolType.SC_TUITU_REWARD_ASSET, typeof(SCTuituRewardAsset), null);
        SetDataBaseInfo(DataTypeIndex.DTI_ActivityAsset, (int)ProtocolType.SC_PLAYER_ACTIVITY_ASSET, typeof(ActivityAsset),
            SYSActivitySystem.Instance().OnActivityAessetUpdate);
        SetDataBaseInfo(
            DataTypeIndex.DTI_AccumulationActivityAsset, (int)ProtocolType.SC_PLAYER_ACCUMULATION_ACTIVITY_ASSET,
            typeof(AccumulationActivityAsset), SYSNewPlayer.Instance().OnNewServerActivityUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_ActivityInfoData, (int)ProtocolType.SC_ACTIVITY_INFO, typeof(ActivityInfo),
            SYSActivitySystem.Instance().OnActivityInfoUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_FriendAsset, (int)ProtocolType.SC_FRIEND_ASSET, typeof(FriendAesst),
            SYSFriendSystem.Instance().OnFriendAessetUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_FriendReqList, (int)ProtocolType.SC_FRIEND_REQ_LIST, typeof(FriendReqList),
            SYSFriendSystem.Instance().OnFriendRecListUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_StrangerSkill, (int)ProtocolType.SC_STRANGER_SKILL, typeof(FriendReqList),
            SYSFriendSystem.Instance().OnStrangerSkillListUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_ArenaAesst, (int)ProtocolType.SC_ARENA_ASSET, typeof(ArenaAsset),
            SYSArenaSystem.Instance().OnArenaAesstUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_ArenaBattleInfo, (int)ProtocolType.SC_ARENA_BATTLE_INFO, typeof(ArenaBattleInfo),
            SYSArenaSystem.Instance().OnArenaBattleInfoUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_ArenaTotalRank, (int)ProtocolType.SC_ARENA_TOTAL_RANK, typeof(ArenaTotalRank),
            SYSArenaSystem.Instance().OnArenaTotalRankUpdate);
        SetDataBaseInfo(DataTypeIndex.DTI_ArenaLastTotalRank, (int)ProtocolType.SC_ARENA_LAST_TOTAL_RANK,
            typeof(ArenaTotalRank), null);
        SetDataBaseInfo(DataTypeIndex.DTI_InviteInfo, (int)ProtocolType.SC_INVITE_ASSET_INFO, typeof(InviteAesst), null);
        dispatcher.RegeditMsgFunc((int)ProtocolType.N_LC_RTL_LOGIN, OnRecieve_NEW_SCLogin);
        SetDataBaseInfo(DataTypeIndex.DTI_PositionAsset, (int)ProtocolType.SC_POSITION_ASSET_INFO, typeof(SCPositionAsset), null);
        SetDataBaseInfo(DataTypeIndex.DTI_RechargeBackAsset, (int)ProtocolType.SC_RECHARGE_BACK_ASSET,
            typeof(SCRechargeBackAsset), null);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_GAME_EVENT, OnRecieve_GameEvent);
        SetDataBaseInfo(
            DataTypeIndex.DTI_RemotePlayerDetailedInfo, (int)ProtocolType.SC_REMOTEPLAYER_DETAILEDINFO,
            typeof(SCRemotePlayerDetailedInfo), SYSRemotePlayerSystem.Instance().OnReceiveRemotePlayerDetailedInfo);
        SetDataBaseInfo(DataTypeIndex.DTI_LunaCardAsset, (int)ProtocolType.SC_LUNACARD_ASSET, typeof(SCLunaCardAsset), null);
        SetDataBaseInfo(DataTypeIndex.DTI_BattleResultAsset, (int)ProtocolType.SC_RLT_REPEAT_BATTLE,
            typeof(RepeatBattleResultList), SYSRepeat.Instance().OnRecRepeatResult);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_RepeatBattle, OnRepeatBattleCount);
        SetDataBaseInfo(DataTypeIndex.DTI_CompetitorRankInfo, (int)ProtocolType.SC_COMPETITOR_TOTAL_RANK, typeof(ArenaTotalRank),
            SYSCompetitor.Instance().OnRankInfo);
        SetDataBaseInfo(DataTypeIndex.DTI_CompetitorBattleInfo, (int)ProtocolType.SC_COMPETITOR_TOTAL_INFO,
            typeof(CompetitorInfo), SYSCompetitor.Instance().OnBattleInfo);
        SetDataBaseInfo(DataTypeIndex.DTI_CompetitorTarget, (int)ProtocolType.SC_COMPETITOR_BATTLE_INFO,
            typeof(ArenaBattleInfo), null);
        SetDataBaseInfo(DataTypeIndex.DTI_PlanBudui, (int)ProtocolType.SC_PLAN_TROOPS, typeof(SCDataTroops),
            SYSBuduiSystem.Instance().OnSCPlanTroop);
        SetDataBaseInfo(DataTypeIndex.DTI_GuildWarInfo, (int)ProtocolType.SC_GUILD_WAR_INFO, typeof(SCGuildWarInfo),
            SYSGuildBattleSystem.Instance().OnGuildWarInfo);
        SetDataBaseInfo(DataTypeIndex.DTI_GuildWarBuildingView, (int)ProtocolType.SC_VIEW_BUILDING, typeof(SCViewBuilding),
            SYSGuildBattleSystem.Instance().OnViewBuildingInfo);
        SetDataBaseInfo(DataTypeIndex.DTI_GuildWarBuildingState, (int)ProtocolType.SC_NOTIFY_BUILDING_STATE,
            typeof(SCNotifyBuildingState), SYSGuildBattleSystem.Instance().OnNotifyBuildingState);
        SetDataBaseInfo(
            DataTypeIndex.DTI_GuildWarPlayerState, (int)ProtocolType.SC_NOTIFY_GUILD_WAR_PLAYER_STATE,
            typeof(SCNotifyGuildWarPlayerState), SYSGuildBattleSystem.Instance().OnNotifyPlayerState);
        SetDataBaseInfo(DataTypeIndex.DTI_GuildWarStage, (int)ProtocolType.SC_NOTIFY_GUILD_WAR_STAGE,
            typeof(SCNotifyGuildWarStage), SYSGuildBattleSystem.Instance().OnNotifyWarStage);
        SetDataBaseInfo(DataTypeIndex.DTI_GuildWarCmd, (int)ProtocolType.SC_GUILD_WAR_MASTER_CMD, typeof(SCGuildWarMasterCmd),
            SYSGuildBattleSystem.Instance().OnNotifyCmd);
        SetDataBaseInfo(DataTypeIndex.DTI_EquipmentActivity, (int)ProtocolType.SC_Equipment_Activity_Asset,
            typeof(EquipmentActivityAsset), null);
        SetDataBaseInfo(DataTypeIndex.DTI_GlobalWarInfo, (int)ProtocolType.SC_GLOBAL_WAR_INFO, typeof(SCGlobalWarInfo),
            SYSGlobalBattleSystem.Instance().OnGlobalWarInfo);
        SetDataBaseInfo(DataTypeIndex.DTI_GlobalWarBuildingView, (int)ProtocolType.SC_GLOBAL_WAR_VIEW_BUILDING,
            typeof(SCGlobalWarViewBuilding), SYSGlobalBattleSystem.Instance().OnViewBuildingInfo);
        SetDataBaseInfo(
            DataTypeIndex.DTI_GlobalWarBuildingState, (int)ProtocolType.SC_NOTIFY_GLOBAL_WAR_BUILDING_STATE,
            typeof(SCGlobalWarNotifyBuildingState), SYSGlobalBattleSystem.Instance().OnNotifyBuildingState);
        SetDataBaseInfo(
            DataTypeIndex.DTI_GlobalWarPlayerState, (int)ProtocolType.SC_NOTIFY_GLOBAL_WAR_PLAYER_STATE,
            typeof(SCGlobalWarNotifyPlayerState), SYSGlobalBattleSystem.Instance().OnNotifyPlayerState);
        SetDataBaseInfo(DataTypeIndex.DTI_GlobalWarStage, (int)ProtocolType.SC_NOTIFY_GLOBAL_WAR_STAGE,
            typeof(SCGlobalWarNotifyStage), SYSGlobalBattleSystem.Instance().OnNotifyWarStage);
        SetDataBaseInfo(DataTypeIndex.DTI_GlobalWarCmd, (int)ProtocolType.SC_GLOBAL_WAR_MASTER_CMD, typeof(SCGlobalWarMasterCmd),
            SYSGlobalBattleSystem.Instance().OnNotifyCmd);
    }
}
