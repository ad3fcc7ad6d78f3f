using System.Text.Json;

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

    /// <summary>Hears of every login on every channel; only this platform's answers hold a profile.</summary>
    public void OnLogin(int code, JsonElement data)
    {
    }

    public void OnLoginValidityCheck(int code, JsonElement data) => Unfinished.Request();
    public void OnGetAppFriends(int code, JsonElement data) => Unfinished.Request();
    public void OnGetInvitableFriends(int code, JsonElement data) => Unfinished.Request();
    public void OnInvtieFriend(int code, JsonElement data) => Unfinished.Request();
    public void OnSendGift(int code, JsonElement data) => Unfinished.Request();
    public void OnReceiveGift(int code, JsonElement data) => Unfinished.Request();
}
