namespace Client;

/// <summary>Message boxes that the server opens.</summary>
public class SYSRemoteEventSystem : Singleton<SYSRemoteEventSystem>
{
    public void Init()
    {
    }
}
