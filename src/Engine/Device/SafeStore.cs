using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Keeps sign-in data encrypted, each text bound to its name. The key is random, made on this machine, and stands in a file that
/// only the user can read: it protects copies and backups of the store, not against programs that run as the same user.
/// </summary>
public static class SafeStore
{
    private const int NonceSize = 12;
    private const int TagSize = 16;

    private static string DataPath => Path.Combine(Device.PersistentFolder, "credentials.json");

    private static string KeyPath => Path.Combine(Device.PersistentFolder, "credentials.key");

    /// <summary>Null when there is none, or it can't be decrypted here.</summary>
    public static string? Get(string name)
    {
        try
        {
            if (!Read().TryGetValue(name, out var stored) || !File.Exists(KeyPath))
            {
                return null;
            }
            var bytes = Convert.FromBase64String(stored);
            if (bytes.Length < NonceSize + TagSize)
            {
                return null;
            }
            using var cipher = new AesGcm(File.ReadAllBytes(KeyPath), TagSize);
            var plain = new byte[bytes.Length - NonceSize - TagSize];
            cipher.Decrypt(bytes.AsSpan(0, NonceSize), bytes.AsSpan(NonceSize + TagSize), bytes.AsSpan(NonceSize, TagSize), plain,
                Encoding.UTF8.GetBytes(name));
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or FormatException
            or CryptographicException)
        {
            EngineLog.Warning($"The stored sign-in data can't be read: {e.Message}");
            return null;
        }
    }

    /// <summary>Answers whether it has been stored.</summary>
    public static bool Set(string name, string value)
    {
        try
        {
            var plain = Encoding.UTF8.GetBytes(value);
            var bytes = new byte[NonceSize + TagSize + plain.Length];
            RandomNumberGenerator.Fill(bytes.AsSpan(0, NonceSize));
            using (var cipher = new AesGcm(Key(), TagSize))
            {
                cipher.Encrypt(bytes.AsSpan(0, NonceSize), plain, bytes.AsSpan(NonceSize + TagSize),
                    bytes.AsSpan(NonceSize, TagSize), Encoding.UTF8.GetBytes(name));
            }
            var all = ReadOrStartAnew();
            all[name] = Convert.ToBase64String(bytes);
            SafeFile.Write(DataPath, JsonSerializer.SerializeToUtf8Bytes(all), true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException)
        {
            EngineLog.Error($"Sign-in data can't be stored: {e.Message}");
            return false;
        }
    }

    public static void Delete(string name)
    {
        try
        {
            var all = ReadOrStartAnew();
            if (all.Remove(name))
            {
                SafeFile.Write(DataPath, JsonSerializer.SerializeToUtf8Bytes(all), true);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"Sign-in data can't be deleted: {e.Message}");
        }
    }

    private static byte[] Key()
    {
        if (File.Exists(KeyPath) && File.ReadAllBytes(KeyPath) is { Length: 32 } known)
        {
            return known;
        }
        var key = RandomNumberGenerator.GetBytes(32);
        SafeFile.Write(KeyPath, key, true);
        return key;
    }

    private static Dictionary<string, string> Read() =>
        File.Exists(DataPath) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(DataPath)) ?? [] : [];

    private static Dictionary<string, string> ReadOrStartAnew()
    {
        try
        {
            return Read();
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
