using System.Numerics;
using Shared;

namespace Client;

/// <summary>What it takes to show one warrior.</summary>
public class WarriorDesc(
    EMiliType eMiliType, string strCommanderModel, string strUnitModel, float fHP, Vector3 kSpawPoint, int nzhanfa, int csvid, int skillID,
    float fPower, int nAdvLevel, int nLevel, bool hasMatchWeapon, int ability, bool creature, int nSoldierLevel, int nJoinRound,
    int nController, int skinID)
{
    public int m_nZhanfa = nzhanfa;
    public string m_strCommanderModel = strCommanderModel;
    public float m_fHP = fHP;
    public Vector3 m_kSpawnPoint = kSpawPoint;
    public EMiliType m_eMiliType = eMiliType;

    /// <summary>Of the general, or of the golem for a creature.</summary>
    public int m_csvid = csvid;
    public int m_nSkillID = skillID;
    public float m_fPower = fPower;
    public int m_nAdvLevel = nAdvLevel;
    public int m_nLevel = nLevel;
    public bool m_bHasMatchWeapon = hasMatchWeapon;
    public int m_nAbility = ability;

    /// <summary>Raised by war equipment.</summary>
    public bool m_bCreature = creature;
    public string m_strUnitModel = strUnitModel;
    public int m_nSoldierLevel = nSoldierLevel;
    public int m_nJoinRound = nJoinRound;

    /// <summary>The seat of its player in a team battle.</summary>
    public int m_nController = nController;

    public int nSkinID { get; set; } = skinID;

    /// <summary>One template serves both; <see cref="Ranks"/> make a general of the first.</summary>
    public static string GetBossModel(EMiliType eType) => GetSoldireModel(eType);

    public static string GetSoldireModel(EMiliType eType) => "Soldier/" + MeshAnimation.MILITARY_PREFAB_NAMES.ElementAtOrDefault((int)eType);
}

/// <summary>The warriors of one side, before they are built.</summary>
public class MilitaryDesc
{
    /// <summary>An empty place keeps the global ids of those behind it right.</summary>
    public List<WarriorDesc?> m_lsGroupDefs = [];

    /// <summary>Whether the warrior in the same place has a unit skill.</summary>
    public List<bool> m_SkillData = [];

    public void AddGroupDef(WarriorDesc? kDef) => m_lsGroupDefs.Add(kDef);

    public int GetGroupDefCount() => m_lsGroupDefs.Count;

    public WarriorDesc? GetGroupDefAt(int nIndex) => m_lsGroupDefs[nIndex];

    public bool GetUnitSkillBoolAt(int nIndex) => m_SkillData.ElementAtOrDefault(nIndex);
}
