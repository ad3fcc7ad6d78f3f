namespace Client;

/// <summary>The kinds of client log entries.</summary>
public enum EClientLogType
{
    ECLT_NetwordState = 0,
    ECLT_DownLoadActivity = 1,
    ECLT_HasDownActivitySuccessed = 2,
    ECLT_BrokenReason = 3,
    ECLT_ClickBtnCount = 4,
    ECLT_ErrorLog = 5,
    ECLT_LoadingTime = 6,
    ECLT_DownLoad = 7,
    ECLT_BattleVerify = 8,
    ECLT_Count = 9,
}
