namespace Client;

/// <summary>Notices of the server's staff.</summary>
public class SYSNoticeSystem : Singleton<SYSNoticeSystem>
{
    public void Init()
    {
    }
}
