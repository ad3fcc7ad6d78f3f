namespace Client;

/// <summary>The game servers: their names, states and gateways, and the one that the player chose.</summary>
public class SYSServerSystem
{
    public static SYSServerSystem? ms_kInstance;
    public static bool IsJson;
    public bool BeConnectLan;

    public string DefaultServerId { get; set; } = "";

    public static SYSServerSystem Instance() => ms_kInstance ??= new SYSServerSystem();
    public void LoginOutServer() => Unfinished.Request();
}
