using Engine;

namespace Client;

/// <summary>What the platform tells about itself.</summary>
public static class Platform
{
    public delegate void ShowAlertDelegate(int button);

    /// <summary>Hears which button of the platform's alert box was pressed.</summary>
    public static ShowAlertDelegate? ShowAlertCallback { get; set; }

    public static string PLATFORM_NAME => "Android";

    public static string GetSystemTime() => DateTime.Now.ToString(System.Globalization.CultureInfo.CurrentCulture);

    /// <summary>Shows a page inside the game.</summary>
    public static void LoadWebView(string methodName, string url)
    {
        DebugEx.Log($"LoadWebViewmethodName: {methodName} url: {url}");
        Unfinished.Request();
    }
}
