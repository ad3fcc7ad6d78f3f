using Xunit;

namespace Workshop.Tests.art;

public class PictureTests
{
    [Fact]
    public void OneLineDrawsManyPictures()
    {
        var lines = PathPattern.Expand("UI/Icon_{01..03}_{Off,On}", "tile {} + star [off/on]").ToList();
        Assert.Equal(6, lines.Count);
        Assert.Equal(("UI/Icon_02_On", "tile 02 + star on"), lines[3]);
    }

    [Fact]
    public void TheSamePictureHasTheSameBytes()
    {
        var line = new PictureLine("test", 64, 64,
            "tile 5 + object flame fire,gold pad=8 + label \"Fire|火\" box=0,40,64,20", "test");
        Assert.Equal(line.ToFile(false), line.ToFile(false));
        Assert.NotEqual(line.ToFile(false), line.ToFile(true));
    }

    [Fact]
    public void AFaultInTheDataNamesItsLine()
    {
        var failure = Assert.Throws<InvalidDataException>(() =>
            new PictureLine("UI/Test", 8, 8, "butten gold", "main.tsv(7)").ToPng());
        Assert.Contains("main.tsv(7)", failure.Message);
        Assert.Contains("butten", failure.Message);
    }

    /// <summary>Windows put them side by side to write a number.</summary>
    [Theory]
    [InlineData("A8")]
    [InlineData("B8")]
    [InlineData("D8")]
    [InlineData("8")]
    [InlineData("Num8")]
    public void ADigitFillsTheWidthOfItsSprite(string digit)
    {
        using var bitmap = SkiaSharp.SKBitmap.FromImage(SpriteBook.All[digit].Picture.Paint());
        int inked = Enumerable.Range(0, bitmap.Width)
            .Count(x => Enumerable.Range(0, bitmap.Height).Any(y => bitmap.GetPixel(x, y).Alpha > 60));
        Assert.InRange(inked, 0.9 * bitmap.Width, bitmap.Width);
    }

    [Fact]
    public void SpritesOfAnAtlasDontOverlap()
    {
        var places =
            System.Text.Encoding.UTF8.GetString(new Atlas(SpriteBook.All.Values.Where(sprite => sprite.Atlas == "Kit")).List())
                .Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Skip(1)
                .Select(line => line.Split(' ').Skip(1).Take(4).Select(int.Parse).ToArray())
                .ToList();
        Assert.NotEmpty(places);
        for (int i = 0; i < places.Count; i++)
        {
            var (a, rest) = (places[i], places.Skip(i + 1));
            Assert.DoesNotContain(rest,
                b => a[0] < b[0] + b[2] && b[0] < a[0] + a[2] && a[1] < b[1] + b[3] && b[1] < a[1] + a[3]);
        }
    }
}
