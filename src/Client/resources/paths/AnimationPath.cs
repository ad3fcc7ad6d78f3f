/*
 * Names the animation clips and states that callers ask for, so that a spelling is kept in one
 * place. The values are compile-time constants, copied into the assemblies that use them, so after
 * a change those must be rebuilt too. Several constants share a value on purpose of use rather
 * than of clip, so compare values before treating two as different.
 */
namespace ResourcePaths;

/// <summary>Animation clips and states.</summary>
public static class AnimationPath
{
    /// <summary>
    /// Ends in a slash so that a clip name can follow directly: with the next constant it gives
    /// Battlefield/CameraAnimation/Cam_guild_battle_start_red.
    /// </summary>
    public const string GUILD_BATTLE_ANIM_PATH = "Battlefield/CameraAnimation/";
    public const string GUILD_BATTLE_START_RED = "Cam_guild_battle_start_red";
    public const string GUILD_BATTLE_START_BLUE = "Cam_guild_battle_start_blue";
    public const string GUILD_TO_GLOBAL_VIEW_RED = "Cam_to_global_view_red";
    public const string GUILD_TO_GLOBAL_VIEW_BLUE = "Cam_to_global_view_blue";
    public const string GUILD_TO_GLOBAL_VIEW2_RED = "Cam_to_global_view2_red";
    public const string GUILD_TO_GLOBAL_VIEW2_BLUE = "Cam_to_global_view2_blue";
    public const string SOLDIER_ANIM_IDLE_NAME = "idle2";
    public const string SOLDIER_ANIM_ATTACK_NAME = "attack1";
    /// <summary>
    /// Equal to SOLDIER_ANIM_ATTACK_NAME, as SOLDIER_ANIM_THROW_STONE is to the long-distance
    /// attack; a switch can't have both of a pair as case labels.
    /// </summary>
    public const string SOLDIER_ANIM_HAND_ATTACK_NAME = "attack1";
    public const string SOLDIER_ANIM_LONG_DIST_ATTACK_NAME = "attack2";
    public const string SOLDIER_ANIM_THROW_STONE = "attack2";
    public const string SOLDIER_ANIM_MOVE_NAME = "run";
    public const string SOLDIER_ANIM_DIE_NAME = "die";
    public const string SOLDIER_ANIM_CLIMB_UP_NAME = "climbup";
    public const string TOUSHI_ANIM_ATTACK_NAME = "attack1";
    public const string CHENGQIANG_IDLE = "idle1";
    public const string CHENGQIANG_HIT_1 = "hit1";
    /// <summary>
    /// Damage states run one ahead of their number because idle1 is the plain idle: state 1 is
    /// idle2, and state 3 is idle4. The hit clips keep their own number.
    /// </summary>
    public const string CHENGQIANG_DAMAGE_STATE_1 = "idle2";
    public const string CHENGQIANG_HIT_2 = "hit2";
    public const string CHENGQIANG_DAMAGE_STATE_2 = "idle3";
    public const string CHENGQIANG_HIT_3 = "hit3";
    public const string CHENGQIANG_DAMAGE_STATE_3 = "idle4";
    public const string CHENGQIANG_DIE = "die";
    public const string TRAININGBOOK_SHOW = "UI_BookShow_Animation";
    public const string TRAININGBOOK_HIDE = "UI_BookHide_Animation";
    public const string TRAININGBOOK_IDLE = "UI_TrainingBookStore_Texture_book_idle0";
    public const string TRAININGBOOK_NUM = "UI_Trainingbook_Num";
}
