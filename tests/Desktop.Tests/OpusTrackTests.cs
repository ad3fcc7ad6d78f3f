using Xunit;

namespace Desktop.Tests;

public class OpusTrackTests
{
    private const int Length = 100_000;
    private static readonly float[] _rising =
        [.. Enumerable.Range(0, Length).Select(i => .5f * MathF.Sin(i * (.01f + (i * 2e-7f))))];

    [Theory]
    [InlineData(200)]
    [InlineData(3)]
    [InlineData(1)]
    public void ASoundComesBackWholeAndFromAnyPlace(int segmentsPerPage)
    {
        using var track = new OpusTrack(OpusFile.Write(_rising, segmentsPerPage));
        Assert.Equal(Length, track.Length);
        var heard = new float[Length + 500];
        Assert.Equal(Length, ReadAll(track, heard));
        AssertAlike(_rising, heard.AsSpan(0, Length));

        track.Seek(70_001);
        Assert.Equal(Length - 70_001, ReadAll(track, heard));
        AssertAlike(_rising.AsSpan(70_001), heard.AsSpan(0, Length - 70_001));
    }

    [Fact]
    public void ABrokenFileIsRefusedAndADamagedPacketPassedOver()
    {
        byte[] file = OpusFile.Write(_rising, 200);
        Assert.Throws<InvalidDataException>(() => new OpusTrack(file.AsMemory(0, 5000)));
        Assert.Throws<InvalidDataException>(() => new OpusTrack("RIFF, not Ogg, and long enough to look at"u8.ToArray()));
        new Random(1).NextBytes(file.AsSpan(8000, 400));
        using var track = new OpusTrack(file);
        Assert.InRange(ReadAll(track, new float[Length]), Length / 2, Length);
    }

    private static int ReadAll(OpusTrack track, float[] into)
    {
        int done = 0;
        while (track.Read(into.AsSpan(done, Math.Min(777, into.Length - done))) is > 0 and var count)
        {
            done += count;
        }

        return done;
    }

    private static void AssertAlike(ReadOnlySpan<float> expected, ReadOnlySpan<float> heard)
    {
        float worst = 0;
        for (int i = 0; i < expected.Length; i++)
        {
            worst = MathF.Max(worst, MathF.Abs(expected[i] - heard[i]));
        }

        Assert.InRange(worst, 0, .08f);
    }
}
