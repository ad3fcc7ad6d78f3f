namespace Client;

/// <summary>The arms of a siege.</summary>
public enum CCMiliType
{
    CC_DllMT_QiangBing = 0,
    CC_DllMT_GongBing = 1,
    CC_DllMT_QiBing = 2,
    CC_DLLMT_Yunti = 3,
    CC_DLLMT_Toushi = 4,
    CC_DLLMT_Chongche = 5,
    CC_DllMT_Wall = 6,
    CC_DLLMT_MoveTeam = 7,
}
