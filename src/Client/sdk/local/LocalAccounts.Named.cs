using System.Security.Cryptography;
using Engine;
using Shared;

namespace Client;

/// <summary>What the platform does when it is asked by a method's name.</summary>
public sealed partial class LocalAccounts
{
    private const string Transfers = "LocalTransfer:";
    private const int SaltLength = 16, HashLength = 32, HashRounds = 100_000;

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
            _friends.Ask(Channel, Game.Instance()!.GetSdk()!.Data.SdkUId, method, arguments);
        }

        return null;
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

    private static void OpenHelp(UIHelp.HelpItem page) =>
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, (int)page, 0, null, null);

    private Dictionary<string, Func<object?[], object?>> NamedCalls() => new()
    {
        ["HasFacebook"] = _ => HasFacebook,

        // The Japanese edition has the shop's law and the transfer of accounts behind these.
        ["HasForum"] = _ => UIConfigForSDK.IsJapanese,
        ["HasDoSomething4"] = _ => UIConfigForSDK.IsJapanese,
        ["LotteryShare"] = words => Do(() => Share($"{words[0]}", $"{words[1]}")),
        ["SdkInheritSet"] = words => Do(() => KeepTransfer($"{words[0]}", $"{words[1]}", $"{words[2]}")),
        ["SdkInheritInput"] = words => Do(() => Transfer($"{words[0]}", $"{words[1]}")),
        ["DoSomething1"] = _ => Do(() => OpenOnKakao(UIHelp.HelpItem.HI_ShopLaw)),
        ["DoSomething2"] = _ => Do(() => OpenOnKakao(UIHelp.HelpItem.HI_Privacy)),
        ["DoSomething3"] = _ => Channels.IsUs(Channel) ? LogOut() : Do(() => SYSInfoSystem.ToastKey("Platform_NoForum")),
    };

    private static object? Do(Action act)
    {
        act();
        return null;
    }

    private void OpenOnKakao(UIHelp.HelpItem page)
    {
        if (Channels.IsKakao(Channel))
        {
            OpenHelp(page);
        }
    }

    // A computer has no other apps to share with, but its own folder of pictures.
    private void Share(string target, string picture)
    {
        var folder = PictureFolder
            ?? Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.Create);
        if (target != "localsave" || folder.Length == 0 || !File.Exists(picture))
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

    /// <summary>A password for taking an account over: only what it leads to is kept.</summary>
    private static void KeepTransfer(string password, string again, string id)
    {
        if (password != again)
        {
            SYSInfoSystem.ToastKey("Transfer_Differs");
            return;
        }

        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        Prefs.Set(Transfers + id, Convert.ToHexString(salt) + Convert.ToHexString(Hash(password, salt)));
        Prefs.Save();
        SYSInfoSystem.ToastKey("Transfer_Kept");
    }

    private void Transfer(string id, string password)
    {
        var kept = Prefs.Text(Transfers + id);
        if (kept.Length == 2 * (SaltLength + HashLength) && Convert.FromHexString(kept) is var bytes
            && CryptographicOperations.FixedTimeEquals(Hash(password, bytes[..SaltLength]), bytes.AsSpan(SaltLength)))
        {
            LogIn(id);
            SYSInfoSystem.ToastKey("Transfer_Done");
        }
        else
        {
            SYSInfoSystem.ToastKey("Transfer_Wrong");
        }
    }

    private static byte[] Hash(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, HashRounds, HashAlgorithmName.SHA256, HashLength);
}
