using System.Numerics;
using Shared;

// A namespace of its own, or it would hide the message record of the same name from the whole client.
namespace Client.Shown;

/// <summary>What it takes to show one warrior.</summary>
public class WarriorDesc(
    EMiliType eMiliType, string strCommanderModel, string strUnitModel, float fHP, Vector3 kSpawPoint, int nzhanfa, int csvid,
    int skillID, float fPower, int nAdvLevel, int nLevel, bool hasMatchWeapon, int ability, bool creature, int nSoldierLevel,
    int nJoinRound, int nController, int skinID)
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

    public static string GetSoldireModel(EMiliType eType) =>
        "Soldier/" + MeshAnimation.MILITARY_PREFAB_NAMES.ElementAtOrDefault((int)eType);
}
