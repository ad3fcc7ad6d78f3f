namespace Shared;

/// <summary>The distribution channels whose platforms have features of their own.</summary>
public static class Channels
{
    public const int Line = 1300;

    private const int FirstKakao = 1000;
    private const int LastKakao = 1004;
    private const int SecondLine = 1301;
    private const int UsIos = 1600;
    private const int UsOther = 1650;

    /// <summary>This Kakao channel has message templates of its own.</summary>
    public const int KakaoOwnTemplates = LastKakao;

    /// <summary>The only channel of the US edition that can bind a Google account.</summary>
    public const int UsGoogle = UsOther;

    public static bool IsKakao(int channel) => channel is >= FirstKakao and <= LastKakao;

    public static bool IsLine(int channel) => channel is Line or SecondLine;

    public static bool IsUs(int channel) => channel is UsIos or UsOther;
}
