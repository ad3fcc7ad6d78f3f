using System.Numerics;
using Engine;

namespace Client;

/// <summary>The names over the marching players.</summary>
public class UIGuildWarPlayerNameManage : Component
{
    public bool AddName(uint iID, int iGroupType, string strName)
    {
        Unfinished.Request();
        return false;
    }

    public void SetNameInfo(uint iID, bool bShow, Vector3 vPos, string strName) => Unfinished.Request();
    public void ShowAll(bool bShow) => Unfinished.Request();
    public void UpdatePos() => Unfinished.Request();
}
