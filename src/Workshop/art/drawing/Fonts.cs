using SkiaSharp;

namespace Workshop;

/// <summary>The typefaces that pictures are lettered in.</summary>
public static class Fonts
{
    public static readonly SKTypeface Title = Load("noto-serif-sc/900Black/NotoSerifSC_900Black.ttf"),
        TitleB = Load("noto-serif-sc/700Bold/NotoSerifSC_700Bold.ttf"),
        Body = Load("noto-sans-sc/500Medium/NotoSansSC_500Medium.ttf"),
        Bold = Load("noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf"),
        Brush = Load("ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf");

    static SKTypeface Load(string file) => SKTypeface.FromFile(ArtPackages.File("@expo-google-fonts/" + file));
}
