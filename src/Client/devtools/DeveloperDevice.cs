using System.Security.Cryptography;
using System.Text;

namespace Client;

/// <summary>
/// Makes this machine one of the makers' own: with the file by which the boot knows them,
/// and the key that reads it.
/// </summary>
public static class DeveloperDevice
{
    public static void Mark()
    {
        using var key = System.Security.Cryptography.RSA.Create(2048);
        string word = Guid.NewGuid().ToString("N");
        UT_IniConfigSystem.Overrides[("Developer", "PrivateKey")] = key.ToXmlString(true);
        UT_IniConfigSystem.Overrides[("Developer", "Constant")] = word;
        File.WriteAllText(TVG.Game.DefaultGameInitializer.MarkerPath,
            Convert.ToBase64String(key.Encrypt(Encoding.UTF8.GetBytes(word), RSAEncryptionPadding.Pkcs1)));
    }
}
