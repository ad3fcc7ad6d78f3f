using Shared;

namespace velmorprotocol;

/// <summary>One side of a battle.</summary>
[Message(123)]
public sealed class BattleTroop
{
    [Field(1)] public uint pid; // the owning player's id
    [Field(2)] public int control; // controller of the side
    [Field(3)] public int zhanli; // the side's combat power
    [Field(4)] public int hitnum; // drum hits of the side, filled from the library after the fight
    [Field(5)] public int extramorale;
    [Field(6)] public TechRestraint? tech; // soldier-tech restraint of the side
    [Field(7)] public SkillCastQueue? skillQueue;
    [Field(8)] public List<WarriorDesc>? warriors; // the side's warriors in side order
    [Field(9)] public List<EquipDesc>? equipments; // the side's war equipment and traps
    [Field(10)] public string? pname;
    [Field(11)] public int head; // head icon id
    [Field(12)] public int serverid;
    [Field(13)] public SelfAvatar? avatarInfo; // avatar icon, icon type and frame
    [Field(14)] public List<int>? teammember;
    [Field(15)] public int battle_formation;
    [Field(16)] public int battle_formation_level; // level of that formation
    [Field(17)] public List<int>? battle_formation_pos; // formation positions
    [Field(18)] public int weather_pool;
    [Field(19)] public float init_morale; // initial morale
    [Field(20)] public float cost_morale_coef; // morale cost coefficient
    [Field(21)] public float cost_morale_const; // morale cost constant
}
