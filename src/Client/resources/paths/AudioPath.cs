/*
 * Gathers the asset paths of sounds and music, so that callers name a constant instead of
 * repeating a path. The values have no file extension, and they start with Audio/ except for two
 * that lie under ForceBuildIn/. A constant's prefix tells its group but not its folder, since one
 * group may draw on several folders; read the value before moving an asset. The constants are
 * copied into the assemblies that use them at compile time, while the array at the end is read at
 * run time.
 */
namespace ResourcePaths;

/// <summary>Sounds and music.</summary>
public static class AudioPath
{
    /// <summary>
    /// The CUPCOUNTRY_ paths share the root Audio/CupCountry/ and split below it into effect, bgm
    /// and voice; moving that root means changing the whole group, as each value is written out in
    /// full.
    /// </summary>
    public const string CUPCOUNTRY_SOLDIER_RUN = "Audio/CupCountry/effect/TroopsMove";
    public const string CUPCOUNTRY_EQUIP_RUN = "Audio/CupCountry/effect/MachineMove";
    public const string CUPCOUNTRY_SOLDIER_DIE = "Audio/CupCountry/effect/Kill";
    public const string CUPCOUNTRY_SOLDIER_FIGHT = "Audio/CupCountry/effect/GQFighting";
    public const string CUPCOUNTRY_BOW = "Audio/CupCountry/effect/Archery";
    public const string CUPCOUNTRY_CHONGCHE_HIT = "Audio/CupCountry/effect/SiegeVehiclesInField";
    /// <summary>
    /// Differs from CUPCOUNTRY_TOUSHI_PREPARE only by the closing 01 of that file name, so
    /// CatapultInField and CatapultInField01 are two assets and must not be merged.
    /// </summary>
    public const string CUPCOUNTRY_TOUSHI_HIT = "Audio/CupCountry/effect/CatapultInField";
    /// <summary>
    /// Not the same asset as CUPCOUNTRY_STARTFIGHTING further down: this one is StartedToFight,
    /// that one StartFighting.
    /// </summary>
    public const string CUPCOUNTRY_STARTFIGHT = "Audio/CupCountry/effect/StartedToFight";
    public const string CUPCOUNTRY_CHARMOVE = "Audio/CupCountry/effect/Charmove";
    public const string CUPCOUNTRY_BEATTACKED = "Audio/CupCountry/effect/BeAttacked";
    public const string CUPCOUNTRY_SANDBOX = "Audio/CupCountry/bgm/CountrySandbox";
    public const string CUPCOUNTRY_CITYCHANGE = "Audio/CupCountry/effect/CityChange";
    public const string CUPCOUNTRY_BATTLEFIELD = "Audio/CupCountry/bgm/CountryBattlefield";
    public const string CUPCOUNTRY_TOUSHI_FURY = "Audio/CupCountry/effect/StoneSkill";
    public const string CUPCOUNTRY_REINFORCE = "Audio/CupCountry/effect/Reinforcements";
    public const string CUPCOUNTRY_ARROW_RAIN = "Audio/CupCountry/effect/ArrowSkill";
    /// <summary>
    /// Has the same path as CUPCOUNTRY_BUFFGET, so both play one asset; to give either its own
    /// sound, change that constant alone.
    /// </summary>
    public const string CUPCOUNTRY_ANGER = "Audio/CupCountry/effect/BuffGet";
    public const string CUPCOUNTRY_LADDER_READY = "Audio/CupCountry/effect/AerialLadderInField";
    public const string CUPCOUNTRY_SETTLE = "Audio/CupCountry/effect/Settlement";
    /// <summary>
    /// The file number has two digits where the constant has one: 2 stands for Broken02. A path
    /// built from a number would need the zero, unlike the killenemy and allyDie paths below.
    /// </summary>
    public const string CUPCOUNTRY_BROKEN_1 = "Audio/CupCountry/effect/Broken01";
    public const string CUPCOUNTRY_BROKEN_2 = "Audio/CupCountry/effect/Broken02";
    public const string CUPCOUNTRY_BROKEN_3 = "Audio/CupCountry/effect/Broken03";
    public const string CUPCOUNTRY_TOUSHI_PREPARE = "Audio/CupCountry/effect/CatapultInField01";
    /// <summary>
    /// Stem of the three numbered paths that follow: adding 1 gives exactly CUPCOUNTRY_ENEMY_DIE_1.
    /// If the stem changes, the three must change with it, because they are written out and not
    /// derived from it.
    /// </summary>
    public const string CUPCOUNTRY_ENEMY_DIE_BASE = "Audio/CupCountry/voice/notice/killenemy";
    public const string CUPCOUNTRY_ENEMY_DIE_1 = "Audio/CupCountry/voice/notice/killenemy1";
    public const string CUPCOUNTRY_ENEMY_DIE_2 = "Audio/CupCountry/voice/notice/killenemy2";
    public const string CUPCOUNTRY_ENEMY_DIE_3 = "Audio/CupCountry/voice/notice/killenemy3";
    /// <summary>
    /// Works as the killenemy stem does: with 3 added it equals CUPCOUNTRY_ALLY_DIE_3.
    /// </summary>
    public const string CUPCOUNTRY_ALLY_DIE_BASE = "Audio/CupCountry/voice/notice/allyDie";
    public const string CUPCOUNTRY_ALLY_DIE_1 = "Audio/CupCountry/voice/notice/allyDie1";
    public const string CUPCOUNTRY_ALLY_DIE_2 = "Audio/CupCountry/voice/notice/allyDie2";
    public const string CUPCOUNTRY_ALLY_DIE_3 = "Audio/CupCountry/voice/notice/allyDie3";
    /// <summary>
    /// The two warnings differ only in their ending, occupy against occupied, so they are easily
    /// swapped.
    /// </summary>
    public const string CUPCOUNTRY_WARNING_OCCUPY = "Audio/CupCountry/voice/warning/cc_warning_occupy";
    public const string CUPCOUNTRY_WARNING_OCCUPIED = "Audio/CupCountry/voice/warning/cc_warning_occupied";
    public const string CUPCOUNTRY_NEEDZHUCHENG = "Audio/CupCountry/voice/zhucheng/cc_noNeedZhucheng";
    /// <summary>
    /// Red and blue variants of a notice differ only in that word. The Thrower and Ladder files
    /// also end in _0 while the Chongche files have no number, so one pattern can't build them all.
    /// </summary>
    public const string CUPCOUNTRY_THROWERREADY_RED_0 = "Audio/CupCountry/voice/notice/ThrowerReady_Red_0";
    public const string CUPCOUNTRY_CHONGCHEREADY_RED = "Audio/CupCountry/voice/notice/ChongcheReady_Red";
    public const string CUPCOUNTRY_THROWERREADY_BLUE_0 = "Audio/CupCountry/voice/notice/ThrowerReady_Blue_0";
    public const string CUPCOUNTRY_CHONGCHEREADY_BLUE = "Audio/CupCountry/voice/notice/ChongcheReady_Blue";
    public const string CUPCOUNTRY_LADDERREADY_RED_0 = "Audio/CupCountry/voice/notice/LadderReady_Red_0";
    public const string CUPCOUNTRY_LADDERREADY_BLUE_0 = "Audio/CupCountry/voice/notice/LadderReady_Blue_0";
    public const string CUPCOUNTRY_DEAD_RED_0 = "Audio/CupCountry/voice/notice/Dead_Red_0";
    /// <summary>
    /// The 0 belongs to the value here, unlike in the killenemy stem: adding 1 would give
    /// EnemyEnter01, not EnemyEnter1. The same holds for the other voice paths below that end in 0.
    /// </summary>
    public const string CUPCOUNTRY_ENEMYENTER0 = "Audio/CupCountry/voice/notice/EnemyEnter0";
    public const string CUPCOUNTRY_RFENTER0 = "Audio/CupCountry/voice/notice/ReinforcementsEnter0";
    public const string CUPCOUNTRY_FIGHT0 = "Audio/CupCountry/voice/fight/cc_fight0";
    public const string CUPCOUNTRY_QIXIE = "Audio/CupCountry/voice/createQixie/cc_qixie";
    public const string CUPCOUNTRY_MOVE0 = "Audio/CupCountry/voice/move/cc_move0";
    public const string CUPCOUNTRY_NEWROBBER = "Audio/CupCountry/voice/robber/cc_newRobber";
    public const string CUPCOUNTRY_GETBINGLI0 = "Audio/CupCountry/voice/pay/cc_getBingli0";
    public const string CUPCOUNTRY_ZHUCHENG0 = "Audio/CupCountry/voice/zhucheng/cc_zhucheng0";
    public const string CUPCOUNTRY_BYROBBER = "Audio/CupCountry/voice/robber/cc_BeAttackedByRobber";
    public const string CUPCOUNTRY_BUFFGET = "Audio/CupCountry/effect/BuffGet";
    public const string CUPCOUNTRY_PROMPT01 = "Audio/CupCountry/effect/Prompt01";
    public const string CUPCOUNTRY_PROMPT02 = "Audio/CupCountry/effect/Prompt02";
    public const string CUPCOUNTRY_STARTFIGHTING = "Audio/CupCountry/effect/StartFighting";
    /// <summary>
    /// The store's sounds share the folder Audio/UIAudio/Training/ with UI_TRAINING_UPGRADE,
    /// UI_UNLOCKWARRIOR and UI_USING, so moving that folder touches both groups.
    /// </summary>
    public const string TRAININGBOOKSTORE_BGM = "Audio/UIAudio/Training/StoreBGM";
    public const string TRAININGBOOKSTORE_LOCK = "Audio/UIAudio/Training/StoreLock";
    public const string TRAININGBOOKSTORE_VANISH = "Audio/UIAudio/Training/StoreVanish";
    public const string TRAININGBOOKSTORE_SHOWUP = "Audio/UIAudio/Training/StoreShowUp";
    public const string TRAININGBOOKSTORE_REFRESH = "Audio/UIAudio/Training/StoreRefresh";
    /// <summary>
    /// This path and the next lie under ForceBuildIn/, the folder that UIPath also uses for its
    /// first prefabs, so a rule that expects Audio/ at the start would miss them.
    /// </summary>
    public const string UI_LOGIN = "ForceBuildIn/Login";
    public const string UI_BUTTON_CLICK = "ForceBuildIn/ButtonClick";
    public const string UI_OPEN = "Audio/UIAudio/Open";
    public const string UI_CLOSE = "Audio/UIAudio/Close";
    /// <summary>
    /// One of three upgrade sounds, each its own asset: this is UpgradeAudio, UI_TRAINING_UPGRADE
    /// is Training/Upgrade, and CARD_CARDUPGRADE lies in Audio/CardAudio/.
    /// </summary>
    public const string UI_UPGRADE = "Audio/UIAudio/UpgradeAudio";
    public const string UI_TECH_BG = "Audio/UIAudio/BgAudio";
    /// <summary>
    /// The four robot sounds are numbered with two digits in both name and file, 01 to 04.
    /// </summary>
    public const string UI_ROBOTAUDIO01 = "Audio/UIAudio/RobotAudio01";
    public const string UI_ROBOTAUDIO02 = "Audio/UIAudio/RobotAudio02";
    public const string UI_ROBOTAUDIO03 = "Audio/UIAudio/RobotAudio03";
    public const string UI_ROBOTAUDIO04 = "Audio/UIAudio/RobotAudio04";
    public const string UI_AUTOFIGHT = "Audio/UIAudio/AutoFight";
    public const string UI_TRAINING_UPGRADE = "Audio/UIAudio/Training/Upgrade";
    public const string UI_ADVANCESTAR = "Audio/UIAudio/AdvanceStar";
    public const string UI_BUZHENMUSIC = "Audio/UIBuzhen/buzhenMusic";
    public const string UI_SPARE_MOVE = "Audio/battlefield/soldire/spare_move";
    public const string UI_SMRITI01 = "Audio/UIAudio/Smriti01";
    public const string UI_MWSINGLE = "Audio/UIAudio/MWSingle";
    public const string UI_MWMULTIPLE = "Audio/UIAudio/MWMultiple";
    /// <summary>
    /// The constant ends in the digit 1 but the file name in the letter l, so a search for one
    /// doesn't find the other.
    /// </summary>
    public const string UI_WHIR1 = "Audio/UIAudio/Lottery/whirl";
    public const string UI_SELECT = "Audio/UIAudio/Lottery/select";
    /// <summary>
    /// The same path as LOTTERY_OPEN below; a move of the asset has to be entered in both.
    /// </summary>
    public const string UI_LOTTERY_OPEN = "Audio/UIAudio/Lottery/open";
    public const string UI_LOTTERY_APPEAR = "Audio/UIAudio/Lottery/appear";
    public const string UI_LOTTERY_DISAPPEAR = "Audio/UIAudio/Lottery/disappear";
    public const string UI_UNLOCKWARRIOR = "Audio/UIAudio/Training/UnLockWarrior";
    public const string UI_USING = "Audio/UIAudio/Training/Using";
    public const string UI_DISPATCHBG = "Audio/UIAudio/DispatchBg";
    public const string UI_DISPATCHBT = "Audio/UIAudio/DispatchButton";
    public const string UI_UISELECT = "Audio/UIAudio/CardSelect";
    public const string UI_EQUIPMENT01 = "Audio/UIAudio/UIEquipment01";
    public const string UI_EQUIPMENT02 = "Audio/UIAudio/UIEquipment02";
    public const string UI_EQUIPMENT03 = "Audio/UIAudio/UIEquipment03";
    public const string UI_GOODLUCK = "Audio/UIAudio/GoodLuck";
    public const string UI_FIVEMULTI = "Audio/UIAudio/FiveMulti";
    public const string UI_SECONDPANEL = "Audio/UIAudio/SecondPanel";
    public const string UI_FIRSTPANEL = "Audio/UIAudio/FirstPanel";
    public const string UI_MWSTRENGTH = "Audio/UIAudio/Weapon/MWStrength";
    public const string UI_ENHANCESUCCESS = "Audio/UIAudio/Weapon/MWEnhanceSuccess";
    public const string UI_ENHANCEFAIL = "Audio/UIAudio/Weapon/MWEnhanceFail";
    public const string CITYBG_CITY01 = "Audio/cityBG/city01";
    public const string CITYBG_CITY02 = "Audio/City/cityBG/city02";
    public const string CITYBG_CITY03 = "Audio/City/cityBG/city03";
    public const string CITYBG_CREATECHAR = "Audio/City/CreateChar";
    public const string GUILDWAR_PREPARE = "Audio/GuildWar/GuildWar_prepare";
    /// <summary>
    /// Not to be taken for GUILDWAR_FIGHT: this one is the file GuildWar_fight, that one is Fight
    /// in the same folder.
    /// </summary>
    public const string GUILDWAR_WAR_FIGHT = "Audio/GuildWar/GuildWar_fight";
    public const string GUILDWAR_WIN = "Audio/GuildWar/Win";
    public const string GUILDWAR_LOSE = "Audio/GuildWar/Lose";
    public const string GUILDWAR_NOTICE = "Audio/GuildWar/GuildWar_notice";
    public const string GUILDWAR_MEET = "Audio/GuildWar/Meet";
    public const string GUILDWAR_READY = "Audio/GuildWar/Ready";
    public const string GUILDWAR_MOVE = "Audio/GuildWar/Move";
    public const string GUILDWAR_FIGHT = "Audio/GuildWar/Fight";
    /// <summary>
    /// These five numbered files lie directly in Audio/UIAudio/, not in Audio/GuildWar/ like their
    /// neighbours; day and night further down have a third folder, Audio/UIAudio/Guild/.
    /// </summary>
    public const string GUILDWAR_WAR01 = "Audio/UIAudio/GuildWar01";
    public const string GUILDWAR_WAR02 = "Audio/UIAudio/GuildWar02";
    public const string GUILDWAR_WAR03 = "Audio/UIAudio/GuildWar03";
    public const string GUILDWAR_WAR04 = "Audio/UIAudio/GuildWar04";
    public const string GUILDWAR_WAR05 = "Audio/UIAudio/GuildWar05";
    public const string GUILDWAR_FOCUS = "Audio/GuildWar/Focus";
    public const string GUILDWAR_WAR_CHANGE = "Audio/GuildWar/GuildWar_change";
    /// <summary>
    /// One fire sound in three sizes, told apart only by the ending small, mid or big.
    /// </summary>
    public const string GUILDWAR_FIRE_SMALL = "Audio/GuildWar/GuildWar_fire_small";
    public const string GUILDWAR_FIRE_MID = "Audio/GuildWar/GuildWar_fire_mid";
    public const string GUILDWAR_FIRE_BIG = "Audio/GuildWar/GuildWar_fire_big";
    public const string GUILDWAR_DAY = "Audio/UIAudio/Guild/day";
    public const string GUILDWAR_NIGHT = "Audio/UIAudio/Guild/night";
    public const string LOTTERY_OPEN = "Audio/UIAudio/Lottery/open";
    public const string YELLOWBATTLE_BG = "Audio/Activity/YellowBattle/bg";
    public const string YELLOWBATTLE_MATCH = "Audio/Activity/YellowBattle/match";
    public const string YELLOWBATTLE_WEAK = "Audio/Activity/YellowBattle/weak";
    public const string YELLOWBATTLE_STRONG = "Audio/Activity/YellowBattle/strong";
    public const string BATTLEFIELD_EMUSIC = "Audio/battlefield/encourage/eMusic";
    public const string BATTLEFIELD_CHEER1 = "Audio/battlefield/encourage/cheer1";
    public const string BATTLEFIELD_BATTLESTART = "Audio/battlefield/battlestart";
    public const string BATTLEFIELD_VICTORY = "Audio/battlefield/victory";
    public const string BATTLEFIELD_CARDAPPEAR = "Audio/battlefield/skill/UISkillCardAppear";
    public const string BATTLEFIELD_DEATH = "Audio/battlefield/death";
    public const string BATTLEFIELD_TYPEAPPEAR = "Audio/battlefield/skill/UISkillTypeAppear";
    /// <summary>
    /// Shares the file name char with COMMON_CHAR; only the folder, encourage against
    /// charCreateScene, tells them apart, so the last part of the path is no unique key.
    /// </summary>
    public const string BATTLEFIELD_CHAR = "Audio/battlefield/encourage/char";
    public const string BATTLEFIELD_BTM = "Audio/battlefield/bgm/btm";
    public const string KUNGFU_FIGHT = "Audio/Kungfu/KungfuFight";
    public const string KUNGFU_MAIN = "Audio/Kungfu/KungfuMain";
    /// <summary>
    /// The COMMON_ group has no folder of its own: its four paths spread over Common, ResProduce
    /// and charCreateScene.
    /// </summary>
    public const string COMMON_CEREMONY = "Audio/Common/ceremony";
    public const string COMMON_HARVEST = "Audio/ResProduce/Harvest";
    public const string COMMON_CARDFLYIN = "Audio/charCreateScene/cardFlyIn";
    public const string COMMON_CHAR = "Audio/charCreateScene/char";
    public const string CARD_CARDADVANCED = "Audio/CardAudio/CardAdvanced";
    public const string CARD_CARDDECOMPOSE = "Audio/CardAudio/CardDecompose";
    public const string CARD_CARDUPGRADE = "Audio/CardAudio/CardUpgrade";

    /// <summary>
    /// Order matters to anyone who indexes this: four kinds in pairs, male first. The index is
    /// twice the kind's position plus 1 for female, so zhijiang, at position 2, has its female
    /// voice at 2 * 2 + 1 = 5. Insert new kinds as whole pairs at the end to keep old indexes. The
    /// readonly keyword fixes the array reference only; the elements can still be overwritten, for
    /// all callers at once.
    /// </summary>
    public static readonly string[] JianghunAudio =
    [
        "Audio/warrior/jiangjunmale",
        "Audio/warrior/jiangjunfemale",
        "Audio/warrior/yongjiangmale",
        "Audio/warrior/yongjiangfemale",
        "Audio/warrior/zhijiangmale",
        "Audio/warrior/zhijiangfemale",
        "Audio/warrior/ceshimale",
        "Audio/warrior/ceshifemale",
    ];
}
