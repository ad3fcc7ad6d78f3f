using System.Collections;
using System.Globalization;
using System.Text.Json.Nodes;
using Engine;
using TVG;

namespace Client;

/// <summary>The player's data that web endpoints know or want.</summary>
public partial class PlayerData
{
    public int m_iLoginDays = -1;

    private const int WebTimeout = 10;

    private bool bFXNewState;
    private bool bHidePhoneNumber;

    public void GetPlayerLoginDays() => Game.Instance()?.RunRoutine(DownLoadCharLoginDayslInfo());

    public bool IsHidePhoneNumber() => bHidePhoneNumber;

    public void SetFXNewState(bool bFlag) => bFXNewState = bFlag;

    public bool IsFXNewState() => bFXNewState;

    /// <summary>Does nothing; kept for scripts and platforms that know it by name.</summary>
    public void OnRequestFXCheckState()
    {
    }

    /// <summary>Hides the customer service where the channel has its own.</summary>
    public void InitHideFlag()
    {
        var channel = Game.Instance()!.GetSdk()!.GetChannelType().ToString(CultureInfo.InvariantCulture);
        bHidePhoneNumber = UT_IniConfigSystem.Instance().GetText("Audit", "FXHideChannel").Split('|').Contains(channel);
    }

    public IEnumerator RequestFXCheckState(string player_id)
    {
        InitHideFlag();
        yield return null;
        if (bHidePhoneNumber)
        {
            yield break;
        }

        var time = UT_TimeSystem.Instance().GetServerTime();
        var key = UT_IniConfigSystem.Instance().GetText("Misc", "FX_KEY");
        var url = $"{UT_IniConfigSystem.Instance().GetUrl("FXCHECKSTATEUrl")}player_id={player_id}&time={time}&sign={Md5Sum.Calc($"{player_id}|{time}|{key}")}";
        using var request = new HttpRequest(url, HttpRequest.RequestMethod.GET, null, WebTimeout);
        yield return request.Send();
        if (!request.Success || string.IsNullOrEmpty(request.Text))
        {
            DebugEx.LogError(url + "--no receive data");
        }
        else
        {
            var code = (JsonText.ParseNode(request.Text) as JsonObject)?["code"]?.ToString();
            bFXNewState = code == "1";
            DebugEx.Log($"FXCheckStateResult: player_id: {player_id}, code: {code}");
        }

        bFXNewState &= !bHidePhoneNumber;
    }

    public IEnumerator _SendPushData(string accountid, int serverid, int playerid)
    {
        var sdk = Game.Instance()!.GetSdk()!;
        var token = sdk.CallSdkMethodReturnString("GetPushToken");
        if (string.IsNullOrEmpty(token))
        {
            yield break;
        }

        var url = $"{UT_IniConfigSystem.Instance().GetUrl("PushDataCollectionUrl")}?device=0&channel={sdk.GetChannelType()}"
            + $"&account={Uri.EscapeDataString(accountid)}&server={serverid}&pid={playerid}&token={Uri.EscapeDataString(token)}";
        using var request = new HttpRequest(url, HttpRequest.RequestMethod.GET, null, WebTimeout);
        yield return request.Send();
        if (request.Success)
        {
            ConfigSystem.Instance().SetString(ConfigSystem.ConfigType.HashedPushToken, Md5Sum.Calc(token));
            DebugEx.Log("push done");
        }
    }

    private IEnumerator DownLoadCharLoginDayslInfo()
    {
        var id = GetPlayerID().ToString(CultureInfo.InvariantCulture);
        var random = Chance.Range(1, 10000).ToString(CultureInfo.InvariantCulture);
        var sign = Md5Sum.Calc(id + random + UT_IniConfigSystem.Instance().GetText("LoginDays", "Salt"));
        var url = string.Format(CultureInfo.InvariantCulture, UT_IniConfigSystem.Instance().GetUrl("Login_Days"), id,
            random, sign);
        DebugEx.Log(url);
        using var call = WebCall.Get(url);
        yield return call;
        DebugEx.Log("get the detail palyer day data:\n" + call.Text);
        if (!string.IsNullOrEmpty(call.Text))
        {
            m_iLoginDays = int.TryParse(call.Text, CultureInfo.InvariantCulture, out var days) ? days : 0;
        }
    }
}
