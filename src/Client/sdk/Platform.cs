using Engine;

namespace Client;

/// <summary>What the platform tells about itself.</summary>
public static class Platform
{
    public static string PLATFORM_NAME => "Android";

    public static string GetSystemTime() => DateTime.Now.ToString(System.Globalization.CultureInfo.CurrentCulture);
}
