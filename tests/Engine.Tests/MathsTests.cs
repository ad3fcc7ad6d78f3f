/*
 * Checks the number helpers: damping, seeded chance, colour parsing and vector text. The chance
 * test sets the shared seed itself, so its draws can be repeated.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class MathsTests : EngineTest
{
    [Fact]
    public void Damping_nears_its_target_and_never_passes_it()
    {
        float at = 0, speed = 0;
        for (var i = 0; i < 200; i++)
        {
            // The speed is carried from call to call by ref; 200 steps of 0.03 s make 6 s, twenty
            // times the 0.3 given.
            var next = Ease.Damp(at, 10, ref speed, 0.3f, delta: 0.03f);
            Assert.True(next >= at && next <= 10);
            at = next;
        }
        Assert.Equal(10, at, 3);
    }

    [Fact]
    public void Chance_keeps_its_ranges_and_repeats_with_its_seed()
    {
        Chance.Seed = 7;
        // ToArray draws the numbers now; a lazy sequence would draw them only after the seed is
        // set again.
        var first = Enumerable.Range(0, 200).Select(_ => Chance.Range(2, 5)).ToArray();
        Chance.Seed = 7;
        Assert.Equal(first, Enumerable.Range(0, 200).Select(_ => Chance.Range(2, 5)));
        // The upper bound 5 is left out.
        Assert.Equal([2, 3, 4], first.Distinct().Order());
        Assert.All(Enumerable.Range(0, 200),
            _ => Assert.True(Chance.InSphere.Length() <= 1 && Chance.InCircle.Length() <= 1.0001f));
    }

    [Fact]
    public void Colours_are_read_from_text_and_vectors_print_alike_everywhere()
    {
        Assert.True(Color.TryParse("ff8000", out var orange) && (Color32)orange == new Color32(255, 128, 0));
        // Hex 80 is 128, here as the alpha, and four digits are refused.
        Assert.True(Color.TryParse("#00000080", out var shade) && ((Color32)shade).A == 128 && !Color.TryParse("ff80", out _));
        Assert.Equal("(1.0, 2.5, 3.0)", Geo.Text(new Vector3(1, 2.5f, 3)));
    }
}
