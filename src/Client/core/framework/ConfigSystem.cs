using Engine;

namespace TVG.Game;

/// <summary>The framework's view of the device's settings: the same keys as the game's, read only.</summary>
public partial class ConfigSystem : Singleton<ConfigSystem>
{
    public enum DataType { Int, Float, String, Bool }

    public int GetInt(ConfigType type)
    {
        (DataType kind, string? key) = _entries[(int)type];
        if (kind == DataType.Int)
        {
            return key is null ? 0 : Prefs.Int(key);
        }

        EngineLog.Error("输出类型错误！");
        return 0;
    }
}
