using System.Security.Cryptography;
using System.Text;

namespace Client;

/// <summary>MD5 digests as lower-case hexadecimal text.</summary>
public static class Md5Sum
{
    public static string Calc(string input) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input)));

    public static string Calc(Stream stream) => Convert.ToHexStringLower(MD5.HashData(stream));

    public static string GetMD5HashFromFile(string fileName)
    {
        try
        {
            using FileStream file = File.OpenRead(fileName);
            return Calc(file);
        }
        catch (Exception failure)
        {
            throw new IOException("GetMD5HashFromFile() fail,error:" + failure.Message, failure);
        }
    }
}
