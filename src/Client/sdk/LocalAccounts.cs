using System.Collections;
using System.Text.Json;
using Engine;

namespace Client;

/// <summary>
/// The platform's side on a computer: a small account service that the SDK interface calls as it would call a phone's. It
/// offers the local server's accounts, or logs in with the one picked beforehand, and answers in a later frame.
/// </summary>
public sealed class LocalAccounts : INativeBridge
{
    public const int LongestName = 24;

    private const string Receiver = "CallbackObject";
    private const string OwnNames = "LocalAccounts";

    private static readonly string[] _serverAccounts = ["demo", "new", "early", "barred"];

    private readonly Dictionary<string, Func<object?>> _methods;

    public LocalAccounts()
    {
        _methods = new()
        {
            ["HasLogout"] = () => true,
            ["SdkLogin"] = Ask,
            ["SdkLogout"] = () => Answer("OnSdkLogout", 0),
            ["SdkHasExit"] = () => false,
            ["SdkExit"] = () => Answer("OnSdkExit", 0),
            ["SdkGetChannelType"] = () => 0,
            ["SdkGetGameID"] = () => 0,
        };
    }

    /// <summary>Logs in next without asking; used once, so that a player can change the account afterwards.</summary>
    public string? Picked { get; set; }

    /// <summary>The server's accounts and those that players made here.</summary>
    public static IEnumerable<string> Names => _serverAccounts.Concat(Prefs.Text(OwnNames).Split('|', StringSplitOptions.RemoveEmptyEntries)).Distinct();

    /// <summary>Letters, digits, "-" and "_".</summary>
    public static bool IsName(string name) => name.Length is > 0 and <= LongestName && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_');

    public bool TryCall(string className, string method, object?[] arguments, out object? result)
    {
        result = _methods.GetValueOrDefault(method)?.Invoke();
        return true;
    }

    public void LogIn(string name)
    {
        if (!Names.Contains(name))
        {
            Prefs.Set(OwnNames, $"{Prefs.Text(OwnNames)}|{name}");
            Prefs.Save();
        }

        Answer("OnSdkLoginResult", 0, name);
    }

    /// <summary>The player closed the list of accounts.</summary>
    public void Cancel() => Answer("OnSdkLoginResult", 1);

    private object? Ask()
    {
        if (Picked is { } name)
        {
            Picked = null;
            LogIn(name);
        }
        else if (TVG.ResourceMgr.SyncLoadResource("ForceBuildIn/UI_Accounts_Prefab", true, false)?.Get<UILocalAccounts>() is { } view)
        {
            view.Show(this);
        }
        else
        {
            Answer("OnSdkLoginResult", 2);
        }

        return null;
    }

    private static object? Answer(string callback, int code, string name = "")
    {
        // The local server takes the secret that other machines must know for the session.
        var data = new Dictionary<string, string> { ["msg"] = "", ["uid"] = name, ["sid"] = Environment.GetEnvironmentVariable("LOGIN_SECRET") ?? "" };
        var json = JsonSerializer.Serialize(new Dictionary<string, object> { ["code"] = code, ["data"] = JsonSerializer.Serialize(data) });
        if (Scenes.Find(Receiver)?.Get<SdkCallback>() is { } receiver)
        {
            receiver.RunRoutine(Deliver(receiver.Owner, callback, json));
        }

        return null;
    }

    private static IEnumerator Deliver(SceneObject receiver, string callback, string json)
    {
        yield return null;
        receiver.SendHere(callback, json);
    }
}
