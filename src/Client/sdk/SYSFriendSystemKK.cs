namespace Client;

/// <summary>The friends of the Kakao platform.</summary>
public class SYSFriendSystemKK : Singleton<SYSFriendSystemKK>
{
    public void Init()
    {
    }

    public void Update()
    {
    }
}
