/*
 * Checks playback of sounds and films without a real device. Time moves only through Tick, so a
 * clip's end follows from its length and not from any output. Where the volume matters, Ear is put
 * in as the audio device and remembers the last value it was given.
 */
using Xunit;

namespace Engine.Tests;

public class SoundTests : EngineTest
{
    [Fact]
    public void A_clip_ends_by_its_length_without_a_device()
    {
        var source = new SceneObject("o").Add<SoundSource>();
        // With no clip set, Play must leave the source silent.
        source.Play();
        Assert.False(source.IsPlaying);
        source.Clip = new SoundClip(default, 0.35f);
        source.PlayAfter(0.2f);
        Tick(5);
        Assert.True(source.IsPlaying && source.Time > 0);
        source.Pause();
        // These nine ticks must not count: were the clip's time to run on during the pause, 0.35
        // seconds would be over before the next Play.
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

    [Theory]
    [InlineData(true, 200, 0.8f)]
    [InlineData(true, 450, 0.4f)]
    [InlineData(true, 700, 0)]
    [InlineData(false, 700, 0.8f)]
    public void A_sound_with_a_place_fades_as_the_camera_leaves(bool spatial, float distance, float heard)
    {
        var ear = new Ear();
        GameLoop.Use(audio: ear);
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        // The source stays at the origin, so the camera's X is the distance. Up to 300 the volume
        // is full and from 600 on it is zero; at 450 it is (600 - 450) / 300 = 0.5 of 0.8, which
        // is 0.4. Without Spatial the distance has no effect.
        var source = new SceneObject("fire").Add<SoundSource>();
        (source.Clip, source.Volume, source.Spatial, source.MinDistance, source.MaxDistance) =
            (new SoundClip(default, 9), 0.8f, spatial, 300, 600);
        source.Play();
        camera.Transform.Position = new(distance, 0, 0);
        Tick();
        Assert.Equal(heard, ear.Volume, 0.001f);
    }

    [Fact]
    public void A_film_ends_at_once()
    {
        var player = new SceneObject("o").Add<MoviePlayer>();
        var ended = 0;
        player.Ended += () => ended++;
        player.Play();
        // Play itself must not raise Ended; that comes with a later tick, and only once.
        Assert.True(player.IsPlaying && ended == 0);
        Tick(3);
        Assert.True(!player.IsPlaying && ended == 1);
    }

    /// <summary>
    /// Device and voice in one: Start returns the object itself, so a volume given at the start or
    /// changed later ends up in the same property.
    /// </summary>
    private sealed class Ear : IAudio, IVoice
    {
        public float Volume { get; set; }

        public IVoice Start(SoundClip clip, float from, bool loop, float volume, float pitch)
        {
            Volume = volume;
            return this;
        }

        public void Change(float volume, float pitch) => Volume = volume;

        public void Pause(bool on) { }

        public void Stop() { }
    }
}
