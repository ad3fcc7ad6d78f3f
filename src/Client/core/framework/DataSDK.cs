using System.Collections;
using System.Globalization;
using System.Text;
using Client;
using Engine;

namespace TVG.Game;

/// <summary>Signs reports and sends them to the report endpoint.</summary>
public static class DataSDK
{
    private const int Timeout = 10;

    public static string Ticket { get; set; } = "";

    public static string Hid { get; set; } = "";

    public static string LocalId { get; set; } = "";

    public static string DeviceInfo { get; set; } = "";

    public static void Send(Dictionary<string, object> data)
    {
        IGame? game = IGame.Instance();
        string? endpoint = game?.Data?.ClientLogUrl;
        if (game is null || string.IsNullOrEmpty(endpoint))
        {
            return;
        }

        data["hid"] = Hid;
        data["localid"] = LocalId;
        data["ticket"] = Ticket;
        string url = endpoint + Sign(data, UT_IniConfigSystem.Instance().GetText("Statistics", "Salt"));
        EngineLog.Info(url);
        game.RunRoutine(Send(url));
    }

    /// <summary>The signed query; the endpoint checks the signature over exactly this text, so nothing is escaped.</summary>
    public static string Sign(Dictionary<string, object> data, string salt)
    {
        StringBuilder query = new();
        foreach ((string key, object value) in data)
        {
            query.Append(query.Length == 0 ? '?' : '&').Append(CultureInfo.InvariantCulture, $"{key}={value}");
        }

        return $"{query}&sign={Md5Sum.Calc(query + salt)}";
    }

    public static IEnumerator Send(string url)
    {
        using HttpRequest request = new(url, HttpRequest.RequestMethod.GET, null, Timeout);
        yield return request.Send();
    }
}
