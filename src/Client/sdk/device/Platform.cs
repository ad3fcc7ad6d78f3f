using System.Globalization;
using Engine;
using Lua;

namespace Client;

/// <summary>What the device does apart from its SDK. Answers come later, to the callback of the last request of a kind.</summary>
public static class Platform
{
    public delegate void ShowAlertDelegate(int button);

    public const string IOS_NAME = "iOS";
    public const string ANDROID_NAME = "Android";
    public const string WP8_NAME = "WP8";
    public const string TEST = "TEST";
    public const string WSAPlayer = "WSAPlayer";
    public const string UTILS_JAVA_CLASS = "com.tavirn.mirravm.Utils";

    public static readonly string PERMISSION_RECORD_AUDIO = "android.permission.RECORD_AUDIO";

    private const string BatteryChanged = "android.intent.action.BATTERY_CHANGED";
    private const int Unknown = -1;

    /// <summary>Hears which button of the platform's alert box was pressed.</summary>
    public static ShowAlertDelegate? ShowAlertCallback { get; set; }

    public static LuaFunction? takeUserAvatarCallback { get; set; }

    public static LuaFunction? recognizeCallback { get; set; }

    public static LuaFunction? wxShareCallback { get; set; }

    public static string PLATFORM_NAME => ANDROID_NAME;

    public static string GetSystemTime() => DateTime.Now.ToString(CultureInfo.CurrentCulture);

    public static void ShowAlertBoxOkCancel(string title, string msg, string ok, string cancel, ShowAlertDelegate? callback)
    {
        ShowAlertCallback = callback;
        Call("ShowAlertDialogOkCancel", title, msg, ok, cancel);
    }

    public static void ShowAlertBoxAndExit(ShowAlertDelegate? callback) =>
        ShowAlertBoxOkCancel("", "Network failure!", "", "Exit", callback);

    public static void TakeUserAvatar(string op, LuaFunction? callback)
    {
        takeUserAvatarCallback = callback;
        Call("AndroidTakeUserAvatar", op);
    }

    public static bool RequestPermission(string permission) => Call("RequestPermission", permission) is true;

    public static void NativeOSRecognizeAudio(byte[] data, string fq, LuaFunction? callback)
    {
        recognizeCallback = callback;
        Call("RecognizeAudio", data, data.Length, fq);
    }

    public static void WechatSharePicture(int targetScene, string picPath, LuaFunction? callback)
    {
        DebugEx.Log($"WechatSharePicture : targetScene = {targetScene} picPath = {picPath}");
        wxShareCallback = callback;
        Call("sharePictureToWX", targetScene, picPath);
    }

    public static void OpenCustomService()
    {
        DebugEx.Log("OpenCustomService");
        Call("openCustomService");
    }

    /// <summary>Shows a page of the web.</summary>
    public static void LoadWebView(string methodName, string url)
    {
        DebugEx.Log($"LoadWebViewmethodName: {methodName} url: {url}");
        Call("loadWebView", methodName, url);
    }

    /// <summary>From 0 to 1; 0 where nobody can tell.</summary>
    public static float GetBatteryLevel()
    {
        try
        {
            var (level, scale) = (BatteryValue("level"), BatteryValue("scale"));
            return level == Unknown || scale is Unknown or 0 ? 0 : (float)level / scale;
        }
#pragma warning disable CA1031 // The phone's own classes throw whatever they like.
        catch (Exception failure)
#pragma warning restore CA1031
        {
            DebugEx.LogError("get battery level fail;  " + failure.Message);
            return 0;
        }
    }

    public static void OnNativeOSTakeUserAvatarReturned(string result) => takeUserAvatarCallback?.Call(result);

    public static void OnNativeOSRecognizeReturned(string result) => recognizeCallback?.Call(result);

    public static void OnNativeOSWechatShareReturned(string resultCode)
    {
        DebugEx.Log("OnNativeOSWechatShareReturned : resultCode = " + resultCode);
        wxShareCallback?.Call(resultCode);
    }

    // The bridge makes an object of the class for each call, and releases it even when the call throws.
    private static object? Call(string method, params object?[] arguments)
    {
        NativeBridge.Current.TryCall(UTILS_JAVA_CLASS, method, arguments, out var answer);
        return answer;
    }

    // The last message about the battery stays, and can be read at any time.
    private static int BatteryValue(string name) =>
        NativeBridge.Current.TryCall(BatteryChanged, "getIntExtra", [name, Unknown], out var value) && value is int number
            ? number
            : Unknown;
}
