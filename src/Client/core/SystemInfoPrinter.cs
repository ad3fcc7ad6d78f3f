using System.Globalization;
using System.Text;
using Engine;

namespace Client;

/// <summary>Describes the device in a text for error reports.</summary>
public static class SystemInfoPrinter
{
    private const string Unknown = "unknown";

    public static string PrintSystemInfo()
    {
        StringBuilder text = new("SystemInfo: ------------------------------------------------------");
        Append(text,
            ("Screen Width", View.Width), ("Screen Height", View.Height),
            ("deviceModel", Device.Model), ("deviceName", Device.Name), ("deviceType", Device.Platform),
            ("deviceUniqueIdentifier", Device.UniqueId), ("graphicsDeviceID", Unknown),
            ("graphicsDeviceName", Device.GraphicsName), ("graphicsDeviceType", Unknown), ("graphicsDeviceVendor", Unknown),
            ("graphicsDeviceVendorID", Unknown), ("graphicsDeviceVersion", Unknown), ("graphicsMemorySize", Unknown),
            ("graphicsMultiThreaded", false), ("graphicsShaderLevel", Unknown), ("maxTextureSize", Unknown),
            ("npotSupport", true), ("operatingSystem", Device.SystemText), ("processorCount", Device.ProcessorCount),
            ("processorFrequency", Unknown), ("processorType", Device.ProcessorType), ("systemMemorySize", Device.MemorySize));
        text.Append("Support Features>>>>>>>>>>>>>>>\n");
        Append(text,
            ("supportedRenderTargetCount", 1), ("supports3DTextures", false), ("supportsAccelerometer", false),
            ("supportsComputeShaders", false), ("supportsGyroscope", false), ("supportsImageEffects", false),
            ("supportsInstancing", true), ("supportsLocationService", false), ("supportsRawShadowDepthSampling", true),
            ("supportsRenderToCubemap", false), ("supportsShadows", true), ("supportsSparseTextures", false),
            ("supportsVibration", false));
        return text.Append("SystemInfo End -------------------------------------------\n").ToString();
    }

    private static void Append(StringBuilder text, params (string Name, object Value)[] lines)
    {
        foreach ((string name, object value) in lines)
        {
            text.Append(CultureInfo.InvariantCulture, $"{name}: {value}\n");
        }
    }
}
