using Engine;
using Xunit;

namespace Desktop.Tests;

public sealed class SoundDeviceTests : IDisposable
{
    private readonly SoundDevice _device = new(silent: true, isHeard: false);
    private readonly SoundClip _drum = new(default, 1) { Name = "drum" };

    public void Dispose() => _device.Dispose();

    [Fact]
    public void EqualSoundsThatBeginTogetherAreOne()
    {
        var first = Start();
        Assert.NotNull(first);
        Assert.Null(Start());

        // What differs is heard: a louder or detuned one, another clip, a loop, and what goes on from its middle.
        IVoice?[] others =
        [
            Start(volume: 1), Start(pitch: 1.05f), Start(new SoundClip(default, 1)), Start(loop: true), Start(from: .2f),
        ];
        Assert.DoesNotContain(null, others);
    }

    [Fact]
    public void ASoundThatIsCutOffOrOlderLeavesRoomForTheNext()
    {
        Start()!.Stop();
        Assert.NotNull(Start());
        GameLoop.Tick(.1f);
        Assert.NotNull(Start());
    }

    private IVoice? Start(SoundClip? clip = null, float from = 0, bool loop = false, float volume = .5f, float pitch = 1) =>
        _device.Start(clip ?? _drum, from, loop, volume, pitch);
}
