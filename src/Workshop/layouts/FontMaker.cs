namespace Workshop;

/// <summary>The fonts of the interface, by the names that layouts give them.</summary>
internal sealed class FontMaker : IAssetMaker
{
    private const string Packages = "@expo-google-fonts/";

    /// <summary>The first four have Latin and Chinese letters; the others stand in for what these lack.</summary>
    public static readonly Dictionary<string, string> Files = new()
    {
        ["Main"] = "noto-sans-sc/500Medium/NotoSansSC_500Medium.ttf",
        ["Bold"] = "noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf",
        ["Title"] = "noto-serif-sc/700Bold/NotoSerifSC_700Bold.ttf",
        ["Splash"] = "noto-serif-sc/900Black/NotoSerifSC_900Black.ttf",
        ["Arabic"] = "noto-sans-arabic/600SemiBold/NotoSansArabic_600SemiBold.ttf",
        ["Thai"] = "noto-sans-thai/600SemiBold/NotoSansThai_600SemiBold.ttf",
        ["Korean"] = "noto-sans-kr/600SemiBold/NotoSansKR_600SemiBold.ttf",
    };

    public IEnumerable<Asset> Assets() =>
        Files.Select(font => new Asset($"Font/{font.Key}.ttf", () => Read(font.Key)) { Recipe = font.Value });

    public static byte[] Read(string font) => File.ReadAllBytes(ArtPackages.File(Packages + Files[font]));
}
