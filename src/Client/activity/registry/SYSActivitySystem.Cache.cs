using System.Globalization;
using System.Text;
using Shared;
using velmorprotocol;

namespace Client;

// What running activities keep on the device: a folder for each activity, in it a file for each player.
public partial class SYSActivitySystem
{
    private const string UnknownSource = "err cache source type";

    private string m_strCachPath = "";

    public string GetActivityCacheDirectoryPath(int nActivityID, int nPlayerID) =>
        System.IO.Path.Combine(m_strCachPath, Name(nActivityID));

    public string GetActivityCacheFilePath(int nActivityID, int nPlayerID) =>
        System.IO.Path.Combine(GetActivityCacheDirectoryPath(nActivityID, nPlayerID), Name(nPlayerID));

    /// <summary>Keeps a text, bytes, what is in a stream, or a record of the protocol.</summary>
    public void WriteActivityCache(int nActivityID, int nPlayerID, object value)
    {
        var file = GetActivityCacheFilePath(nActivityID, nPlayerID);
        Directory.CreateDirectory(GetActivityCacheDirectoryPath(nActivityID, nPlayerID));
        if (!File.Exists(file))
        {
            File.WriteAllBytes(file, []);
        }

        File.WriteAllBytes(file, value switch
        {
            string text => Encoding.UTF8.GetBytes(text),
            byte[] bytes => bytes,
            Stream stream => BytesOf(stream),
            _ when IsRecord(value.GetType()) && new velmorSerializer().Serialize(value) is { Length: > 0 } bytes => bytes,
            _ => throw new ArgumentException(UnknownSource, nameof(value)),
        });
    }

    /// <summary>A record that can't be read is dropped, whatever has damaged it.</summary>
    public object? ReadActivityCache(int nActivityID, int nPlayerID, Type type)
    {
        var file = GetActivityCacheFilePath(nActivityID, nPlayerID);
        if (!File.Exists(file))
        {
            return null;
        }

        if (type == typeof(string))
        {
            return File.ReadAllText(file, Encoding.UTF8);
        }

        if (type == typeof(byte[]))
        {
            return File.ReadAllBytes(file);
        }

        try
        {
            return IsRecord(type) ? new velmorSerializer().Deserialize(type, new ProtoReader(File.ReadAllBytes(file))) : null;
        }
        catch (InvalidDataException bad)
        {
            DebugEx.LogWarning($"The cache of activity {nActivityID} is dropped: {bad.Message}");
            File.Delete(file);
            return null;
        }
    }

    public T? ReadActitityCache<T>(int nActivityID, int nPlayerID) where T : class =>
        (T?)ReadActivityCache(nActivityID, nPlayerID, typeof(T));

    /// <summary>Deletes the files of the given players; without any, everything of the activity.</summary>
    public void ClearActivity(int nActivityID, int[]? kPlayers)
    {
        if (kPlayers is not null)
        {
            Array.ForEach(
                Array.FindAll(Array.ConvertAll(kPlayers, player => GetActivityCacheFilePath(nActivityID, player)), File.Exists),
                File.Delete);
        }
        else if (GetActivityCacheDirectoryPath(nActivityID, 0) is var folder && Directory.Exists(folder))
        {
            Directory.Delete(folder, true);
        }
    }

    /// <summary>Deletes what the other activities have kept on the device.</summary>
    public void ClearAllActivityExcept(HashSet<int> kept)
    {
        foreach (var folder in Directory.Exists(m_strCachPath) ? Directory.GetDirectories(m_strCachPath) : [])
        {
            if (!int.TryParse(System.IO.Path.GetFileName(folder), CultureInfo.InvariantCulture, out var id) || !kept.Contains(id))
            {
                Directory.Delete(folder, true);
            }
        }
    }

    private static string Name(int id) => id.ToString(CultureInfo.InvariantCulture);

    private static bool IsRecord(Type type) => type.Namespace == nameof(velmorprotocol);

    private static byte[] BytesOf(Stream stream)
    {
        var bytes = new byte[stream.Length];
        stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
        return bytes;
    }
}
