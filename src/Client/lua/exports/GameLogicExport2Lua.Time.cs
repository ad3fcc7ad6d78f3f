using System.Globalization;
using Client;
using Engine;
using Lua;
using TVG;
using TVG.Game;
using ConfigSystem = Client.ConfigSystem;

namespace Script;

public static partial class GameLogicExport2Lua
{
    private static UT_TimeSystem Clock => UT_TimeSystem.Instance();

    private static UT_IniConfigSystem Ini => UT_IniConfigSystem.Instance();

    private static IGameData Launch => Running().Data ?? throw new InvalidOperationException("the game has no launch data yet");

    public static int GetServerTime(in LuaArguments a) => a.Return(Clock.GetServerTime());

    /// <summary>Seconds from 1970 to a wall time of this device.</summary>
    public static int GetTotalTime(in LuaArguments a) =>
        a.Return(Math.Truncate((Clock.GetTimeFromString(a.String(1)) - DateTime.UnixEpoch.ToLocalTime()).TotalSeconds));

    public static int FormatTimeFormTimestamp(in LuaArguments a) => a.Return(Clock.FormatTimeFormTimestamp(Time(a, 1)));

    public static int GetDiffTime(in LuaArguments a)
    {
        var left = (ulong)Math.Max(0, a.Int(1) - Now());
        return a.Return(a.Int(2, 0) == 1 ? UT_TimeSystem.GetFormatTimeByMin(left) : UT_TimeSystem.GetFormatTime(left));
    }

    public static int GetDiffStartTime(in LuaArguments a) =>
        a.Return(UT_TimeSystem.GetFormatTimeByMin((ulong)Math.Max(0, Now() - a.Int(1))));

    public static int GetServerDeltaTime(in LuaArguments a) => a.Return(Math.Max(0, a.Int(1) - Now()));

    public static int FormatCountDown(in LuaArguments a) => a.Return(Clock.FormatCountdown(a.Int(1), a.Bool(2, false)));

    public static int FormatCountdownPlus(in LuaArguments a) =>
        a.Return(Clock.FormatCountdownPlus(a.Int(1), a.Bool(2, false), a.Bool(3, false)));

    public static int FormatCountdownMutil(in LuaArguments a) => a.Return(Clock.FormatCountdownMutil(a.Int(1), a.Bool(2, false)));

    public static int IsSameDay(in LuaArguments a) =>
        a.Return(a.Count > 1 ? Clock.IsSameDay(Time(a, 1), Time(a, 2)) : Clock.IsSameDay(Time(a, 1)));

    public static int IsUpdatedServerTime(in LuaArguments a) => a.Return(Clock.IsUpdatedServerTime());

    public static int GetRegionID(in LuaArguments a) => a.Return(Clock.m_RegionID);

    public static void AddTimer(in LuaArguments a)
    {
        if (a.Find<SceneObject>(1) is { } owner && a.Function(2) is { } function)
        {
            TimerManager.AddTimer(owner, a.String(3), a.Float(4), () => function.Call(), a.Bool(5, false));
        }
    }

    public static void RemoveTimer(in LuaArguments a) => TimerManager.RemoveTimer(a.String(1));

    public static void IniConfigLoadSdkConfig(in LuaArguments a) => Ini.LoadSdkConfig(a.String(1));

    public static int GetIniConfigOutValue(in LuaArguments a) => a.Return(Ini.GetText(a.String(1), a.String(2)));

    public static int GetIniConfigOutStrValue(in LuaArguments a) =>
        a.Return(Ini.Get(a.String(1), a.String(2), out var value) ? value : a.Text(3));

    public static int GetIntConfigValue(in LuaArguments a) =>
        a.Return(ConfigSystem.Instance().GetInt((ConfigSystem.ConfigType)a.Int(1), a.Int(2)));

    public static int GetIntIniConfigValue(in LuaArguments a) =>
        a.Return(Ini.Get(a.String(1), a.String(2), out var value) ? int.Parse(value, CultureInfo.InvariantCulture) : a.Int(3));

    public static int GetSdkDataField(in LuaArguments a) => a.Return(Ini.GetUrl(a.String(1)));

    public static void SetInt(in LuaArguments a) => Prefs.Set(a.String(1), a.Int(2));

    public static int GetInt(in LuaArguments a) => a.Return(Prefs.Int(a.String(1)));

    public static void SetString(in LuaArguments a) => Prefs.Set(a.String(1), a.String(2));

    public static int GetString(in LuaArguments a) => a.Return(Prefs.Text(a.String(1)));

    public static int GetAllLocale(in LuaArguments a) =>
        a.ReturnAll([.. Launch.SupportedLanguages.Select(static language => (object)(int)language)]);

    public static int GetLocale(in LuaArguments a) => a.Return((int)Launch.GetCurrentLanguage(true));

    public static int SetLocale(in LuaArguments a) => a.Return(Running().SetLanguage((ELanguage)a.Int(1)));

    private static int Now() => unchecked((int)Clock.GetServerTime());

    private static ulong Time(in LuaArguments a, int position) => (ulong)a.Number(position);
}
