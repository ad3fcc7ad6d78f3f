namespace Shared;

/// <summary>Requests and events of the great battle.</summary>
public enum EActivityYellowBattleMsgType
{
    YBMT_None = 0,
    YBMT_Level = 1,
    YBMT_Fight = 2,
    YBMT_Buy = 3,
    YBMT_Drop = 4,
    YBMT_Fatigue = 5,
    YBMT_Baseinfo = 6,
    YBMT_Playerinfo = 7,
    YBMT_Notice = 8,
    YBMT_ActivityOver = 9,
    YBMT_Count = 10,
}
