using System.Numerics;
using Shared;

namespace Client;

/// <summary>What a troop of a siege does.</summary>
public enum CCTroopStateType
{
    CC_ACT_IDLE = 0,
    CC_ACT_MOVE = 1,
    CC_ACT_ATTACK = 2,
    CC_ACT_ENERGY_ATTACK = 3,
    CC_ACT_CLIMB_UP = 4,
    CC_ACT_CLIMB_DOWN = 5,
    CC_ACT_DEAD = 6,
    CC_ACT_BORN = 7,
    CC_ACT_FINISH = 8,
    CC_ACT_COUNT = 9,
}

/// <summary>A troop before it is made. Engines and the wall belong to player -1.</summary>
public class CCWarriorDesc(
    int playerID, CCMiliType miliType, ESide side, int bingli, int maxBingli, int zhanli, Vector3 spawnPoint)
{
    public int m_playerID = playerID;
    public int m_nBingli = bingli;
    public int m_nMaxBingli = maxBingli;
    public int m_nZhanli = zhanli;
    public Vector3 m_kSpawnPoint = spawnPoint;
    public CCMiliType m_eMiliType = miliType;
    public ESide m_eSide = side;
}

/// <summary>The troops of a side, in the order of their indices.</summary>
public class CCMilitaryDesc
{
    public List<CCWarriorDesc> m_lsGroupDefs = [];

    public void AddGroupDef(CCWarriorDesc desc) => m_lsGroupDefs.Add(desc);

    public int GetGroupDefCount() => m_lsGroupDefs.Count;

    public CCWarriorDesc GetGroupDefAt(int index) => m_lsGroupDefs[index];
}

/// <summary>A troop as it stands now.</summary>
public class CCWarriorData
{
    public int m_playerId;
    public int m_nBingli;

    /// <summary>What it had when it last entered.</summary>
    public int m_nBornBingli;

    public int m_nMaxBingli;
    public int m_nZhanli;
    public Vector3 m_kSpawnPoint;
    public CCMiliType m_eMiliType;
    public ESide m_eSide;
}

/// <summary>One of the library's events. Index 100 tells the damage of a fury.</summary>
public class CupCountryAction
{
    public CCTroopStateType m_actionState;
    public int m_warriorIndex;
    public int m_detailParam1;
    public int m_detailParam2;
    public int m_detailParam3;
    public int m_detailParam4;
    public int m_detailParam5;
    public int m_detailParam6;
    public int m_detailParam7;
    public int m_detailParam8;
}

/// <summary>The last round.</summary>
public class CupCountryBattleResult
{
    public EBattleResult m_winSide = EBattleResult.BR_None;
    public List<CupCountryAction> m_attackActions = [];
    public List<CupCountryAction> m_defendActions = [];
}
