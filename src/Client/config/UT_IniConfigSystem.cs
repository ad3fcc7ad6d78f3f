using System.Globalization;
using System.Text;
using Engine;
using Shared;

namespace Client;

/// <summary>The settings that come with the game data: web addresses, limits, prices and switches, by section and key.</summary>
public class UT_IniConfigSystem : Singleton<UT_IniConfigSystem>
{
    /// <summary>One setting.</summary>
    public class IniConfigData
    {
        public string m_strKey = "";
        public string m_strValue = "";
    }

    /// <summary>The settings of a section, in the order in which they first came.</summary>
    public class IniConfigList
    {
        public List<IniConfigData> m_kList = [];
    }

    private const string Bundle = "ini.uab";

    public Dictionary<string, IniConfigList> m_kItems = [];

    /// <summary>Settings that the program which starts the game knows better than any file.</summary>
    public static Dictionary<(string Section, string Key), string> Overrides { get; } = [];

    public void Load(string name)
    {
        EngineLog.Info($"开始加载 包名{Bundle},文件名{name}.ini");
        byte[]? bytes = TVG.ResourceMgr.SyncLoadAssetFromTextBundle(Bundle, name + ".ini");
        if (bytes is null)
        {
            DebugEx.Log("没有下载到资源");
            return;
        }

        DebugEx.Log("下载到了资源");
        Parse(bytes);
        foreach (var ((section, key), value) in Overrides)
        {
            Set(section, key, value);
        }
    }

    /// <summary>Reads the developers' own file, where the asset tree lies beside the game.</summary>
    public void LoadSdkConfig(string folder)
    {
        string file = $"{Device.DataFolder}/AssetResources/ExternalResource/{folder}/INI/sdk_config.ini";
        if (File.Exists(file))
        {
            Parse(File.ReadAllBytes(file));
        }
    }

    public void LoadFromAsset(string text) => Parse(Encoding.UTF8.GetBytes(text));

    public bool Set(string section, string key, string value)
    {
        if (string.IsNullOrEmpty(section) || string.IsNullOrEmpty(key))
        {
            return false;
        }

        if (!m_kItems.TryGetValue(section, out IniConfigList? list))
        {
            m_kItems[section] = list = new IniConfigList();
        }

        IniConfigData? data = list.m_kList.Find(item => item.m_strKey == key);
        if (data is null)
        {
            list.m_kList.Add(data = new IniConfigData { m_strKey = key });
        }

        data.m_strValue = value;
        return true;
    }

    public bool Get(string section, string key, out string value)
    {
        IniConfigData? data = string.IsNullOrEmpty(section) || string.IsNullOrEmpty(key)
            ? null
            : m_kItems.GetValueOrDefault(section)?.m_kList.Find(item => item.m_strKey == key);
        value = data?.m_strValue ?? "";
        return data is not null;
    }

    /// <summary>The setting, or an empty text when it is missing.</summary>
    public string GetText(string section, string key) => Get(section, key, out string value) ? value : "";

    public int GetIntValue(string section, string key, int defaultValue) =>
        Get(section, key, out string value)
            && int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)
            ? number
            : defaultValue;

    public string GetUrl(string key)
    {
        if (!Get("Url", key, out string value))
        {
            DebugEx.LogError("GetUrl is null. Key: " + key);
        }

        return value;
    }

    private void Parse(byte[] bytes)
    {
        foreach (var (section, key, value) in SettingLines.Read(bytes))
        {
            Set(section, key, value);
        }

        EngineLog.Info("加载到的资源");
    }
}
