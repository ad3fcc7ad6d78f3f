namespace Client;

/// <summary>Sizes and times of the connection.</summary>
public static class NetworkDef
{
    public static int ms_nBufferSize = 0x80000;
    public static float ms_fHeartBeatTime = 5f;
}
