namespace Client;

/// <summary>The friends of the Line platform.</summary>
public class SYSFriendSystem_Line : Singleton<SYSFriendSystem_Line>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void GetAppFriends() => Unfinished.Request();
    public void GetInvitableFriends() => Unfinished.Request();
}
