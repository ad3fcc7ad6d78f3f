using Engine;
using Xunit;

namespace Desktop.Tests;

public class WindowPlaceTests
{
    private static readonly Rect _main = new(0, 0, 1920, 1040);
    private static readonly Rect _left = new(-2560, 0, 2560, 1440);

    public static TheoryData<Rect?, Rect[], Rect> Places => new()
    {
        // Two thirds of the screen, but never smaller than the game is drawn for unless the screen is.
        { null, [new(0, 0, 3840, 2160)], new(640, 360, 2560, 1440) },
        { null, [new(0, 24, 1366, 744)], new(115, 76, 1136, 640) },
        { null, [new(0, 0, 1024, 600)], new(0, 0, 1024, 600) },

        // As it was, also on the second screen; a part may hang over the edge.
        { new(100, 60, 1500, 800), [_main], new(100, 60, 1500, 800) },
        { new(-2000, 300, 1500, 800), [_main, _left], new(-2000, 300, 1500, 800) },
        { new(1700, 900, 1500, 800), [_main], new(1700, 900, 1500, 800) },

        // The second screen is gone, or the only one has become smaller.
        { new(-2000, 300, 1500, 800), [_main], new(210, 120, 1500, 800) },
        { new(-2500, 0, 2500, 1400), [_main], new(0, 0, 1920, 1040) },
        { new(102, 100, 1500, 800), [new(0, 24, 1280, 696)], new(0, 24, 1280, 696) },
        { new(100, -30, 1500, 800), [_main], new(210, 120, 1500, 800) },
    };

    [Theory]
    [MemberData(nameof(Places))]
    public void OpensWhereItCanBeSeen(Rect? kept, Rect[] screens, Rect opens) =>
        Assert.Equal(opens, WindowPlace.Choose(kept, screens));
}
