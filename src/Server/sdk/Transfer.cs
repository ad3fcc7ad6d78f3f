using System.Security.Cryptography;
using System.Text;
using Shared;

namespace Server;

/// <summary>
/// The password with which a player brings his account to another device.
/// Devices send a key that they have made of it, and only that key's hash is kept.
/// </summary>
internal sealed class Transfer
{
    public string? hash;

    /// <summary>Null if something else was asked.</summary>
    public static Callback? Answer(PlatformCall call, string method)
    {
        if (method is not ("SdkInheritSet" or "SdkInheritInput"))
        {
            return null;
        }

        var account = Account.Known(call.World, call.Channel, call.User);
        var given = SHA256.HashData(Encoding.UTF8.GetBytes(call.Word(0)));
        var agrees = account.Look<Account>().uid != 0;
        if (agrees && method == "SdkInheritSet")
        {
            Account.DocumentOf(call.World, call.Channel, call.User).Part<Transfer>().hash = Convert.ToHexString(given);
        }
        else if (agrees)
        {
            agrees = account.Look<Transfer>().hash is { } kept
                && CryptographicOperations.FixedTimeEquals(given, Convert.FromHexString(kept));
        }

        return new(method, [], agrees ? EPlatformResult.Done : EPlatformResult.Refused);
    }
}
