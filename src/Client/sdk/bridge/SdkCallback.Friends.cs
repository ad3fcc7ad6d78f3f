using System.Globalization;

namespace Client;

/// <summary>The answers about friends, which go on to the two friend systems.</summary>
public partial class SdkCallback
{
    // The device's log cuts longer lines.
    private const int LogPiece = 200;

    private static SYSFriendSystemKK Kakao => SYSFriendSystemKK.Instance();

    private static SYSFriendSystem_Line Line => SYSFriendSystem_Line.Instance();

    public void OnSdkGetFriends(string json)
    {
        LogInPieces(json);
        var answer = Read(nameof(OnSdkGetFriends), json);
        if (answer.Code == 0)
        {
            var data = answer.Data;
            Kakao.UpdateFriends(data.GetProperty("friends"), data.GetProperty("appfriends"), data.GetProperty("giftRankInfo"),
                data.GetProperty("activityInfo"));
        }

        Report(answer);
    }

    public void OnSdkGetUserInfo(string json)
    {
        LogInPieces(json);
        var answer = Read(nameof(OnSdkGetUserInfo), json);
        if (answer.Code == 0)
        {
            Kakao.UpdateUserInfo(answer.Data.GetProperty("data"));
        }

        Report(answer);
    }

    public void OnSdkGetGiftActions(string json)
    {
        LogInPieces(json);
        var answer = Read(nameof(OnSdkGetGiftActions), json);
        if (answer.Code == 0)
        {
            Kakao.UpdateGifts(answer.Data.GetProperty("data"));
        }

        Report(answer);
    }

    public void OnSdkDoGiftRequestAction(string json)
    {
        var answer = Read(nameof(OnSdkDoGiftRequestAction), json);
        DebugEx.Log("OnSdkDoGiftRequestAction:" + json);
        Kakao.OnRespondRequestGift(answer.Text("friendId"), answer.Data.GetProperty("actionTypeCode").GetInt32(), answer.Code,
            answer.Message);
        if (answer.Code is 0 or 2)
        {
            DebugEx.Log(answer.Code == 0 ? "SDK request succeeded." : "SDK ask succeeded.");
        }
        else
        {
            DebugEx.LogError("SDK request failed!");
        }

        Report(answer);
    }

    public void OnSdkDoGiftResponseAction(string json)
    {
        var answer = Read(nameof(OnSdkDoGiftResponseAction), json);
        DebugEx.Log("OnSdkDoGiftResponseAction:" + json);
        Kakao.OnRespondGetGift(answer.Text("itemId"), int.Parse(answer.Text("playerId"), CultureInfo.InvariantCulture),
            answer.Code, answer.Message);
        Report(answer);
    }

    public void OnSdkInviteFriend(string json)
    {
        DebugEx.Log("OnSdkInviteFriend:" + json);
        var answer = Read(nameof(OnSdkInviteFriend), json);
        Kakao.OnRespondInviteFriend(answer.Text("friendId"), answer.Code, answer.Message);
        Report(answer);
    }

    public void OnSdkSendMessage(string json)
    {
        var answer = Read(nameof(OnSdkSendMessage), json);
        DebugEx.Log("OnSdkSendMessage:" + json);
        Kakao.OnRespondMessage(answer.Code, answer.Message);
        Report(answer);
    }

    public void OnSdkUnRegister(string json)
    {
        var answer = Read(nameof(OnSdkUnRegister), json);
        Kakao.OnRespondUnregister(answer.Code, answer.Message);
        if (answer.Code == 0)
        {
            ConfigSystem.Instance().SetString(ConfigSystem.ConfigType.Account_AccountID, "");
        }
    }

    public void OnSdkRecoveryUserInfo(string json)
    {
        var answer = Read(nameof(OnSdkRecoveryUserInfo), json);
        Kakao.OnRespondRecovery(answer.Code, answer.Message);
    }

    public void OnSdkLoginValidityCheck(string json) => PassOn(nameof(OnSdkLoginValidityCheck), json, Line.OnLoginValidityCheck);
    public void OnSdkGetAppFriends(string json) => PassOn(nameof(OnSdkGetAppFriends), json, Line.OnGetAppFriends);
    public void OnSdkGetInvitableFriends(string json) =>
        PassOn(nameof(OnSdkGetInvitableFriends), json, Line.OnGetInvitableFriends);
    public void OnSdkGetInviteFriends(string json) => PassOn(nameof(OnSdkGetInviteFriends), json, Line.OnInvtieFriend);
    public void OnSdkSendGift(string json) => PassOn(nameof(OnSdkSendGift), json, Line.OnSendGift);
    public void OnSdkReceiveGift(string json) => PassOn(nameof(OnSdkReceiveGift), json, Line.OnReceiveGift);

    private static void PassOn(string callback, string json, Action<int, System.Text.Json.JsonElement> receiver)
    {
        DebugEx.Log(json);
        var answer = Read(callback, json);
        receiver(answer.Code, answer.Data);
    }

    private static void LogInPieces(string json)
    {
        foreach (var piece in json.Chunk(LogPiece))
        {
            DebugEx.Log(new string(piece));
        }
    }
}
