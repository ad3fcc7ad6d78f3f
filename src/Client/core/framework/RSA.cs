using System.Security.Cryptography;
using System.Text;

namespace TVG;

/// <summary>Decrypts short texts with the developers' private key, which a deployment supplies in its settings.</summary>
public static class RSA
{
    public static string PRI_KEY => Client.UT_IniConfigSystem.Instance().GetText("Developer", "PrivateKey");

    public static string RSADecrypt(string content) => RSADecrypt(PRI_KEY, content);

    public static string RSADecrypt(string privatekey, string content)
    {
        using System.Security.Cryptography.RSA key = System.Security.Cryptography.RSA.Create();
        key.FromXmlString(privatekey);
        return Encoding.UTF8.GetString(key.Decrypt(Convert.FromBase64String(content), RSAEncryptionPadding.Pkcs1));
    }
}
