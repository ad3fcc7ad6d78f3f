using Workshop;
using Xunit;

namespace Desktop.Tests;

public sealed class SoundDataTests
{
    private const float Seconds = .75f;

    private static byte[] Chirp(float seconds = Seconds)
    {
        var track = new Track(seconds, false);
        for (int i = 0; i < track.Length; i++)
        {
            (track.Left[i], track.Right[i]) = (MathF.Sin(i * (.03f + (i * 1e-6f))) * .4f, MathF.Sin(i * .11f) * .2f);
        }

        return OggOpus.Write(track, 64000);
    }

    [Fact]
    public void ASoundOfTheGameStartsWithoutTheDecoder()
    {
        using var data = new SoundData(Chirp());
        var held = new TaskCompletionSource();
        SoundDecoder.Do(held.Task.Wait);
        var into = new float[200];
        var (opening, later) = (data.Read(0, into), data.Read(OpusTrack.Rate / 2, into));
        held.SetResult();
        Assert.Equal((100, 0), (opening, later));
    }

    [Fact]
    public void TheOpeningAndThePiecesBehindItAreTheWholeSound()
    {
        byte[] file = Chirp();
        using var track = new OpusTrack(file);
        var whole = new float[track.Length * 2];
        track.Read(whole);

        using var data = new SoundData(file);
        var joined = new float[whole.Length];
        int frame = 0;
        Assert.True(SpinWait.SpinUntil(() => (frame += data.Read(frame, joined.AsSpan(frame * 2))) == track.Length, 20_000));
        Assert.InRange(whole.Zip(joined, (a, b) => MathF.Abs(a - b)).Max(), 0, 1e-3f);
    }

    [Fact]
    public void MusicKeepsNothingBehindItsReaderAndSoundsTheSameWhenItComesRoundAgain()
    {
        const int Late = 20 * OpusTrack.Rate;
        using var data = new SoundData(Chirp(31));
        var rounds = new float[2][];
        foreach (ref var round in rounds.AsSpan())
        {
            var samples = round = new float[data.Head.Length * 2];
            int frame = 0;
            Assert.True(SpinWait.SpinUntil(() => (frame += data.Read(frame, samples.AsSpan(frame * 2))) == data.Head.Length, 60_000));
        }

        Assert.InRange(rounds[0].Zip(rounds[1], (a, b) => MathF.Abs(a - b)).Max(), 0, 1e-3f);

        // While the decoder is held up: otherwise it would have the samples again at once.
        var held = new TaskCompletionSource();
        SoundDecoder.Do(held.Task.Wait);
        int kept = data.Read(Late, new float[200]);
        held.SetResult();
        Assert.Equal(0, kept);
    }
}
