using System.Numerics;

namespace Client;

/// <summary>Where the player is and what he has chosen, kept across scenes.</summary>
public class GameGlobalData : Singleton<GameGlobalData>
{
    public class PlayerLocation(ELocationType eType, int nValue) { public ELocationType m_eType = eType; public int m_nValue = nValue; }

    public PlayerLocation m_kLocation = new(ELocationType.LT_LoginScene, 0);
    public Vector3 m_kPlayerPos;
    public int m_iLastMapID;
    public int m_iLastCityMapID;
    public bool m_bFindPathState;
    public int m_nSelectedLevelInTuituUI = -1;
    public bool m_autoDecomposeMWeapon;

    public void Init()
    {
    }

    public PlayerLocation GetPlayerLocation() => m_kLocation;
    public void SetPlayerLocation(ELocationType eType, int nValue) => m_kLocation = new PlayerLocation(eType, nValue);
    public Vector3 GetPlayerPos() => m_kPlayerPos;
    public void SetPlayerPos(Vector3 kPos) => m_kPlayerPos = kPos;
    public int GetLastMapID() => m_iLastMapID;
    public void SetLastMapID(int iMapId) => m_iLastMapID = iMapId;
    public int GetLastCityMapID() => m_iLastCityMapID;
    public void SetLastCityMapID(int iMapId) => m_iLastCityMapID = iMapId;

    public void SetSelectedLevel(int nSelected, bool audoDecomposeMWeapon)
    {
        m_nSelectedLevelInTuituUI = nSelected;
        m_autoDecomposeMWeapon = audoDecomposeMWeapon;
    }

    public int GetSelectedLevel() => m_nSelectedLevelInTuituUI;
    public bool IsAutoDecomposeMWeapon() => m_autoDecomposeMWeapon;
    public bool GetFindPathState() => m_bFindPathState;
    public void SetFindPathState(bool value) => m_bFindPathState = value;
}
