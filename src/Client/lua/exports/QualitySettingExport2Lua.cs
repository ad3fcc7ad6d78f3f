using Client;
using Engine;
using Lua;

namespace Script;

/// <summary>The graphics quality and the device, for scripts.</summary>
public static class QualitySettingExport2Lua
{
    private const int NeverSleep = -1;

    private static int _sleepTimeOut = -2; // as the system is set

    public static int GetCurrentQualityLevel(in LuaArguments a) => a.Return((int)QualityManager.Instance().GetQualityLevel());

    public static void SetQualityLevel(in LuaArguments a) => QualityManager.Instance().SetQualityLevel((QualityLevel)a.Int(1));

    public static int GetGPUName(in LuaArguments a) => a.Return(Device.GraphicsName);

    public static int GetPlatform(in LuaArguments a) => a.Return("Android");

    public static int GetSleepTimeOut(in LuaArguments a) => a.Return(GameLoop.KeepScreenOn ? NeverSleep : _sleepTimeOut);

    public static void SetSleepTimeOut(in LuaArguments a)
    {
        _sleepTimeOut = a.Int(1);
        GameLoop.KeepScreenOn = _sleepTimeOut == NeverSleep;
    }

    /// <summary>Only the editor has a quality of its own.</summary>
    public static void SetEditorQuality(in LuaArguments a)
    {
    }
}
