using System.Numerics;

namespace Client;

/// <summary>What the player did last, kept from scene to scene.</summary>
public class GameGlobalData : Singleton<GameGlobalData>
{
    /// <summary>Where the player is.</summary>
    public class PlayerLocation(ELocationType eType, int nValue)
    {
        public ELocationType m_eType = eType;
        public int m_nValue = nValue;
    }

    public PlayerLocation? m_kLocation;
    public Vector3 m_kPlayerPos;
    public int m_iLastMapID;
    public int m_iLastCityMapID;

    /// <summary>Not one where an activity is held.</summary>
    public int LastTown;

    public bool m_bFindPathState;
    public int m_nSelectedLevelInTuituUI = -1;
    public bool m_autoDecomposeMWeapon;

    public void Init() => m_kLocation = new PlayerLocation(ELocationType.LT_LoginScene, 0);

    public PlayerLocation? GetPlayerLocation() => m_kLocation;

    public void SetPlayerLocation(ELocationType eType, int nValue)
    {
        if (m_kLocation is { } location)
        {
            (location.m_eType, location.m_nValue) = (eType, nValue);
        }
    }

    public Vector3 GetPlayerPos() => m_kPlayerPos;

    public void SetPlayerPos(Vector3 kPos) => m_kPlayerPos = kPos;

    public int GetLastMapID() => m_iLastMapID;

    public void SetLastMapID(int iMapId) => m_iLastMapID = DayMap(iMapId, m_iLastMapID);

    public int GetLastCityMapID() => m_iLastCityMapID;

    public void SetLastCityMapID(int iMapId) => m_iLastCityMapID = DayMap(iMapId, m_iLastCityMapID);

    public void SetSelectedLevel(int nSelected, bool audoDecomposeMWeapon)
    {
        m_nSelectedLevelInTuituUI = nSelected;
        m_autoDecomposeMWeapon = audoDecomposeMWeapon;
    }

    public int GetSelectedLevel() => m_nSelectedLevelInTuituUI;

    public bool IsAutoDecomposeMWeapon() => m_autoDecomposeMWeapon;

    public bool GetFindPathState() => m_bFindPathState;

    public void SetFindPathState(bool value) => m_bFindPathState = value;

    private static int DayMap(int map, int before) =>
        (ELevel)map == ELevel.LVL_ScenesTransition ? before : (int)SYSSceneHelp.Instance().GetCurDaySceneID((ELevel)map);
}
