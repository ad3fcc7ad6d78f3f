/*
 * Collects the asset paths of windows, widgets and icons, grouped by folder: ForceBuildIn/ first,
 * then Prefab/ for prefabs and UI/ for textures. The values carry no file extension. Callers can
 * use them as they stand, except the charge number at the end, which is a format and must be
 * filled in first.
 */
namespace ResourcePaths;

/// <summary>Windows, widgets and state icons.</summary>
public static class UIPath
{
    /// <summary>
    /// The ForceBuildIn/ group runs from here to AGREEMENTINFO; AudioPath keeps its login and click
    /// sounds under the same folder, so renaming it affects both classes.
    /// </summary>
    public const string GAMEINIT_PREFAB = "ForceBuildIn/UI_GameInit_Prefab";
    public const string ANN_PREFAB = "ForceBuildIn/UI_ANN_Prefab";
    public const string BAFFLE_PREFAB = "ForceBuildIn/UI_BAFFLE_Prefab";
    public const string BROADCAST_BACKSTAGE_PREFAB = "ForceBuildIn/UI_BROADCAST_BACKSTAGE_Prefab";
    public const string FULLSCREEN_BLACK_FRAME_PREFAB = "ForceBuildIn/UI_FULLSCREEN_BLACK_FRAME_Prefab";
    public const string UI_CAMERA_PREFAB = "ForceBuildIn/UI_CAMERA_Prefab";
    public const string SHADOWPOOL_PREFAB = "ForceBuildIn/ShadowPoolPrefab";
    public const string COMMANDHELPER_PREFAB = "ForceBuildIn/UI_CommandHelper_Prefab";
    public const string DEBUGBTN_PREFAB = "ForceBuildIn/UI_DebugBtn_Prefab";
    public const string LOGINBG_FX = "ForceBuildIn/fx_ui_NewLogin";
    public const string CONFIRMASKUI = "ForceBuildIn/UI_MessageBox_Confirm_Prefab";
    public const string AGREEMENT = "ForceBuildIn/UI_Game_Permission_Desc_Prefab";
    public const string AGREEMENTINFO = "ForceBuildIn/UI_Agreement_Info_Panel";
    public const string GUILD_BATTLE_UI_PATH = "";
    public const string GUILD_UI_PATH_NAME = "Prefab/UI_GuildWar_PlayerName_Bar_Prefab";
    /// <summary>
    /// These four icons are named for what they show, while the three START icons after them are
    /// notices numbered 01 to 03, so the two sets follow different naming patterns.
    /// </summary>
    public const string GUILD_STATE_ICON_FIGHT = "UI/GuildWar/icon_startfight_tex";
    public const string GUILD_STATE_ICON_MOVE = "UI/GuildWar/icon_walking_tex";
    public const string GUILD_STATE_ICON_DEFANE = "UI/GuildWar/icon_zhushou_tex";
    public const string GUILD_STATE_ICON_FIGHT_CITY = "UI/GuildWar/icon_zhanling_tex";
    public const string GUILD_STATE_START_FIGHT_CITY = "UI/GuildWar/icon_notice01_tex";
    public const string GUILD_STATE_START_MOVE = "UI/GuildWar/icon_notice02_tex";
    public const string GUILD_STATE_START_DEFANE = "UI/GuildWar/icon_notice03_tex";
    public const string CUP_COUNTRY_MAP = "Prefab/CupCountryMap_Prefab";
    public const string CUP_COUNTRY_UI = "Prefab/UI_CupCountry_Prefab";
    public const string CUP_COUNTRY_READY_UI = "Prefab/UI_CupCountry_Ready";
    public const string CUP_COUNTRY_END_UI = "Prefab/UI_CupCountry_End";
    public const string CUP_COUNTRY_BATTLE_FINISH_UI = "Prefab/UI_CupCountry_BattleFinish_Prefab";
    public const string CUP_COUNTRY_PAYTIP = "Prefab/UI_CupCountry_Tip";
    public const string CUP_COUNTRY_DEAD = "Prefab/UI_CupCountry_DieOut_Perfab";
    public const string UI_LOTTERYCARD = "Prefab/UI_LotteryCard_Prefab";
    public const string UI_BIGCARD = "Prefab/UIBigCard_Prefab";
    public const string UI_SMALLCARD = "Prefab/UISmallCard_Prefab";
    public const string UI_PORTRAIT = "Prefab/UIPortrait_Prefab";
    public const string UI_RESICON = "Prefab/UIResIcon_Prefab";
    public const string UI_CARDITEM = "Prefab/UICardItem_Prefab";
    /// <summary>
    /// A texture under UI/, unlike the card constants around it, which are prefabs; loading it as a
    /// prefab would ask for the wrong kind of asset.
    /// </summary>
    public const string UI_CARD_BACK = "UI/BigCard/BigCardBack_Tex";
    public const string NPC_CAMERA = "Prefab/UI_NPC_CAMERA_Prefab";
    /// <summary>
    /// Needs string.Format before use: with 7 it gives UI/_Word/icon_ChargeNumber7_tex. Used raw,
    /// the path would still contain {0}.
    /// </summary>
    public const string CHARGE_NUM = "UI/_Word/icon_ChargeNumber{0}_tex";
}
