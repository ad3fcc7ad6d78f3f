using Engine;
using Xunit;

namespace Widgets.Tests;

public class BlemishTests : WidgetTest
{
    [Theory]
    [InlineData(0, 40, null)]
    [InlineData(110, 0, null)]
    [InlineData(30, 6, "lies on")]
    [InlineData(560, 0, "cut off")]
    [InlineData(0, -319, "cut off")]
    public void Texts_are_held_by_their_letters_against_each_other_and_the_edge(float x, float y, string? blemish)
    {
        Write("Spearmen", Screen, 0, 0);
        Write("Archers", Screen, x, y);
        Assert.Equal(blemish is null ? [] : [true],
            Found().Select(found => found.Contains(blemish ?? "", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_sheet_may_cover_the_texts_below_it()
    {
        Write("Spearmen", Screen, 0, 0);
        Write("Archers", Make<UIDrawPanel>(Screen).Owner, 0, 0);
        Assert.Empty(Found());
    }

    [Theory]
    [InlineData(255, 60, true)]
    [InlineData(100, 60, false)]
    [InlineData(255, 200, false)]
    public void A_text_that_a_picture_covers_is_found(byte alpha, float x, bool covers)
    {
        Write("Spearmen and archers", Screen, 0, 0);
        var picture = Make<UIPicture>(Screen, "pond", x);
        picture.SetSize(100, 100);
        picture.Texture = new Texture(1, 1, [new Color32(0, 90, 90, alpha)]);
        Write("Riders", Screen, x, 0);
        Assert.Equal(covers ? ["\"Spearmen and archers\" lies under the picture pond"] : [],
            Found().Where(static found => found.Contains("under", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_text_too_long_for_its_box_is_found()
    {
        Write(string.Concat(Enumerable.Repeat("Spearmen and archers. ", 60)), Screen, 0, 0);
        Assert.Contains("doesn't fit", Assert.Single(Found()));
    }

    [Theory]
    [InlineData("Spearmen", 1, null)]
    [InlineData("Spearmen", 0.5f, "has only 10.0 px")]
    [InlineData("Spearmen and archers, and riders", 1, null)]
    [InlineData("Spearmen and archers, and some riders", 1, "shrinks from 20")]
    public void Small_print_is_found(string text, float scale, string? blemish)
    {
        var sheet = Make<UIDrawPanel>(Screen);
        sheet.Transform.LocalScale = new(scale);
        Write(text, sheet.Owner, 0, 0);
        Assert.Equal(blemish is null ? [] : [true],
            Found().Select(found => found.Contains(blemish ?? "", StringComparison.Ordinal)));
    }

    [Theory]
    [InlineData("Recovers of the damage it deals.", "lacks a number")]
    [InlineData("全体友军武力提升%，持续5秒。", "lacks a number")]
    [InlineData("Defenders left:110,490", "no blank before a number")]
    [InlineData("Ferrywarden Ru : he can row.", "a blank before a sign")]
    [InlineData("You get 1 points.", "means several")]
    [InlineData("Enemy power: 147238", "without separators")]
    [InlineData("Deals 5 % more.", "percent sign")]
    [InlineData("枪兵 Lv.3", "Latin sign")]
    [InlineData("竞技, 竞技场", "Latin sign")]
    [InlineData("Owned: 47238", null)]
    [InlineData("At 10:46, 1 point for 12,000 souls and 5% more...", null)]
    [InlineData("Build 1-29991818(29991818)-4d2a81f0(4d2a81f0)", null)]
    public void Badly_made_texts_are_found(string text, string? fault) =>
        Assert.Equal(fault is null ? [] : [true], Wording.Faults(text).Select(found => found.Contains(fault ?? "", StringComparison.Ordinal)));

    [Fact]
    public void A_picture_of_few_colours_is_blank()
    {
        Assert.Single(Blemishes.Of(new Texture(64, 64)));
        Assert.Empty(Blemishes.Of(new Texture(64, 64,
            [.. Enumerable.Range(0, 64 * 64).Select(i => new Color32((byte)i, (byte)(i >> 8), 0, 255))])));
    }

    private static void Write(string text, SceneObject parent, float x, float y)
    {
        var label = Make<UILabel>(parent, "label", x, y);
        (label.fontSize, label.Fitting) = (20, UILabel.Fit.ShrinkToBox);
        label.SetSize(300, 30);
        label.text = text;
    }

    private static List<string> Found()
    {
        Tick(2);
        return [.. Blemishes.Of(Sight.Labels())];
    }
}
