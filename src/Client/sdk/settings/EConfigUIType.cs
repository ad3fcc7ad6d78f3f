namespace Client;

/// <summary>The tabs of the settings screen.</summary>
public enum EConfigUIType
{
    ECUT_Setting = 0,
    ECUT_SDK = 1,
    ECUT_Agreement = 2,
    ECUT_Count = 3,
}
