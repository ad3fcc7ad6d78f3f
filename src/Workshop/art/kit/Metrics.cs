using SkiaSharp;

namespace Workshop;

/// <summary>The numbers every window is laid out with. Design pixels, 640 high; wide screens only get wider.</summary>
public static class Metrics
{
    public const float Width = 1136,
        Height = 640;
    public const float Edge = 24,
        Step = 8,
        Gap = 16;
    public const float TitleStrip = 56,
        BottomStrip = 40;
    public const float TabLeft = 6,
        TabWidth = 180,
        TabPitch = 54.7f,
        TabHeight = 50,
        FirstTabY = 106;
    public const float ContentLeft = 200,
        ContentTop = 72;
    public const float Caption = 12,
        Small = 13.5f,
        Body = 15,
        Label = 17,
        Heading = 21,
        Title = 27;

    public static readonly SKColor TextOnPaper = Pal.Hex(0x4B3423),
        HeadingOnPaper = Pal.Hex(0x4A2210),
        QuietOnPaper = Pal.Hex(0x8A6A48);
    public static readonly SKColor TextOnDark = Pal.Hex(0xF4E7CB),
        QuietOnDark = Pal.Hex(0xB9A07A),
        Good = Pal.Hex(0x8BE08F),
        GoodOnPaper = Pal.Hex(0x2F7A3E),
        Bad = Pal.Hex(0xFF7A5C);
}

/// <summary>A screen being drawn: its canvas and how wide it is.</summary>
public record Stage(SKCanvas Canvas, float Width)
{
    public float Middle => Width / 2;
    public float Right => Width - Metrics.Edge;
    public SKRect All => new(0, 0, Width, Metrics.Height);
}
