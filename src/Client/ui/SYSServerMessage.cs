namespace Client;

/// <summary>Notices that the server sends as text keys.</summary>
public class SYSServerMessage
{
    public static SYSServerMessage? s_kInstance;

    public static SYSServerMessage Instance() => s_kInstance ??= new SYSServerMessage();

    public void Init()
    {
    }
}
