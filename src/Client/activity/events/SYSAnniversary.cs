using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using Shared;
using TVG;

namespace Client;

/// <summary>The anniversary's page on the web, and whether something waits there.</summary>
public class SYSAnniversary : Singleton<SYSAnniversary>
{
    private const int SecondsToAnswer = 10;

    /// <summary>The red dot of the main screen's button.</summary>
    public bool ShowTip { get; set; }

    private static UT_IniConfigSystem Settings => UT_IniConfigSystem.Instance();

    private static string Key => Settings.GetText("Anniversary", "EntryKey");

    private static string Platform => Text(Settings.GetIntValue("Misc", "RegionID", 0));

    private static string Player => Text(PlayerData.Instance().GetPlayerID());

    public bool IsOpen() => ELimitIndex.LI_Anniversary.IsOpen();

    public string? GetIconTex() => Settings.Get("Anniversary", "IconTex", out var path) ? path : null;

    public void ReqAnniversaryCheckState()
    {
        if (IsOpen())
        {
            Game.Instance()?.RunRoutine(_reqCheckState());
        }
    }

    public void OpenAnniversaryUrl()
    {
        var address = GetPageAddress();
        Game.Instance()?.GetSdk()?.CallSdkMethod("OpenUrl", address);

        // Whoever reads the log must not be able to open it as this player.
        DebugEx.Log("AnniversaryUrl url: " + address.Split("&sign=")[0]);
    }

    /// <summary>The page, for this player: it is signed, so that nobody opens another's.</summary>
    public string GetPageAddress()
    {
        var servers = SYSServerSystem.Instance();
        var server = servers.GetRealServerID();
        (string Name, string Value)[] query =
        [
            ("platform_id", Platform),
            ("server_id", Text(server)),
            ("role_id", Player),
            ("server_name", servers.GetServerNameByID(server)),
            ("username", PlayerData.Instance().GetPlayerName()),
            ("level", Text(SYSInfoSystem.Instance().GetZhanliLevel())),
            ("sign", Md5Sum.Calc($"{Text(server)}|{Player}|{Key}")),
        ];
        return Settings.GetUrl("AnniversaryUrl")
            + string.Join('&', query.Select(static pair => $"{pair.Name}={Uri.EscapeDataString(pair.Value)}"));
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    private IEnumerator _reqCheckState()
    {
        var address = Settings.GetUrl("AnniversaryCheckStateUrl");
        var body = new JsonObject { ["platform_id"] = Platform, ["role_id"] = Player };
        DebugEx.Log($"AnniversaryCheckStateUrl: {address} | Post Data {body.ToJsonString()}");
        body["sign"] = Md5Sum.Calc($"{Platform}|{Player}|{Key}");
        using var request = new HttpRequest(address, HttpRequest.RequestMethod.PUT, Encoding.UTF8.GetBytes(body.ToJsonString()),
            SecondsToAnswer);
        yield return request.Send();
        if (!request.Success || string.IsNullOrEmpty(request.Text))
        {
            ShowTip = false;
            DebugEx.LogError(address + "--no receive data");
            yield break;
        }

        DebugEx.Log("AnniversaryCheckState receive: " + request.Text);
        if (StateOf(request.Text) is { } isSettled)
        {
            ShowTip = !isSettled;
        }
    }

    private static bool? StateOf(string reply) =>
        (JsonText.ParseNode(reply) as JsonObject)?["data"] is JsonObject data && data["state"] is JsonValue state
        && state.TryGetValue(out bool isSettled) ? isSettled : null;
}
