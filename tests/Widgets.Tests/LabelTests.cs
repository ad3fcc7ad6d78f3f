using System.Numerics;
using Engine;
using Xunit;

namespace Widgets.Tests;

public class LabelTests : WidgetTest
{
    private UILabel Label(string text, UILabel.Fit fit = UILabel.Fit.GrowBoth, int width = 200)
    {
        var label = Make<UILabel>(Screen);
        label.fontSize = 20;
        label.Fitting = fit;
        label.SetSize(width, 30);
        label.text = text;
        return label;
    }

    [Fact]
    public void The_size_follows_the_text_in_the_same_step()
    {
        var label = Label("Confirm");
        var width = label.width;
        Assert.InRange(width, 60, 90);

        label.text = "Confirm it";
        Assert.True(label.width > width);
        Assert.Equal(label.Measure("Confirm it").X, label.TextSize.X, 3);

        label.text = "";
        Assert.Equal(Vector2.Zero, label.TextSize);
    }

    [Theory]
    [InlineData("Send this troop home? They will remember that you asked.", "remember")]
    [InlineData("你的士兵正在守卫北方的关口。你的士兵正在守卫北方的关口。", "士兵")]
    [InlineData("병사들이 북쪽 성문을 지키고 있습니다 병사들이 북쪽", "성문을")]
    [InlineData("ทหารของคุณกำลังเฝ้าด่านทางเหนืออยู่ในขณะนี้", "ทหาร")]
    [InlineData("يحرس جنودك بوابة الشمال منذ الليلة الماضية", "جنودك")]
    [InlineData("Binh lính của bạn đang canh giữ cửa ải phía bắc", "canh")]
    public void Lines_break_where_the_language_allows(string text, string whole)
    {
        var label = Label(text, UILabel.Fit.GrowHeight, 160);
        var lines = label.WrappedText.Split('\n');
        Assert.InRange(lines.Length, 2, 6);
        Assert.All(lines, line => Assert.True(label.Measure(line).X <= 160.1f, line));
        Assert.All(lines.SkipLast(1), line => Assert.False("。，、".Contains(line[^1]) && line.Length == 1));
        Assert.Contains(lines, line => line.Contains(whole, StringComparison.Ordinal));
        Assert.Equal(text.Replace(" ", "", StringComparison.Ordinal),
            string.Concat(lines).Replace(" ", "", StringComparison.Ordinal));
        Assert.Equal(label.TextSize.Y, label.height, 1f);
    }

    [Fact]
    public void Arabic_is_joined_and_runs_from_the_right()
    {
        var label = Label("مرحبا 123 جندي");
        var glyphs = label.Block.Lines[0].Glyphs;
        Assert.True(label.Block.Lines[0].RightToLeft);
        // The first letter stands furthest to the right, and the number keeps its own order.
        Assert.Equal(0, glyphs.MaxBy(g => g.X).Character);
        Assert.True(glyphs.First(g => g.Character == 6).X < glyphs.First(g => g.Character == 8).X);
        // A letter has another form alone than inside a word.
        Assert.NotEqual(Label("ح").Block.Lines[0].Glyphs[0].Id, glyphs.First(g => g.Character == 2).Id);
    }

    [Fact]
    public void Colour_marks_take_no_room_and_other_brackets_are_text()
    {
        Assert.True(Label("[##ff0000]red").TextSize.X > Label("[ff0000]red").TextSize.X);

        var label = Label("[ff0000]red[-] and [White] [c]plain[/c]");
        Assert.Equal(label.Measure("red and [White] plain").X, label.TextSize.X, 2);

        label.Fitting = UILabel.Fit.GrowHeight;
        label.SetSize(60, 20);
        Assert.StartsWith("[ff0000]red[-]", label.WrappedText, StringComparison.Ordinal);
        Assert.Contains('\n', label.WrappedText);

        label.ReadsMarkup = false;
        Assert.True(label.Measure("[-]").X > 5);
    }

    [Fact]
    public void Control_characters_show_no_boxes()
    {
        var label = Label("a\tb\r\nc\v");
        Assert.Equal(label.Measure("a b\nc"), label.TextSize);
    }

    [Fact]
    public void Letters_are_drawn_anew_for_a_larger_screen()
    {
        var label = Label("H");
        var small = PixelsOfLetter();
        View.SetSize(3408, 1920);
        Assert.True(PixelsOfLetter() > small * 2);

        float PixelsOfLetter()
        {
            Tick();
            UIPanelPass.Run();
            return (label.Quads.Vertices[1].Uv.Y - label.Quads.Vertices[0].Uv.Y) * GlyphAtlas.Shared.Texture.Height;
        }
    }

    [Theory]
    [InlineData(7, -3)]
    [InlineData(0.4f, 0.6f)]
    public void A_text_that_only_moves_looks_as_if_written_in_its_new_place(float x, float y)
    {
        var label = Label("moved");
        UIPanelPass.Run();
        label.Transform.LocalPosition += new Vector3(x, y, 0);
        var moved = Corners();
        label.MarkChanged();
        Assert.Equal(Corners(), moved);

        Vector3[] Corners()
        {
            Tick();
            UIPanelPass.Run();
            return [.. label.Quads.Vertices.ToArray().Select(corner => corner.Position)];
        }
    }

    [Fact]
    public void A_long_text_shrinks_into_its_box_or_is_cut()
    {
        var label = Label("Confirm the whole order", UILabel.Fit.ShrinkToBox, 100);
        Assert.True(label.TextSize.X <= 100.1f && label.TextSize.Y <= 30.6f);
        Assert.Equal(100, label.width);

        label.Fitting = UILabel.Fit.ClipToBox;
        Assert.Equal("Confirm", label.WrappedText.Trim());
    }

    [Theory]
    [InlineData(UILabel.Effect.None, 1)]
    [InlineData(UILabel.Effect.Shadow, 2)]
    [InlineData(UILabel.Effect.Outline, 14)]
    [InlineData(UILabel.Effect.Fixed, 9)]
    public void An_effect_draws_its_copies_behind_the_text(UILabel.Effect effect, int copies)
    {
        var label = Label("x");
        label.effectStyle = effect;
        Assert.Equal(copies, label.Copies.Count);
        Assert.Equal(new TextCopy(default, null), label.Copies[^1]);
    }

    [Fact]
    public void A_separate_outline_and_shadow_go_together()
    {
        var label = Label("x");
        label.effectStyle = UILabel.Effect.Outline;
        label.mShadowStyle = UILabel.Shadow.Simple;
        Assert.Equal([new TextCopy(new Vector2(1, -1), Color.Black), new TextCopy(default, null)], label.Copies);

        label.mOutlineStyle = UILabel.Outline.Simple;
        label.mShadowColor = Color.Red;
        Assert.Equal([Color.Black, Color.Black, Color.Black, Color.Black, Color.Red, null],
            label.Copies.Select(copy => copy.Colour));

        // Now the outline throws a shadow too, and that lies behind everything.
        label.mComplex = true;
        Assert.Equal(10, label.Copies.Count);
        Assert.All(label.Copies.Take(5), copy => Assert.Equal(Color.Red, copy.Colour));

        label.mShadowStyle = UILabel.Shadow.Complex;
        label.mOutlineStyle = UILabel.Outline.Complex;
        label.mComplex = false;
        Assert.Equal(8 + 9 + 1, label.Copies.Count);
    }

    [Fact]
    public void An_adaptive_label_shrinks_its_object()
    {
        var label = Label("A rather long name for a general");
        label.mAdaptiveWidth = label.width * 3 / 4;
        label.adaptiveSize = true;
        Assert.Equal(0.75f, label.Transform.LocalScale.X, 2);
        Assert.Equal(1, label.Transform.LocalScale.Y);

        label.text = "Bai Lu";
        Assert.Equal(Vector3.One, label.Transform.LocalScale);
    }

    [Fact]
    public void Typing_shows_the_text_bit_by_bit()
    {
        var label = Label("[ff0000]Forward[-]!");
        TextTyper.Begin(label.Owner, 10);
        Tick();
        Assert.Equal("[ff0000]", label.text);

        Tick(16);
        Assert.Equal("[ff0000]For", label.text);

        // Removed before its end, the typer leaves the whole text.
        Scenes.Destroy(label.Owner.Get<TextTyper>());
        Tick();
        Assert.Equal("[ff0000]Forward[-]!", label.text);
    }
}
