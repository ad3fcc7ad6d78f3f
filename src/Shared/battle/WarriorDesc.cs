using Shared;

namespace velmorprotocol;

/// <summary>A general with his troops, ready for battle.</summary>
[Message(107)]
public sealed class WarriorDesc
{
    [Always(1)] public int nForce; // force (martial) value
    [Always(2)] public int nIntelligence;
    [Always(3)] public int nTroops; // number of soldiers
    [Always(4)] public float fMorale;
    [Always(5)] public int nSkillID; // the general's active skill
    [Always(6)] public int nMiliType; // military type (EMiliType)
    [Always(7)] public int nZhanfa;
    [Always(8)] public float fStartPosX; // start position, x on the field
    [Always(9)] public float fStartPosY; // start position, the field's depth axis
    [Always(10)] public int nNation; // country
    [Always(11)] public int csvid; // card id (level-warrior id for a computer warrior)
    [Always(12)] public int nSkillPriority;
    [Always(13)] public int nAdvLevel; // advance level
    [Always(14)] public int nLevel;
    [Field(15)] public List<int>? passiveskills;
    [Field(16)] public bool hasMatchWeapon; // carries its matching weapon
    [Field(17)] public bool summonedunit;
    [Field(18)] public int gender;
    [Field(19)] public int ability; // ability (combat power)
    [Field(20)] public float speed; // move speed of a summoned unit
    [Field(21)] public float attackRange; // attack range of a summoned unit
    [Field(22)] public int createEquipID; // the equipment that created this unit
    [Field(23)] public int masterGID; // global id of the warrior it belongs to
    [Field(24)] public List<int>? jianghun_passiveskills; // passive skills that come from the jianghun bond
    [Field(25)] public bool is_jianghun_active; // the jianghun bond is active
    [Field(26)] public int nSoldierLevel;
    [Field(27)] public ValueGroup? smeltAttrs; // smelting attributes as key and value pairs
    [Field(28)] public ValueGroup? kNewPassiveSkill; // further passive values as key and value pairs
    [Field(29)] public int nTrainingLevel;
    [Field(30)] public int nController; // controller of the warrior
    [Field(31)] public int nJoinRound; // round at which the warrior enters the fight
    [Field(32)] public int nCardSkin;
    [Field(33)] public int nUnitTacticID;
    [Field(34)] public int nJiangli;
    [Field(35)] public int nSpecializationID;
}
