using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Shared;

namespace Server;

/// <summary>The addresses that the game's settings name, and what each answers.</summary>
internal sealed class WebEndpoints
{
    private const int LongestReport = 2000;
    private const string Resources = "/res/";

    /// <summary>Here a player's game shows the server's secret.</summary>
    public const string Platform = "/platform";

    private readonly ServerOptions _options;
    private readonly World _world;
    private readonly int _gamePort;
    private readonly Dictionary<string, Func<HttpRequest, string, WebReply>> _endpoints;

    public WebEndpoints(ServerOptions options, World world, int gamePort)
    {
        (_options, _world, _gamePort) = (options, world, gamePort);
        _endpoints = new()
        {
            ["/entrance"] = (request, _) => Entrance(request),
            ["/characters"] = (_, body) => Characters(body),
            ["/charinfo"] = (request, _) => ServersWithCharacter(request),
            ["/logindays"] = (request, _) => LoginDays(request),
            ["/anniversary"] = (_, _) => WebReply.Json("""{"data":{"state":true}}"""),
            ["/records"] = (_, body) => Asked(body, (turn, form) => RecordAddress.Answer(turn.World, form)),
            ["/battlerecord.php"] = (_, body) => Asked(body, (turn, form) => RecordAddress.Answer(turn.World, form)),
            ["/brecordcenter/get_brecord_body"] = (_, body) => Asked(turn => RecordAddress.Body(turn.World, body)),
            ["/cupteam"] = (_, body) => Asked(body, CupTeamAddress.Answer),
            ["/social"] = (request, _) => WebReply.Text(string.Concat(TextsFor(request).All("social"))),
            ["/friends"] = (_, body) => Asked(body, (turn, form) => WebReply.Json(PlatformAddress.Friends(turn, form))),
            [Platform] = (request, body) => Asked(body, (turn, form) =>
                PlatformAddress.Answer(turn, $"http://{Reached(request)}", form) is { } answer
                    ? WebReply.Json(answer)
                    : Refused(Platform)),
            ["/statistics"] = Report,
            ["/dispatch"] = Report,
            ["/crash"] = Report,
            ["/push"] = (_, _) => WebReply.Done,
        };
    }

    /// <summary>What the game must be told to find a server at an address, ready to paste.</summary>
    public static string Settings(string address, double zoneHours) => FormattableString.Invariant($$"""
        LocalData.json
          "EntranceUrl": "{{address}}/entrance",
          "StatisticsUrl": "{{address}}/statistics",
          "GetCharList": "{{address}}/characters",
          "DispatchUrl": "{{address}}/dispatch",
          "AssetBundleUrl": "{{address}}/res/Android/",

        config.ini
        zone={{zoneHours}}
        ENTRANCE_BAKE_URL={{address}}/entrance
        AnniversaryCheckStateUrl={{address}}/anniversary
        BattleRecordUrl={{address}}/records
        GBattleRecordUrl={{address}}/records
        CharInfo={{address}}/charinfo?channel=
        CupTeamUrl={{address}}/cupteam
        FriendUrl_KK={{address}}/friends
        Login_Days={{address}}/logindays?pid={0}&random={1}&sign={2}
        PlatformUrl={{address}}/platform
        PushDataCollectionUrl={{address}}/push

        Updates ("UpdateUab") come only from https addresses, or from the player's own machine. Turn them on only if you
        trust the server: nobody else vouches for the scripts, tables and pictures that it sends. Build the content of
        game and server with the same TEXT_KEY, or the game stops at its start with code 1035.
        """);

    public WebReply Answer(HttpRequest request, string body)
    {
        var path = request.Path.Value!;
        return _endpoints.TryGetValue(path, out var endpoint) ? endpoint(request, body)
            : path.StartsWith("/ann/", StringComparison.Ordinal) ? Announcement(request)
            : path.StartsWith(Resources, StringComparison.Ordinal) ? ResourceFile(path[Resources.Length..])
            : path.StartsWith("/cards/", StringComparison.Ordinal) || path.StartsWith("/heads/", StringComparison.Ordinal)
                ? Picture(path)
            : WebReply.NotFound;
    }

    /// <summary>As it was sent: the framework's own reading throws where a name looks foreign and isn't.</summary>
    public static HostString HostOf(HttpRequest request) => new(request.Headers.Host.ToString());

    // Behind a router or a proxy the server doesn't know its own address, but whoever asks has found it.
    private static HostString Reached(HttpRequest request) =>
        HostOf(request) is { HasValue: true } host ? host
            : new($"{request.HttpContext.Connection.LocalIpAddress}", request.HttpContext.Connection.LocalPort);

    // The whole world of servers: this one, at the address by which the asker has reached it.
    private WebReply Entrance(HttpRequest request)
    {
        var id = _options.ServerId.ToString(System.Globalization.CultureInfo.InvariantCulture);
        var host = Reached(request);
        var address = $"http://{host}";
        return WebReply.Json(new JsonObject
        {
            ["ServerGroupList"] = new JsonObject
            {
                ["Array"] = new JsonArray(new JsonObject
                {
                    ["GroupID"] = 1,
                    ["GameServer"] = new JsonArray(
                        new JsonObject { ["ID"] = _options.ServerId, ["StartTime"] = "2024-01-01 00:00:00", ["Area"] = 0 }),
                    ["CMMServer"] = new JsonArray(new JsonObject
                    {
                        ["IP"] = host.Host.Trim('[', ']'),
                        ["Port"] = _gamePort,
                        ["State"] = 0,
                    }),
                }),
            },
            ["ServerNames"] = new JsonObject { [id] = TextsFor(request)["server"] },
            ["ServerStates"] = new JsonObject { [id] = 0 },
            ["ResourceUrlList"] = new JsonObject { [id] = address + "/res" },
            ["DefaultServerId"] = id,
            ["cdn_list"] = "",
            ["run_mode"] = "",
            ["AnnouncementUrl"] = address + "/ann/ann.txt",
            ["InstallationDownloadUrl"] = "",
        }.ToJsonString());
    }

    // "ol_-1_ann.txt" is the general announcement, every other one that of a channel.
    private WebReply Announcement(HttpRequest request)
    {
        var isGeneral = request.Path.Value!.EndsWith("/ol_-1_ann.txt", StringComparison.Ordinal);
        return WebReply.Text(
            isGeneral ? string.Concat(TextsFor(request).All("announcement")).Replace(@"\n", "\n", StringComparison.Ordinal) : "");
    }

    private Texts TextsFor(HttpRequest request) =>
        request.Headers.AcceptLanguage is [{ } language, ..] ? new Texts(language.Replace('-', '_')) : _world.Texts;

    // Nothing signs this question, so its answer tells no name.
    private WebReply ServersWithCharacter(HttpRequest request)
    {
        var servers = new JsonObject();
        _world.Ask(turn =>
        {
            if (int.TryParse(request.Query["channel"], out var channel)
                && Account.Players(turn.World, channel, request.Query["account"].ToString()).Any(player => player.HasCharacter))
            {
                servers[$"{_options.ServerId}"] = "1";
            }
        });
        return WebReply.Json(servers.ToJsonString());
    }

    /// <summary>The characters that an account has, so that the server list can show them.</summary>
    private WebReply Characters(string body)
    {
        if (Read(body) is not var (user, channel, sign))
        {
            return WebReply.BadRequest;
        }

        if (!IsSigned(user + channel, _options.CharacterListSalt, sign) || !int.TryParse(channel, out var channelId))
        {
            return Refused("/characters");
        }

        var list = new JsonArray();
        _world.Ask(turn =>
        {
            foreach (var player in Account.Players(turn.World, channelId, user).Where(player => player.HasCharacter))
            {
                list.Add(new JsonArray(user, _options.ServerId, player.Face.playername, Math.Max(1, Power.Of(player))));
            }
        });
        return WebReply.Json(list.ToJsonString());
    }

    private static (string User, string Channel, string Sign)? Read(string body)
    {
        try
        {
            return JsonNode.Parse(body, documentOptions: new() { AllowDuplicateProperties = false }) is JsonObject asked
                && asked["userid"] is { } user && asked["channelid"] is { } channel
                ? ($"{user}", $"{channel}", $"{asked["sign"]}")
                : null;
        }
        catch (Exception unreadable) when (unreadable is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    private WebReply LoginDays(HttpRequest request)
    {
        var id = request.Query["pid"].ToString();
        if (!IsSigned(id + request.Query["random"], _options.LoginDaysSalt, request.Query["sign"]))
        {
            return Refused("/logindays");
        }

        var days = 0;
        _world.Ask(turn => days =
            int.TryParse(id, out var number) && turn.World.Players.Find(number) is { } player ? Daily.DaysHere(player) : 0);
        return WebReply.Text($"{days}");
    }

    // The form is read before it comes to the world's thread, where all players wait.
    private WebReply Asked(string body, Func<Turn, Dictionary<string, string>, WebReply> answer)
    {
        var form = Form(body);
        return Asked(turn => answer(turn, form));
    }

    private WebReply Asked(Func<Turn, WebReply> answer)
    {
        var reply = WebReply.NotFound;
        _world.Ask(turn => reply = answer(turn));
        return reply;
    }

    private WebReply Report(HttpRequest request, string body)
    {
        var report = request.QueryString + body;
        _options.LogForStrangers($"{request.Path} {report[..Math.Min(report.Length, LongestReport)]}");
        return WebReply.Done;
    }

    // Only what the game downloads: the lists, and the bundles by their names.
    private static WebReply ResourceFile(string path)
    {
        var name = Path.GetFileName(path);
        var file = path.Contains("/dlcs/", StringComparison.Ordinal) ? Path.Combine(PlayFolder.Bundles, name)
            : name is "V.txt" or "uabVersion.txt" || Path.GetExtension(name) == ".list" ? Path.Combine(PlayFolder.Path, name)
            : null;
        return file is not null && !IsElsewhere(name) && File.Exists(file)
            ? new WebReply([], "application/octet-stream") { File = file }
            : WebReply.NotFound;
    }

    // Pictures of generals and players, which platforms and their members see.
    private static WebReply Picture(string path)
    {
        var name = Path.GetFileName(path);
        var file = Path.Combine(PlayFolder.BuiltIn, path.Split('/')[1], name);
        return path.Count(letter => letter == '/') == 2 && Path.GetExtension(name) == ".png" && !IsElsewhere(name)
            && File.Exists(file)
            ? new WebReply([], "image/png") { File = file }
            : WebReply.NotFound;
    }

    // On Windows "C:NAME" is a file of whichever folder that drive stands in.
    private static bool IsElsewhere(string name) => name.Contains(':');

    private WebReply Refused(string endpoint)
    {
        _options.LogForStrangers($"{endpoint}: wrong signature");
        return WebReply.Forbidden;
    }

    private static Dictionary<string, string> Form(string body) =>
        body.Split('&', StringSplitOptions.RemoveEmptyEntries).Select(pair => pair.Split('=', 2)).Where(pair => pair.Length == 2)
            .GroupBy(pair => WebUtility.UrlDecode(pair[0]), pair => WebUtility.UrlDecode(pair[1]))
            .ToDictionary(group => group.Key, group => group.Last());

    // The game signs with MD5, and this must read what it sends.
#pragma warning disable CA5351
    private static bool IsSigned(string text, string? salt, string? sign) =>
        salt is null || string.Equals(Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(text + salt))), sign,
            StringComparison.OrdinalIgnoreCase);
#pragma warning restore CA5351
}
