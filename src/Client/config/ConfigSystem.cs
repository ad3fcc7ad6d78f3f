using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using Engine;

namespace Client;

/// <summary>The settings that the device keeps between runs, each of a fixed type under a fixed key.</summary>
public partial class ConfigSystem : Singleton<ConfigSystem>
{
    public enum DataType { Int, Float, String, Bool }

    // Switches of one player; his id follows.
    public const string AutoFriend = "AutoFriend";
    public const string AutoBattleCard = "AutoBattleCard";

    private static readonly JsonSerializerOptions _readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public int GetInt(ConfigType type) => GetInt(type, 0);

    public int GetInt(ConfigType type, int defaultValue) => Reads(type, DataType.Int) ? Prefs.Int(Key(type), defaultValue) : 0;

    public string GetString(ConfigType type) => GetString(type, "");

    public string GetString(ConfigType type, string defaultValue) => !Reads(type, DataType.String) ? ""
        : IsProtected(type) ? SafeStore.Get(Key(type)) ?? defaultValue
        : Prefs.Text(Key(type), defaultValue);

    public float GetFloat(ConfigType type) => GetFloat(type, 0);

    public float GetFloat(ConfigType type, float defaultValue) =>
        Reads(type, DataType.Float) ? Prefs.Float(Key(type), defaultValue) : 0;

    public bool GetBool(ConfigType type, bool defaultValue) =>
        Reads(type, DataType.Bool) && GetBoolDynamic(Key(type), defaultValue);

    public void SetInt(ConfigType type, int value)
    {
        if (Writes(type, DataType.Int))
        {
            Prefs.Set(Key(type), value);
        }
    }

    public void SetString(ConfigType type, string value)
    {
        if (!Writes(type, DataType.String))
        {
            return;
        }

        if (IsProtected(type))
        {
            SafeStore.Set(Key(type), value);
        }
        else
        {
            Prefs.Set(Key(type), value);
        }
    }

    public void SetFloat(ConfigType type, float value)
    {
        if (Writes(type, DataType.Float))
        {
            Prefs.Set(Key(type), value);
        }
    }

    public void SetBool(ConfigType type, bool value)
    {
        if (Writes(type, DataType.Bool))
        {
            SetBoolDynamic(Key(type), value);
        }
    }

    public bool GetBoolDynamic(string key, bool defaultValue) => Prefs.Int(key, defaultValue ? 1 : 0) != 0;

    public void SetBoolDynamic(string key, bool value) => Prefs.Set(key, value ? 1 : 0);

    public string GetCharInfo(ConfigType type) => GetString(type);

    public void SetCharInfo(ConfigType type, Dictionary<string, string> value) =>
        SetString(type, JsonSerializer.Serialize(value, _readable));

    /// <summary>Remembers the avatar of the account's character on this server, for the server list.</summary>
    public void UpdateLocalCharInfo()
    {
        if (Game.Instance()?.GetSdk()?.Data is not { SdkUId.Length: > 0 } sdk)
        {
            return;
        }

        string name = $"{sdk.ChannelType}|{sdk.SdkUId}|{GetInt(ConfigType.Account_GameServerID)}";
        string old = GetCharInfo(ConfigType.CharacterInfo);
        DebugEx.LogWarning("strOldCharInfo = " + old);
        Dictionary<string, string> characters = ReadCharInfo(old);
        if (characters.TryAdd(name, PlayerData.Instance().GetCharAvatarID().ToString(CultureInfo.InvariantCulture)))
        {
            DebugEx.LogWarning((old.Length == 0 ? "First character info: " : "New character info: ") + name);
            SetCharInfo(ConfigType.CharacterInfo, characters);
        }

        DebugEx.LogWarning("Character info is present: " + name);
    }

    // A text that is no such object would otherwise stop the main screen and the server list on every start.
    internal static Dictionary<string, string> ReadCharInfo(string text)
    {
        try
        {
            return text.Length == 0 ? [] : JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private static bool Reads(ConfigType type, DataType wanted) => Fits(type, wanted, "输出类型错误！");

    private static bool Writes(ConfigType type, DataType wanted) => Fits(type, wanted, "输入类型错误！");

    private static bool Fits(ConfigType type, DataType wanted, string complaint)
    {
        if (_entries[(int)type].Type == wanted)
        {
            return true;
        }

        DebugEx.LogError(complaint);
        return false;
    }

    // Entries without a key of their own are kept under their name.
    private static string Key(ConfigType type) => _entries[(int)type].Key ?? type.ToString();

    private static bool IsProtected(ConfigType type) => type is ConfigType.SDK_UNAME or ConfigType.SDK_PWD;
}
