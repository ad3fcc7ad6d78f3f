using Xunit;

namespace Engine.Tests;

public class SoundTests : EngineTest
{
    [Fact]
    public void A_clip_ends_by_its_length_without_a_device()
    {
        var source = new SceneObject("o").Add<SoundSource>();
        source.Play();
        Assert.False(source.IsPlaying);
        source.Clip = new SoundClip([], 0.35f);
        source.PlayAfter(0.2f);
        Tick(5);
        Assert.True(source.IsPlaying && source.Time > 0);
        source.Pause();
        Tick(9);
        source.Play();
        Assert.True(source.IsPlaying && source.Time > 0.2f);
        Tick(2);
        Assert.False(source.IsPlaying);
        source.Loop = true;
        source.Play();
        Tick(20);
        Assert.True(source.IsPlaying);
        source.Owner.SetActive(false);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_film_ends_at_once()
    {
        var player = new SceneObject("o").Add<MoviePlayer>();
        var ended = 0;
        player.Ended += () => ended++;
        player.Play();
        Assert.True(player.IsPlaying && ended == 0);
        Tick(3);
        Assert.True(!player.IsPlaying && ended == 1);
    }
}
