using System.Diagnostics;
using System.Globalization;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The numbers that the game's boot and its servers know.</summary>
public enum Platform { Desktop = 0, IPhone = 8, Android = 11, StoreX86 = 18, StoreX64 = 19, StoreArm = 20 }

public enum Reachability { NotReachable, ReachableViaCarrierDataNetwork, ReachableViaLocalAreaNetwork }

/// <summary>What is known of the machine and of the folders. Everything can be set, for tests and for other platforms.</summary>
public static class Device
{
    /// <summary>The calendar; a <see cref="FrameClock"/> where the game runs on fixed steps.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    private const string IdKey = "Device.UniqueId";
    private static readonly string _user = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Banners");

    /// <summary>Run as a developer's tool: mouse in place of touch, developer keys, plain files.</summary>
    public static bool InEditor { get; set; }

    public static Platform Platform { get; set; }

    /// <summary>The program's own folder.</summary>
    public static string DataFolder { get; set; } = AppContext.BaseDirectory;

    /// <summary>What the game writes and keeps.</summary>
    public static string PersistentFolder { get; set; } = _user;

    /// <summary>What was delivered with the game.</summary>
    public static string PackageFolder { get; set; } = Path.Combine(AppContext.BaseDirectory, "package");

    public static string CacheFolder { get; set; } = Path.Combine(_user, "cache");

    /// <summary>
    /// "ChineseSimplified", "ChineseTraditional", "Chinese" where the script is unknown, "Japanese", "Korean", "Thai",
    /// or "English" for everybody else, who is likeliest to understand that.
    /// </summary>
    public static string Language { get => field ?? LanguageName(CultureInfo.CurrentUICulture); set; }

    public static string Name { get; set; } = Environment.MachineName;

    public static string Model { get; set; } = RuntimeInformation.OSArchitecture.ToString();

    /// <summary>
    /// Stays the same on this machine and says nothing about it:
    /// a random one, made at first use and kept in the preferences.
    /// </summary>
    public static string UniqueId
    {
        get
        {
            if (!Prefs.Has(IdKey))
            {
                Prefs.Set(IdKey, Guid.NewGuid().ToString("N"));
                Prefs.Save();
            }
            return Prefs.Text(IdKey);
        }
        set => Prefs.Set(IdKey, value);
    }

    public static string SystemText { get; set; } = RuntimeInformation.OSDescription;

    public static string ProcessorType { get; set; } = RuntimeInformation.ProcessArchitecture.ToString();

    public static int ProcessorCount { get; set; } = Environment.ProcessorCount;

    /// <summary>In megabytes.</summary>
    public static int MemorySize { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public static string GraphicsName => GameLoop.Graphics.Name;

    /// <summary>Takes the place of what the machine's network says.</summary>
    public static Reachability? ReachabilityOverride { get; set; }

    public static Reachability Reachability => ReachabilityOverride
        ?? (NetworkInterface.GetIsNetworkAvailable() ? Reachability.ReachableViaLocalAreaNetwork : Reachability.NotReachable);

    /// <summary>Opens a web page in the system's browser. Anything but a web address is refused.</summary>
    public static void OpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            EngineLog.Warning($"\"{url}\" is no web address and isn't opened.");
            return;
        }
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException
            or PlatformNotSupportedException)
        {
            EngineLog.Warning($"No browser opens \"{url}\": {e.Message}");
        }
    }

    private static string LanguageName(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "zh" => culture.Name.Split('-')[^1] switch
        {
            "Hant" or "TW" or "HK" or "MO" => "ChineseTraditional",
            "Hans" or "CN" or "SG" => "ChineseSimplified",
            _ => "Chinese",
        },
        "ja" => "Japanese",
        "ko" => "Korean",
        "th" => "Thai",
        _ => "English",
    };
}
