/*
 * Gives the asset names of models, soldiers and arrows in two forms: whole paths with their
 * folder, and bare names that need a folder in front. Two constants, Guozhan/ and Soldier/, are
 * such folders and end in a slash. Check which form a constant has before joining it to anything,
 * since the compiler sees only strings.
 */
namespace ResourcePaths;

/// <summary>Models and soldiers.</summary>
public static class ModelPath
{
    public const string GUILD_GUIDELINE = "Battlefield/guide_line";
    public const string GUILD_QIBING = "Soldier/qibing_1_prefab";
    /// <summary>
    /// Folder for bare names: with CUPCOUNTRY_BATTLE_TOUSHICHE_NAME it gives
    /// Guozhan/toushiche_prefab.
    /// </summary>
    public const string CUPCOUNTRY_BATTLE_MODEL_PATH = "Guozhan/";
    /// <summary>
    /// The three troop names have no _prefab ending, while the three machine names below include
    /// it, so code that appends an ending can't treat both alike.
    /// </summary>
    public const string CUPCOUNTRY_BATTLE_QIANGBING_NAME = "qiangbing";
    public const string CUPCOUNTRY_BATTLE_QIBING_NAME = "qibing";
    public const string CUPCOUNTRY_BATTLE_GONGBING_NAME = "gongbing";
    public const string CUPCOUNTRY_BATTLE_TOUSHICHE_NAME = "toushiche_prefab";
    public const string CUPCOUNTRY_BATTLE_CHONGCHE_NAME = "chongche_prefab";
    public const string CUPCOUNTRY_BATTLE_YUNTI_NAME = "yunti_prefab";
    public const string CUPCOUNTRY_BATTLE_CHENGQIANG_NAME = "chengqiang";
    public const string CUPCOUNTRY_BATTLE_QIANGBING_CLIMB = "qiangbing_climb_prefab";
    public const string CUPCOUNTRY_MOVETEAM_NAME = "Soldier/qiangbing_1_Prefab";
    /// <summary>
    /// The same value as GUILD_QIBING, but a separate constant: changing one leaves the other on
    /// the old model.
    /// </summary>
    public const string CUPCOUNTRY_GOTOSELFCITY_NAME = "Soldier/qibing_1_prefab";
    /// <summary>
    /// Built as troop name, _lod and level, for levels 0 to 2 of three troops; a new level needs
    /// one constant for each troop.
    /// </summary>
    public const string IMPOSTER_QIANGBING_LOD0 = "qiangbing_lod0";
    public const string IMPOSTER_QIANGBING_LOD1 = "qiangbing_lod1";
    public const string IMPOSTER_QIANGBING_LOD2 = "qiangbing_lod2";
    public const string IMPOSTER_QIBING_LOD0 = "qibing_lod0";
    public const string IMPOSTER_QIBING_LOD1 = "qibing_lod1";
    public const string IMPOSTER_QIBING_LOD2 = "qibing_lod2";
    public const string IMPOSTER_GONGBING_LOD0 = "gongbing_lod0";
    public const string IMPOSTER_GONGBING_LOD1 = "gongbing_lod1";
    public const string IMPOSTER_GONGBING_LOD2 = "gongbing_lod2";
    /// <summary>
    /// Already holds its folder; with CUPCOUNTRY_BATTLE_MODEL_PATH in front it would become
    /// Guozhan/Guozhan/. The two fury names that follow are bare.
    /// </summary>
    public const string CUP_COUNTRY_ROBBER = "Guozhan/GZ_Shanzei_prefab";
    public const string CUP_COUNTRY_FURY_GONG = "gong_fury_prefab";
    public const string CUP_COUNTRY_FURY_TOUSHI = "toushi_fury_prefab";
    public const string CUP_COUNTRY_FOCUSEVENT_ARROW = "Guozhan/cupcountry_focusEvent_arrow_prefab";
    public const string CUP_COUNTRY_SHANZEI_ATTACK_ARROW = "Guozhan/cupcountry_shanzei_attack_arrow_prefab";
    public const string CUP_COUNTRY_KING_ATTACK = "Guozhan/cupcountry_king_attack_prefab";
    public const string CUP_COUNTRY_KING_DEFEND = "Guozhan/cupcountry_king_defend_prefab";
    public const string CUP_COUNTRY_PROTECT = "Guozhan/cupcountry_protect_prefab";
    public const string ZZGF_MODEL_QI = "zzgf_qi";
    public const string ARROW = "Battlefield/Arrow";
    public const string ARROW_POOL = "Battlefield/ArrowPoolPrefab";
    public const string ANI_ARROW_POOL = "Battlefield/AniArrowPoolPrefab";
    public const string DEFAULT_ARROW_RES = "Battlefield/default_arrow";
    public const string FIRE_ARROW_MAT_RES = "Misc/Arrow_Fire";
    public const string GZ_ARROW_RES = "Battlefield/t_arrow_01";
    public const string SOLDIER_BASE = "Soldier/";
    public const string NPC_BOX = "npc/box_high_prefab";

    /// <summary>
    /// Positions 0 to 2 are male 1 to 3 and positions 3 to 5 female 1 to 3, so female 2 is at 3 + 2
    /// - 1 = 4. Reordering changes the model behind a stored index.
    /// </summary>
    public static readonly string[] PLAYER_MODEL =
    [
        "Model/Players/Male1ModPrefab",
        "Model/Players/Male2ModPrefab",
        "Model/Players/Male3ModPrefab",
        "Model/Players/Female1ModPrefab",
        "Model/Players/Female2ModPrefab",
        "Model/Players/Female3ModPrefab",
    ];
}
