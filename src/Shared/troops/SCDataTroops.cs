using Shared;

namespace velmorprotocol;

/// <summary>The troops of one troop plan.</summary>
[Message(26)]
public sealed class SCDataTroops
{
    [Always(1)] public int prototype;
    [Field(2)] public List<OneTroop>? troops; // the plan's troops
    [Field(3)] public int planindex; // index of the troop plan
    [Field(4)] public int usingplan; // the plan in use
    [Field(5)] public uint jianghunCard; // the plan's jianghun card
    [Field(6)] public string? planname;
    [Field(7)] public List<int>? rune; // rune entries of the plan
    [Field(8)] public int battle_formation;
    [Field(9)] public List<int>? battle_formation_pos; // positions on the battle formation

    /// <summary>One troop.</summary>
    [Message(27)]
    public sealed class OneTroop
    {
        [Always(1)] public int commandercardguid; // commander card (role TR_Chief)
        [Always(2)] public int xianfengcardguid; // forward card (role TR_Forward)
        [Always(3)] public int junshicardguid; // counsellor card (role TR_Counsellor)
        [Always(4)] public int fujiangcardguid; // assistant card (role TR_Assistant)
        [Always(5)] public int shinvcardguid; // maid card (role TR_Maid)
        [Always(6)] public float fx; // x position of the troop
        [Always(7)] public float fy; // y position of the troop
        [Always(8)] public int zhanfa; // tactic (zhanfa) id
        [Always(9)] public int SkillPriority; // skill priority setting
        [Field(10)] public int magicweaponguid; // guid of the equipped magic weapon (role TR_MagicWeapon)
    }
}
