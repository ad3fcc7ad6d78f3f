using Concentus;
using Xunit;

namespace Workshop.Tests.sound;

public sealed class SoundTests
{
    [Fact]
    public void EverySoundThatTheGamePlaysIsWritten() => Assert.Empty(new SoundCheck().Problems());

    /// <summary>
    /// Decodes what was written and goes over the join:
    /// the step there must not be larger than steps elsewhere.
    /// </summary>
    [Fact]
    public void ALoopGoesRoundWithoutAClick()
    {
        var track = new Track(0.5f, isLoop: true);
        for (var i = 0; i < track.Length; i++)
        {
            // 330 periods fill the loop exactly.
            track.Left[i] = track.Right[i] = 0.5f * MathF.Sin(MathF.Tau * 330 * i / track.Length);
        }

        var file = OggOpus.Write(track, 96000);
        var played = Decode(file);

        Assert.Equal(0.5f, OggOpus.LengthOf(file), 4);
        Assert.Equal(track.Length, played.Length);
        var steps = played.Zip(played.Skip(1), (one, next) => Math.Abs(next - one)).Max();
        Assert.InRange(Math.Abs(played[0] - played[^1]), 0, steps * 1.1f);
        Assert.InRange(played.Max(), 0.45f, 0.55f);
    }

    /// <summary>The left side, as a player would give it: lead-in dropped, cut at the length that the last page tells.</summary>
    private static float[] Decode(byte[] file)
    {
        using var decoder = OpusCodecFactory.CreateDecoder(48000, 2);
        var samples = new List<float>();
        var buffer = new float[5760 * 2];
        var (page, number, total, skipped) = (0, 0, 0L, 0);
        while (page < file.Length)
        {
            total = BitConverter.ToInt64(file, page + 6);
            var lengths = file[(page + 27)..(page + 27 + file[page + 26])];
            var at = page + 27 + lengths.Length;
            skipped = number == 0 ? BitConverter.ToUInt16(file, at + 10) : skipped;
            var size = 0;
            foreach (var length in lengths)
            {
                size += length;
                if (length == 255)
                {
                    continue;
                }

                if (number > 1)
                {
                    var count = decoder.Decode(file.AsSpan(at, size), buffer, 5760, false);
                    samples.AddRange(Enumerable.Range(0, count).Select(i => buffer[i * 2]));
                }

                at += size;
                size = 0;
            }

            number++;
            page = at;
        }

        return [.. samples.Take((int)total).Skip(skipped)];
    }
}
