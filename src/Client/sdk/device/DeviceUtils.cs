namespace Client;

/// <summary>Tells phones of one maker apart by their model's name. Other devices have none.</summary>
public static class DeviceUtils
{
    public enum IphoneGeneration
    {
        iPhone1 = 0,
        iPhone3G = 1,
        iPhone3GS = 2,
        iPhone4 = 3,
        iPhone4S = 4,
        iPhone5 = 5,
        iPhone5C = 6,
        iPhone5S = 7,
        iPod1Gen = 8,
        iPod2Gen = 9,
        iPod3Gen = 10,
        iPod4Gen = 11,
        iPod5Gen = 12,
        iPad1 = 13,
        iPad2 = 14,
        iPad3 = 15,
        iPad4 = 16,
        Unknown = 17,
    }

    // The first beginning that fits counts.
    private static readonly (string Model, IphoneGeneration Generation)[] _models =
    [
        ("iPhone1,1", IphoneGeneration.iPhone1), ("iPhone1,2", IphoneGeneration.iPhone3G),
        ("iPhone2", IphoneGeneration.iPhone3GS), ("iPhone3", IphoneGeneration.iPhone4), ("iPhone4", IphoneGeneration.iPhone4S),
        ("iPhone5,1", IphoneGeneration.iPhone5), ("iPhone5,2", IphoneGeneration.iPhone5),
        ("iPhone5,3", IphoneGeneration.iPhone5C), ("iPhone5,4", IphoneGeneration.iPhone5C),
        ("iPhone6", IphoneGeneration.iPhone5S), ("iPod1", IphoneGeneration.iPod1Gen), ("iPod2", IphoneGeneration.iPod2Gen),
        ("iPod3", IphoneGeneration.iPod3Gen), ("iPod4", IphoneGeneration.iPod4Gen), ("iPod5", IphoneGeneration.iPod5Gen),
        ("iPad1", IphoneGeneration.iPad1), ("iPad2", IphoneGeneration.iPad2), ("iPad3,4", IphoneGeneration.iPad4),
        ("iPad3", IphoneGeneration.iPad3),
    ];

    private static IphoneGeneration _gen = IphoneGeneration.Unknown;

    public static bool IsIpad => false;

    public static string? GetIPhoneHWMachine() => null;

    public static bool IsIphoneGeneration(string id) => IsOf(GetIPhoneHWMachine(), id);

    public static IphoneGeneration GetIphoneGeneration() =>
        _gen = _gen != IphoneGeneration.Unknown ? _gen : GenerationOf(GetIPhoneHWMachine());

    internal static IphoneGeneration GenerationOf(string? model)
    {
        var known = Array.FindIndex(_models, pair => IsOf(model, pair.Model));
        return known < 0 ? IphoneGeneration.Unknown : _models[known].Generation;
    }

    private static bool IsOf(string? model, string id) => model?.StartsWith(id, StringComparison.Ordinal) == true;
}
