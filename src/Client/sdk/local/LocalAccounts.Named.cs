using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Engine;
using Shared;

namespace Client;

/// <summary>What the platform does when it is asked by a method's name.</summary>
public sealed partial class LocalAccounts
{
    private const int KeyLength = 32, KeyRounds = 100_000;

    private readonly Dictionary<string, Func<object?[], object?>> _named;

    /// <summary>The platform offers the invitations and shares of Facebook.</summary>
    public bool HasFacebook { get; init; }

    /// <summary>Where kept pictures go; a player's own folder for them if none is given.</summary>
    public string? PictureFolder { get; init; }

    public object? Hear(string method, object?[] arguments)
    {
        if (_named.TryGetValue(method, out var run))
        {
            return run(arguments);
        }

        if ((Channels.IsKakao(Channel) && method.StartsWith("OvKakao", StringComparison.Ordinal))
            || (Channels.IsLine(Channel) && method.StartsWith("OvLine", StringComparison.Ordinal)))
        {
            _friends.Ask(Channel, Game.Instance()!.GetSdk()!.Data.SdkUId, method, Tell, arguments);
        }

        return null;
    }

    private void Tell(JsonElement answer)
    {
        var callback = answer.GetProperty("callback").GetString()!;
        if (callback == "OnSdkLogout")
        {
            // The account has been closed: log out here too, so that the player is asked for another one.
            LogOut();
            return;
        }

        Callbacks.Send(callback, answer.GetProperty("code").GetInt32(), answer.GetProperty("data").GetRawText());
    }

    private static object? ShowAlert(object?[] words)
    {
        UIManager.Instance().ShowConfirmAskUI($"{words[1]}", $"{words[2]}", () => Callbacks.Send("OnAlertDialogReturn", "1"),
            () => Callbacks.Send("OnAlertDialogReturn", "0"), $"{words[3]}", null);
        return null;
    }

    private static object? OpenPage(object?[] words)
    {
        Device.OpenUrl($"{words[1]}");
        return null;
    }

    private Dictionary<string, Func<object?[], object?>> NamedCalls() => new()
    {
        ["HasFacebook"] = _ => HasFacebook,

        // The Japanese edition has the shop's law and the transfer of accounts behind these.
        ["HasForum"] = _ => UIConfigForSDK.IsJapanese,
        ["HasDoSomething4"] = _ => UIConfigForSDK.IsJapanese,
        ["LotteryShare"] = words => Do(() => Share($"{words[0]}", $"{words[1]}")),
        ["SdkInheritSet"] = words => Do(() => KeepTransfer($"{words[0]}", $"{words[1]}", $"{words[2]}")),
        ["SdkInheritInput"] = words => Do(() => Transfer($"{words[0]}".Trim(), $"{words[1]}")),
        ["DoSomething1"] = _ => Do(() => ReadOnKakao(static texts => (texts.strUserName, texts.strUserAgreement))),
        ["DoSomething2"] = _ => Do(() => ReadOnKakao(static texts => (texts.strPrivacyName, texts.strPrivacyAgreement))),
        ["SNSBindFacebook"] = _ => Do(static () => SYSInfoSystem.ToastKey("Platform_NoBinding")),
        ["SNSBindGooleplus"] = _ => Do(static () => SYSInfoSystem.ToastKey("Platform_NoBinding")),
        ["DoSomething3"] = _ => Channels.IsUs(Channel) ? LogOut() : Do(() => SYSInfoSystem.ToastKey("Platform_NoForum")),
    };

    private static object? Do(Action act)
    {
        act();
        return null;
    }

    private void ReadOnKakao(Func<CSVAgreementConfig.Item, (string Title, string Text)> page)
    {
        if (Channels.IsKakao(Channel) && UI_Game_Permission_Desc.ChannelAgreements is { } texts)
        {
            var (title, text) = page(texts);
            UIAgreementInfo.Open(title, text, outside: false);
        }
    }

    // A computer has no other apps to share with, but its own folder of pictures.
    private void Share(string target, string picture)
    {
        var folder = PictureFolder
            ?? Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.Create);
        if (target != "localsave" || folder.Length == 0 || !ScriptFiles.IsOpen(picture) || !File.Exists(picture))
        {
            SYSInfoSystem.ToastKey("Platform_NoShare");
            return;
        }

        try
        {
            Directory.CreateDirectory(folder);
            var name = FreeName(folder, picture);
            File.Copy(picture, Path.Combine(folder, name));
            SYSInfoSystem.Toast(ConstString.LanFormat("Platform_Saved", name));
        }
        catch (Exception refused) when (refused is IOException or UnauthorizedAccessException)
        {
            DebugEx.LogWarning(refused.Message);
            SYSInfoSystem.ToastKey("Platform_NotSaved");
        }
    }

    /// <summary>What is on the picture, and when it was taken. None takes the place of another.</summary>
    private static string FreeName(string folder, string picture)
    {
        var subject = $"Picture_{Path.GetFileNameWithoutExtension(picture)}";
        var name = FormattableString.Invariant(
            $"{ConstString.Lan(ConstString.Has(subject) ? subject : "Picture_Any")} {Device.Clock.GetLocalNow():yyyy-MM-dd HH.mm.ss}");
        return Enumerable.Range(1, int.MaxValue).Select(copy => copy == 1 ? $"{name}.png" : $"{name} ({copy}).png")
            .First(free => !File.Exists(Path.Combine(folder, free)));
    }

    /// <summary>A password for taking an account over: the platform keeps it with the account.</summary>
    private void KeepTransfer(string password, string again, string id)
    {
        if (password != again)
        {
            SYSInfoSystem.ToastKey("Transfer_Differs");
            return;
        }

        AskForTransfer("SdkInheritSet", id, password, static () => SYSInfoSystem.ToastKey("Transfer_Kept"));
    }

    private void Transfer(string id, string password) => AskForTransfer("SdkInheritInput", id, password, () =>
    {
        LogIn(id);
        SYSInfoSystem.ToastKey("Transfer_Done");
    });

    private void AskForTransfer(string method, string id, string password, Action then) =>
        _friends.Ask(Channel, id, method, answer =>
        {
            if (answer.GetProperty("code").GetInt32() == (int)EPlatformResult.Done)
            {
                then();
            }
            else
            {
                SYSInfoSystem.ToastKey("Transfer_Wrong");
            }
        }, TransferKey(id, password));

    /// <summary>What goes out in place of the password, which never leaves this device.</summary>
    private static string TransferKey(string id, string password) => Convert.ToHexString(
        Rfc2898DeriveBytes.Pbkdf2(password, Encoding.UTF8.GetBytes(id), KeyRounds, HashAlgorithmName.SHA256, KeyLength));
}
