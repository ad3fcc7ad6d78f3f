using static Client.FULLSCREENUI;

namespace Client;

/// <summary>The layout of every window, and what sets some windows apart.</summary>
public static class WindowTable
{
    /// <summary>Windows that are opened by popups of their own, not by the manager.</summary>
    private static readonly FULLSCREENUI[] _withoutLayout =
        [UI_ACTIVITY_PROMPT, UI_LOTTERY_STONE, UI_Card_JueXing, UI_Count, UI_NONE];

    /// <summary>
    /// Opened from the main screen: the city behind isn't drawn, and what they loaded is freed when they close.
    /// </summary>
    internal static readonly FULLSCREENUI[] FromMain =
    [
        UI_TUITU, UI_BUDUI, UI_TECH, UI_LOTTERY_CARD, UI_CARD_BROWSE, UI_PICK_FIRST_CARD, UI_RES_PRODUCE, UI_BOSS_CHALLENGE,
        UI_SHOP, UI_CARD_SHOP, UI_ACTIVITY_GOLD_CARD, UI_FRIEND, UI_CARD_SMRITI, UI_Activity_YellowBattle, UI_AdvStar,
        UI_FiveStarView, UI_Weapon, UI_Competitor, UI_CupTeam, UI_WarSituation, UI_Dispatch, UI_FiveCards, UI_Card_Operation,
        UI_Robot, UI_Guild_War, UI_Guild_War_Join, UI_Guild_War_Compition, UI_EquipmentUpgrade, UI_Activity_Equipment,
        UI_Activity_Equipment_Finish, UI_CardPhoto, UI_Activity_RichCardInfo, UI_Troop, UI_WorldCup_Team, UI_PLAYER_RESOURCE,
        UI_TopCompetitor, UI_TopCompetitorRoom, UI_TopCompetitorTeamView, UI_BookSelect, UI_BattleRecord_Center,
        UI_TopTeam_TeamInfo, UI_ChangeTroop, UI_Kungfu_Lobby, UI_Kungfu_Fight, UI_Kungfu_Budui, UI_RuneLevel, UI_Rune_System,
        UI_Arena_Info, UI_Play_Daily, UI_Play_Competitive, UI_Date, UI_TopArena_Info, UI_School, UI_Keyword,
        UI_Bandit, UI_LotteryBorder, UI_UseGoodsPanel, UI_Auto_Fight_Result, UI_SingleArena_Panel, UI_SingleArenaPrepare_Panel,
        UI_SingleArenaTroop_Panel, UI_GlobalBoss_Panel, UI_Card_Skin_Detail_Panel, UI_ActiveTask_Panel, UI_Battle_Formation,
        UI_AnniverBandit, UI_Promotion_Panel, UI_Res_Expired_Panel, UI_Monopoly_Panel,
    ];

    /// <summary>Not opened again after a battle.</summary>
    internal static readonly FULLSCREENUI[] NotReopened =
        [UI_ACTIVITY_GOLD_CARD, UI_WarSituation, UI_Auto_Fight_Result, UI_SingleArenaTroop_Panel];

    /// <summary>Show the 3D scene behind them.</summary>
    internal static readonly FULLSCREENUI[] NeedMainCamera =
    [
        UI_MAIN, UI_ACTIVITY_BASE, UI_DEFEAT_GUIDE, UI_SMarket, UI_Guild_Activity, UI_Guild_Scene, UI_TopCompetitorChampion,
        UI_DailySign, UI_Buzhen_New, UI_Player_Return_Panel, UI_HOT_Reminder, UI_Login_Feedback, UI_Custom_Activity_Panel,
    ];

    /// <summary>Without the black frame around them.</summary>
    internal static readonly FULLSCREENUI[] WithoutBlackFrame = [UI_Dialog, UI_Date, UI_Battle_Formation];

    /// <summary>Layouts whose name differs from their window's.</summary>
    private static readonly Dictionary<FULLSCREENUI, string> _layouts = new()
    {
        [UI_BUDUI] = "Prefab/UI_Budui_Prefab",
        [UI_LOTTERY_CARD] = "Prefab/UI_CARD_LOTTERY_Prefab",
        [UI_RES_PRODUCE] = "Prefab/UI_RES_PRODUCE_SYS_NEW_Prefab",
        [UI_BOSS_CHALLENGE] = "Prefab/UI_Challenge_Prefab",
        [UI_SHOP] = "Prefab/UI_store_Prefab",
        [UI_Dialog] = "Prefab/UI_DIALOG_Prefab",
        [UI_CHAR_INFO] = "Prefab/UI_Char_Info_Prefab",
        [UI_ACTIVITY_BASE] = "Prefab/UI_HuoDong_Prefab",
        [UI_ACTIVITY_GOLD_CARD] = "Prefab/UI_ACTIVITY_SJK_Prefab",
        [UI_FRIEND] = "Prefab/UI_Friend_Prefab",
        [UI_MAIL] = "Prefab/UI_Mail_Prefab",
        [UI_CHAT] = "Prefab/UI_Chat_Prefab",
        [UI_REMOTE_PLAYER] = "Prefab/UI_REMOTEPLAYERINFO_Prefab",
        [UI_CARD_SMRITI] = "Prefab/UI_SMRITI_Prefab",
        [UI_Activity_YellowBattle] = "Prefab/UI_YellowBattle_Prefab",
        [UI_AdvStar] = "Prefab/UI_AdvanceStar_Prefab",
        [UI_FiveStarView] = "Prefab/UI_FiveStar_Prefab",
        [UI_RichCard] = "Prefab/UI_Activity_RichCard_Prefab",
        [UI_SMarket] = "Prefab/UI_SMarket_New_Prefab",
        [UI_Guild_List] = "Prefab/UI_Guild_List",
        [UI_Guild_Info] = "Prefab/UI_Guild_Info",
        [UI_Guild_Tech] = "Prefab/UI_Guild_Tech",
        [UI_Guild_Activity] = "Prefab/UI_Guild_Activity",
        [UI_Guild_Member] = "Prefab/UI_Guild_Member",
        [UI_CupTeam] = "Prefab/UI_TeamView_Prefab",
        [UI_KakaoFriend] = "Prefab/UI_KakaoInvite_Prefab",
        [UI_KakaoRank] = "Prefab/UI_KaKaoRanking_Prefab",
        [UI_KakaoFlaunt] = "Prefab/UI_KAKAOFlaunt_Prefab",
        [UI_Guild_Scene] = "Prefab/UI_Guild_Scene",
        [UI_Guild_War] = "Prefab/UI_GuildWar_Info_Prefab",
        [UI_Guild_War_Join] = "Prefab/UI_Guild_WarJoin_Prefab",
        [UI_Guild_War_Compition] = "Prefab/UI_GuildWar_Competition_Prefab",
        [UI_Guild_War_Battle] = "Prefab/UI_Guild_War_Prefab",
        [UI_Line] = "Prefab/UI_LineFriend_Prefab",
        [UI_GuildNotice] = "Prefab/UI_Guild_Notice",
        [UI_CardPhoto] = "Prefab/UI_Card_PhotoAlbum_Prefab",
        [UI_SetGuildIcon] = "Prefab/UI_Guild_SetGuildIcon_Prefab",
        [UI_NormalGiftPackage] = "Prefab/UI_GiftPackage_Prefab",
        [UI_Activity_RichCardInfo] = "Prefab/UI_Activity_LevelInfo_Prefab",
        [UI_RewardTex] = "Prefab/UI_Reward_Tex_Prefab",
        [UI_WorldCup_Team] = "Prefab/UI_WorldCup_CreateTeam_Prefab",
        [UI_PLAYER_RETURN] = "Prefab/UI_OldPlayer_Prefab",
        [UI_RES_PRODUCE_TASK] = "Prefab/UI_RES_PRODUCE_TASK",
        [UI_TopCompetitorRoom] = "Prefab/UI_TopCompetitor_Room_Prefab",
        [UI_TopCompetitorChampion] = "Prefab/UI_TopCompetitor_Champion_Prefab",
        [UI_BookSelect] = "Prefab/UI_Book_Select_List_Prefab",
        [UI_BattleRecord_Player] = "Prefab/UI_BattleRecord_MyReplay_Prefab",
        [UI_ChangeTroop] = "Prefab/UI_BUDUI_SELECT_Prefab",
        [UI_Kungfu_Lobby] = "Prefab/UI_Kungfu_Lobby",
        [UI_Kungfu_Budui] = "Prefab/UI_Yanwu_Budui_Prefab",
        [UI_Buzhen_New] = "Prefab/UI_BUZHEN_NEW_Prefab",
        [UI_Rune_System] = "Prefab/UI_Rune_Prefab",
        [UI_RuneOperation] = "Prefab/UI_Rune_Operation_Prefab",
        [UI_BattleRecordComment] = "Prefab/UI_BattleRecord_Comment_Prefab",
        [UI_LotteryBorder] = "Prefab/UI_Lottery_Border_Prefab",
        [UI_LotteryResOrWeapon] = "Prefab/UI_Lottery_Res_Or_Weapon_Prefab",
        [UI_SingleArena_Panel] = "Prefab/UI_SingleArena_Prefab",
        [UI_SingleArenaPrepare_Panel] = "Prefab/UI_SingleArenaPrepare_Prefab",
        [UI_SingleArenaTroop_Panel] = "Prefab/UI_SingleArenaTroop_Prefab",
        [UI_GlobalBoss_Panel] = "Prefab/UI_GlobalBoss_Prefab",
        [UI_Card_Skin_Detail_Panel] = "Prefab/UI_Card_Skin_Detail_Prefab",
        [UI_Common_Batch_Resources_Prefab] = "Prefab/UI_Common_Batch_Resources_Prefab",
        [UI_Movie_Panel] = "Prefab/UI_Movie_Prefab",
        [UI_ActiveTask_Panel] = "Prefab/UI_ActiveTask_Prefab",
        [UI_Battle_Formation_Counter] = "Prefab/UI_Counter_Detail_Prefab",
        [UI_Battle_Formation_Dec_Num] = "Prefab/UI_Battle_Formation_Decompose_Num_Prefab",
        [UI_Battle_Formation] = "Prefab/UI_Formation_Prefab",
        [UI_Battle_Formation_Fight] = "Battlefield/UI_BEGIN_FIGHT_Formation_Prefab",
        [UI_Card_Skin_Accumulation_Reward_Panel] = "Prefab/UI_Anniversary_Card_Skin_Prefab",
        [UI_Player_Return_Panel] = "Prefab/UI_Player_Return_Activity_Prefab",
        [UI_Transfer_Server_Panel] = "Prefab/UI_Transfer_Server_Prefab",
        [UI_Friend_Batch_Panel] = "Prefab/UI_Friend_Batch_Op_Prefab",
        [UI_Kungfu_Theme] = "Prefab/UI_Kungfu_PanelTheme",
        [UI_Resource_Select_Panel] = "Prefab/UI_Resource_Selected_Prefab",
        [UI_Resource_List_Show_Panel] = "Prefab/UI_Resource_Show_List_Prefab",
        [UI_Game_Permission_Desc_Panel] = "ForceBuildIn/UI_Game_Permission_Desc_Prefab",
        [UI_Custom_Activity_Panel] = "Prefab/UI_Custom_Activity_Prefab",
        [UI_WeaponSpirit_Panel] = "Prefab/UI_MagicWeaponSpirit_Prefab",
        [UI_WeaponSpirit_Tip] = "Prefab/UI_Spirit_Suit_Detail_Prefab",
        [UI_Agreement_Info_Panel] = "ForceBuildIn/UI_Agreement_Info_Panel",
        [UI_Promotion_Panel] = "Prefab/UI_Activity_Promotion_Prefab",
        [UI_Res_Expired_Panel] = "Prefab/UI_Res_Expired_Prefab",
        [UI_Active_Daily_Panel] = "Prefab/UI_Active_Daily_Prefab",
        [UI_Picture_Guide_Panel] = "Prefab/UI_Picture_Guide_Prefab",
        [UI_Vote_Card_Panel] = "Prefab/UI_Vote_Card_Prefab",
        [UI_Red_Packet_Rain_Panel] = "Prefab/UI_Red_Packet_Rain_Prefab",
        [UI_Red_Packet_Rain_Play_Panel] = "Prefab/UI_Red_Packet_Rain_Play_Prefab",
        [UI_Box_Lottery_Panel] = "Prefab/UI_Box_Lottery",
        [UI_Pool_Lottery_Panel] = "Prefab/UI_Pool_Lottery",
        [UI_WeaponSpirit_Tip2] = "Prefab/UI_Spirit_Suit_Detail2_Prefab",
        [UI_Slot_Machine_Panel] = "Prefab/UI_Slot_Machine_Prefab",
        [UI_Flip_Lottery_Panel] = "Prefab/UI_Flip_Lottery",
        [UI_Resource_Stage_List_Panel] = "Prefab/UI_Resource_Stage_List_Prefab",
        [UI_Activity_Main_Custom_Panel] = "Prefab/UI_Player_Activity_Main_Custom_Prefab",
        [UI_LotteryWeaponMulti] = "Prefab/UI_Lottery_Weapon_Multi_Prefab",
        [UI_Accumulate_SevenDay] = "Prefab/UI_Accumulate_SevenDay",
        [UI_Battle_Formation_Art_Panel] = "Prefab/UI_Battle_Formation_Art_Prefab",
        [UI_Multi_Award_Panel] = "Prefab/UI_Multi_Reward_Prefab",
        [UI_Strengthen_Point_Panel] = "Prefab/UI_Strengthen_Red_Point_Prefab",
        [UI_Self_Select_Box] = "Prefab/UI_Self_Select_Prefab",
        [UI_TIPS] = "Prefab/UI_Tip_Prefab",
        [UI_Custom_Card_Main] = "Prefab/UI_Custom_Card_Main",
        [UI_Custom_Card_Face] = "Prefab/UI_Custom_Card_Face",
        [UI_Custom_Card_Talent] = "Prefab/UI_Custom_Card_Talent",
        [UI_Custom_Card_Answer] = "Prefab/UI_Custom_Card_Answer",
        [UI_Custom_Card_Ability] = "Prefab/UI_Custom_Card_Ability",
        [UI_Custom_Card_Final] = "Prefab/UI_Custom_Card_Final",
        [UI_Monopoly_Panel] = "Prefab/UI_Activity_Monopoly_Prefab",
        [UI_OpenServerRush_Panel] = "Prefab/UI_OpenServerRush_Prefab",
        [UI_OpenServerReward_Panel] = "Prefab/UI_OpenServerReward_Prefab",
    };

    /// <summary>The layout's path of every window that the manager opens.</summary>
    public static Dictionary<FULLSCREENUI, string> Layouts() =>
        Enum.GetValues<FULLSCREENUI>().Except(_withoutLayout)
            .ToDictionary(window => window, window => _layouts.GetValueOrDefault(window, $"Prefab/{window}_Prefab"));
}
