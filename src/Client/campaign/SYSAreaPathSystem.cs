using System.Numerics;

namespace Client;

/// <summary>The ways between the maps, and the goal of a running walk.</summary>
public class SYSAreaPathSystem : Singleton<SYSAreaPathSystem>
{
    public int m_kGotoDestMapID;
    public int m_iGotoDestNpcId;
    public ENPCTYPE m_eGotoDesNpcType;

    public void Init()
    {
    }

    public void Exit()
    {
    }

    public Vector3 GetEnterPos(int nCurMap, int nTargetMap) => default;
}
