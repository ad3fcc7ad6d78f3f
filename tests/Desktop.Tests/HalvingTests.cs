using Xunit;

namespace Desktop.Tests;

public class HalvingTests
{
    [Theory]
    [InlineData(2, 2, new uint[] { 0xFF0000FF, 0xFF00FF00, 0xFFFF0000, 0 }, new uint[] { 0xBF404040 })]
    [InlineData(1, 4, new uint[] { 10, 20, 30, 40 }, new uint[] { 15, 35 })]
    [InlineData(7, 1, new uint[] { 10, 20, 30, 40, 255, 60, 70 }, new uint[] { 15, 35, 65 })]
    public void EachPixelIsTheMeanOfThoseItStandsFor(int width, int height, uint[] pixels, uint[] halved)
    {
        var (wide, high) = Halving.InPlace(pixels, width, height);
        Assert.Equal(halved, pixels[..(wide * high)]);
    }
}
