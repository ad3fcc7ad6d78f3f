using System.Diagnostics;
using Xunit;
using static SDL.SDL3;

namespace Desktop.Tests;

/// <summary>Plays into SDL's device that nobody hears, which takes samples as fast as a real one.</summary>
public sealed class MixerTests : IDisposable
{
    private readonly List<string> _reports = [];
    private readonly Mixer _mixer;

    public MixerTests()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        _mixer = new Mixer(_reports.Add);
    }

    public void Dispose() => _mixer.Dispose();

    private static byte[] Beep(float seconds) =>
        OpusFile.Write([.. Enumerable.Range(0, (int)(seconds * 48000)).Select(i => MathF.Sin(i * .05f) * .3f)], 50);

    private Voice Start(byte[] file, bool loop = false, float pitch = 1)
    {
        var voice = new Voice(_mixer, new SoundData(file), 0, loop, 1, pitch);
        _mixer.Start(voice);
        return voice;
    }

    private static bool EndsWithin(Voice voice, float seconds)
    {
        var watch = Stopwatch.StartNew();
        while (!voice.Ended && watch.Elapsed.TotalSeconds < seconds)
        {
            Thread.Sleep(5);
        }

        return voice.Ended;
    }

    [Fact]
    public void AVoiceEndsWithItsSoundUnlessItRepeatsOrRests()
    {
        byte[] file = Beep(.2f);
        var once = Start(file);
        var round = Start(file, loop: true);
        var resting = Start(file);
        resting.Pause(true);
        Assert.True(EndsWithin(once, 60));
        Assert.False(EndsWithin(round, .6f) || resting.Ended);

        round.Stop();
        resting.Pause(false);
        Assert.True(EndsWithin(round, 60) && EndsWithin(resting, 60));
    }

    [Fact]
    public void ABrokenSoundIsReportedAndTheOthersGoOn()
    {
        Start([1, 2, 3]);
        Assert.True(EndsWithin(Start(Beep(.05f)), 60));
        Assert.Single(_reports);
    }
}
