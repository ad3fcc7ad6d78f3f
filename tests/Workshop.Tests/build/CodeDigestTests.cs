using Xunit;

namespace Workshop.Tests.build;

/// <summary>Each outer class stands for one state of the same sources.</summary>
public class CodeDigestTests
{
    [Theory]
    [InlineData(typeof(First.Pen), typeof(WithMoreAround.Pen), true)]
    [InlineData(typeof(here.Pen), typeof(there.Pen), true)]
    [InlineData(typeof(First.Pen), typeof(OtherEntry.Pen), false)]
    [InlineData(typeof(Round.Pen), typeof(Square.Pen), false)]
    [InlineData(typeof(Red.Pen), typeof(Blue.Pen), false)]
    public void OnlyCodeThatIsReachedCounts(Type before, Type after, bool isSame) =>
        Assert.Equal(isSame, CodeDigest.Of([before.GetMethod("Draw")!]) == CodeDigest.Of([after.GetMethod("Draw")!]));

    [Fact]
    public void APictureDependsOnItsOwnLayersAndThingsAlone()
    {
        string OfMaker(params System.Reflection.MemberInfo[] without) =>
            CodeDigest.Of([typeof(PictureMaker)], [.. Recipes.Book, .. without]);
        var portrait = typeof(Portrait).GetMethod(nameof(Portrait.Bust))!;
        Assert.Equal(OfMaker(), OfMaker([portrait, .. OwnGlyphs.Tables]));

        string craft = File.ReadLines(Checkout.File(Crafts.File)).First(static line => line is [>= 'a' and <= 'z', ..]);
        Assert.Contains(craft, Recipes.DigestOf($"tile 1 + object {craft.Split(' ')[0]} gold"));
        Assert.DoesNotContain(craft, Recipes.DigestOf("object broadsword gold"));
        Assert.Contains(OwnGlyphs.TextOf("jian"), Recipes.DigestOf("object broadsword gold"));

        var general = GeneralCast.Everyone[1];
        Assert.Contains(general.Name, Recipes.DigestOf($"card {general.Id}"));
        Assert.DoesNotContain(GeneralCast.Everyone[0].Name, Recipes.DigestOf($"card {general.Id}"));
        Assert.Contains(general.Name,
            new ModelMaker().Assets().First(asset => asset.Path == $"Soldier/Heads/{general.Id}.mesh").Recipe);
    }

    private static class First
    {
        public static class Pen
        {
            private static readonly Func<int>[] _widths = [static () => 2];

            public static int Draw() => _widths.Sum(static width => width());
        }
    }

    private static class WithMoreAround
    {
        public static class Pen
        {
            private static readonly Func<int>[] _heights = [static () => 7];
            private static readonly Func<int>[] _widths = [static () => 2];

            public static int Measure() => _heights.Max(static height => height());

            public static int Draw() => _widths.Sum(static width => width());
        }
    }

    private static class OtherEntry
    {
        public static class Pen
        {
            private static readonly Func<int>[] _widths = [static () => 3];

            public static int Draw() => _widths.Sum(static width => width());
        }
    }

    private static class Round
    {
        public sealed class Pen
        {
            public static string Draw() => $"{new Pen()}";

            public override string ToString() => "round";
        }
    }

    private static class Square
    {
        public sealed class Pen
        {
            public static string Draw() => $"{new Pen()}";

            public override string ToString() => "square";
        }
    }

    private static class Red
    {
        public static class Pen
        {
            private enum Ink { Red, Blue }

            public static int Draw(string ink) => (int)Enum.Parse<Ink>(ink);
        }
    }

    private static class Blue
    {
        public static class Pen
        {
            private enum Ink { Blue, Red }

            public static int Draw(string ink) => (int)Enum.Parse<Ink>(ink);
        }
    }
}
