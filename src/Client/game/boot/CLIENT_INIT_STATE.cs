namespace TVG.Game;

/// <summary>The boot step that runs, or that set the state last.</summary>
public enum CLIENT_INIT_STATE
{
    CIS_NONE = 0,
    CIS_Start = 1,
    CIS_Init_Finish = 2,
    ExtractAssets = 3,
    GetServerInfo = 4,
    LoginSdkAccount = 5,
    QueryAccount = 6,
    CheckVersion = 7,
    DownloadUabList = 8,
    DownloadUab = 9,
    DecompressUab = 10,
    GetAnnouncement = 11,
    InitSystem = 12,
    CheckNetworkType = 13,
}
