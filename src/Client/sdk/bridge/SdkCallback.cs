using System.Globalization;
using System.Text.Json;
using Engine;

namespace Client;

/// <summary>
/// Receives the platform SDK's answers, which come by method name to the object that carries this. Each is a JSON object with
/// a "code", 0 for success, and in "data" the text of a second one.
/// </summary>
public partial class SdkCallback : Component
{
    private const int ChannelWithPackageAddress = 211;
    private const string LocalAddress = "127.0.0.1";

    // Only the SDKs of these channels tell the account's name and whether it is new.
    private static readonly HashSet<int> _channelsWithProfile =
    [
        500, 600, 650, 651, 652, 653, 700, 750, 761, 762, 800, 850, 851, 900, 950, 951, 1000, 1001, 1002, 1003, 1004,
        1300, 1500, 1550, 1551, 1575, 1576, 1577,
    ];

    private static SdkInterface Sdk => Game.Instance()!.GetSdk()!;

    public void OnSdkInitResult(string json)
    {
        DebugEx.Log("SdkCallback - OnSdkInitResult: " + json);
        var answer = Read(nameof(OnSdkInitResult), json);
        if (answer.Code == 0)
        {
            Sdk.Data.IsSdkInited = true;
            if (Sdk.Data.ChannelType == ChannelWithPackageAddress)
            {
                using var package = JsonDocument.Parse(answer.Message);
                Game.Instance()!.Data!.InstallationUrl = package.RootElement.GetProperty("apkurl").ToString();
            }
        }
        else
        {
            DebugEx.LogError("Init SDK failed!");
        }

        Report(answer);
    }

    /// <summary>The answer itself holds the session's secret, so the log doesn't get it.</summary>
    public void OnSdkLoginResult(string json)
    {
        var answer = Read(nameof(OnSdkLoginResult), json);
        switch (answer.Code)
        {
            case 0:
                DebugEx.Log("SDK login succeded.");
                TakeAccount(Sdk.Data, answer);
                break;
            case 1:
                DebugEx.Log("Exit SDK login UI, back to game UI.");
                break;
            default:
                DebugEx.LogError("SDK login failed!");
                break;
        }

        Report(answer);
        SYSFriendSystem_Line.Instance().OnLogin(answer.Code, answer.Data);
        Game.Instance()!.OnSdkResultPullCharDetail();
        TVG.Game.WrappedDataSDK.SdkLogin(answer.Code == 0, SYSLogin.Instance().LoginBeginTime);
    }

    public void OnSdkLogout(string json)
    {
        var answer = Read(nameof(OnSdkLogout), json);
        if (answer.Code == 0)
        {
            var data = Sdk.Data;
            data.IsSdkLogined = false;
            data.SdkUId = "";
            data.SdkSessionId = "";
            Game.Instance()!.switchAccount = true;
            Game.Instance()!.PostLogout();
        }
        else
        {
            DebugEx.LogError("SDK logout failed!");
        }

        Report(answer);
    }

    /// <summary>The answer of the SDK's own exit dialog, where it has one.</summary>
    public void OnSdkExit(string json)
    {
        if (!Sdk.HasExit() || Read(nameof(OnSdkExit), json).Code == 0)
        {
            GameLoop.Quit();
        }
    }

    public void OnSdkCheckUserStateResult(string json)
    {
        DebugEx.Log(json);
        var answer = Read(nameof(OnSdkCheckUserStateResult), json);
        Game.Instance()!.Data!.StatusCode = answer.Code;
        Report(answer);
    }

    public void OnSdkPlayerCenterShown(string json)
    {
        if (Read(nameof(OnSdkPlayerCenterShown), json).Code == 0)
        {
            DebugEx.Log("Show SDK player center succeeded.");
        }
        else
        {
            DebugEx.LogError("Show SDK player center failed!");
        }
    }

    public void OnSdkIsMusicEnabledResult(string json)
    {
        DebugEx.Log("SdkCallback - OnSdkIsMusicEnabledResult: " + json);
        var answer = Parse(json);
        if (answer.Code != 0)
        {
            DebugEx.LogError("sdk ismusicenable failed!");
            return;
        }

        Game.IsMusicOn = answer.Message != "false";
    }

    public void OnAlertDialogReturn(string msg)
    {
        DebugEx.Log("SdkCallback - OnAlertDialogReturn: msg=" + msg);
        Platform.ShowAlertCallback?.Invoke(int.Parse(msg, CultureInfo.InvariantCulture));
    }

    public void OnWechatShareReturned(string resultCode) =>
        DebugEx.Log("SdkCallback - OnWechatShareReturned: resultCode=" + resultCode);

    private static void TakeAccount(TVG.SdkDataBase data, Answer answer)
    {
        var (uid, session) = (answer.Text("uid"), answer.Text("sid"));
        (data.IsSdkLogined, data.SdkUId, data.SdkSessionId) = (true, uid, session);
        (data.SdkUname, data.SdkIpv4, data.SdkIsNewUser) = ("unknown", LocalAddress, "unknown");
        if (_channelsWithProfile.Contains(data.ChannelType))
        {
            data.SdkUname = answer.Text("ovUname");
            data.SdkIsNewUser = answer.Text("isNewUser");
            data.SdkIpv4 = answer.Text("Ipv4") is { Length: > 0 } address ? address : LocalAddress;
        }
    }

    private static void Report(Answer answer) => SYSFriendSystemKK.Instance().DealErrorMsg(answer.Code, answer.Message);

    private static Answer Read(string callback, string json)
    {
        var answer = Parse(json);
        DebugEx.Log($"SdkCallback - {callback}: code={answer.Code}, msg={answer.Message}");
        return answer;
    }

    private static Answer Parse(string json)
    {
        using var envelope = JsonDocument.Parse(json);
        var code = envelope.RootElement.GetProperty("code").GetInt32();
        if (envelope.RootElement.GetProperty("data").GetString() is not { Length: > 0 } text)
        {
            return new Answer(code, "", default);
        }

        using var data = JsonDocument.Parse(text);
        return new Answer(code, data.RootElement.GetProperty("msg").ToString(), data.RootElement.Clone());
    }

    private readonly record struct Answer(int Code, string Message, JsonElement Data)
    {
        public string Text(string key) => Data.GetProperty(key).ToString();
    }
}
