using System.Collections;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// The platform's side on a computer: a small account service that the SDK interface calls as it would call a phone's. It
/// offers the local server's accounts, or logs in with the one picked beforehand or used last, and answers in a later frame.
/// </summary>
[ClosedToScripts]
public sealed partial class LocalAccounts : INativeBridge, INamedCalls
{
    public const int LongestName = 24;

    private const string OwnNames = "LocalAccounts";
    private const string LastName = "LocalAccount";

    private static readonly string[] _serverAccounts = ["new", "demo", "early", "rival", "barred"];

    private readonly LocalFriends _friends = new();
    private readonly Dictionary<string, Func<object?[], object?>> _methods;
    private UILocalAccounts? _view;
    private string? _own;
    private bool _isWaiting;

    public LocalAccounts()
    {
        _methods = new()
        {
            ["HasLogout"] = _ => true,
            ["SdkLogin"] = _ => Ask(),
            ["SdkLogout"] = _ => LogOut(),
            ["SdkHasExit"] = _ => false,
            ["SdkExit"] = _ => Answer("OnSdkExit", 0),
            ["SdkEnterGame"] = _ => Do(Greet),
            ["SdkGetChannelType"] = _ => Channel,
            ["SdkGetGameID"] = _ => 0,
            ["ShowAlertDialogOkCancel"] = ShowAlert,
            ["loadWebView"] = OpenPage,
        };
        _named = NamedCalls();
    }

    /// <summary>The distribution channel to report, which decides the edition.</summary>
    public int Channel { get; init; }

    /// <summary>The local server takes the secret that other machines must know for the session.</summary>
    internal static string Session => Environment.GetEnvironmentVariable("LOGIN_SECRET") ?? "";

    /// <summary>Logs in next without asking; used once, so that a player can change the account afterwards.</summary>
    public string? Picked { get; set; }

    /// <summary>
    /// Another game runs on this machine, most likely as the account used last:
    /// this one's player is asked who he is.
    /// </summary>
    public bool IsSecond { get; set; }

    /// <summary>The accounts that players made here, the latest first, and those that a server has for its own machine.</summary>
    public static IEnumerable<string> Names =>
        Prefs.Latest(OwnNames).Split('|', StringSplitOptions.RemoveEmptyEntries).Union(ServerAccounts);

    /// <summary>A server on another machine has none for this one.</summary>
    public static IEnumerable<string> ServerAccounts =>
        Uri.TryCreate(Game.Instance()?.Data?.EntranceUrl, UriKind.Absolute, out var entrance) && !entrance.IsLoopback
            ? []
            : _serverAccounts;

    /// <summary>Letters, digits, "-" and "_".</summary>
    public static bool IsName(string name) =>
        name.Length is > 0 and <= LongestName && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_');

    public bool TryCall(string className, string method, object?[] arguments, out object? result)
    {
        result = _methods.GetValueOrDefault(method)?.Invoke(arguments);
        return true;
    }

    public void LogIn(string name)
    {
        if (!Names.Contains(name))
        {
            Prefs.Set(OwnNames, $"{name}|{Prefs.Latest(OwnNames)}");
        }

        _own = name;
        if (!IsSecond)
        {
            Prefs.Set(LastName, name);
        }

        Prefs.Save();

        Answer("OnSdkLoginResult", 0, name);
        if (Channels.IsKakao(Channel))
        {
            _friends.Ask(Channel, name, "CheckUserState", Tell);
        }
    }

    // Friends are known from the start, whatever screen wants them first.
    private void Greet()
    {
        if (Channels.IsKakao(Channel))
        {
            Array.ForEach(["OvKakaoGetFriends", "OvKakaoGetUserInfo", "OvKakaoGetGiftActions"], method => Hear(method, []));
        }
    }

    /// <summary>The player closed the list of accounts.</summary>
    public void Cancel() => Answer("OnSdkLoginResult", 1);

    private object? LogOut()
    {
        _own = null;
        if (!IsSecond)
        {
            Prefs.Delete(LastName);
        }

        Answer("OnSdkLogout", 0);

        // On the login screen the player wants another account at once. From elsewhere he comes to that screen first.
        return Game.Instance()?.GetCurScene() == ELevel.LVL_Start ? Ask() : null;
    }

    private object? Ask()
    {
        var name = Picked ?? _own ?? (IsSecond ? "" : Prefs.Text(LastName));
        Picked = null;
        if (name.Length > 0)
        {
            LogIn(name);
        }
        else if (!_isWaiting && _view == null)
        {
            Callbacks.Run(ShowView());
        }

        return null;
    }

    // The announcement asks for the login as it opens; one window at a time is enough.
    private IEnumerator ShowView()
    {
        _isWaiting = true;
        while (Scenes.All<UIAnn>().Length > 0)
        {
            yield return null;
        }

        _isWaiting = false;
        _view = TVG.ResourceMgr.SyncLoadResource("ForceBuildIn/UI_Accounts_Prefab", true, false)?.Get<UILocalAccounts>();
        if (_view == null)
        {
            Answer("OnSdkLoginResult", 2);
        }
        else
        {
            _view.Show(this);
        }
    }

    private static object? Answer(string callback, int code, string name = "")
    {
        Callbacks.Send(callback, code, new Dictionary<string, object>
        {
            ["msg"] = "",
            ["uid"] = name,
            ["sid"] = Session,
            ["ovUname"] = $"{name}@{Device.Name}",
            ["Ipv4"] = "",
            ["isNewUser"] = "false",
            ["line_id"] = name,
            ["line_name"] = name,
            ["line_profile_url"] = "",
            ["popup_message"] = "",
            ["is_popup"] = false,
        });
        return null;
    }
}
