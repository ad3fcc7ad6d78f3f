using System.Text.Json;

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

    /// <summary>Only players of this platform are told what its SDK reports.</summary>
    public void DealErrorMsg(int code, string msg)
    {
        if (code != 0 && CSVUtility.IsKakao())
        {
            Unfinished.Request();
        }
    }

    public void UpdateFriends(JsonElement sdkFriends, JsonElement gameFriends, JsonElement rankInfos, JsonElement activeInfo) => Unfinished.Request();
    public void UpdateUserInfo(JsonElement userInfo) => Unfinished.Request();
    public void UpdateGifts(JsonElement gifts) => Unfinished.Request();
    public void OnRespondGetGift(string itemid, int playerid, int code, string msg) => Unfinished.Request();
    public void OnRespondRequestGift(string kkid, int action, int code, string msg) => Unfinished.Request();
    public void OnRespondInviteFriend(string kkid, int code, string msg) => Unfinished.Request();
    public void OnRespondMessage(int code, string message) => Unfinished.Request();
    public void OnRespondRecovery(int code, string message) => Unfinished.Request();
    public void OnRespondUnregister(int code, string message) => Unfinished.Request();
}
