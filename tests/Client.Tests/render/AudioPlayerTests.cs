using Client.Tests.resources;
using Engine;
using Shared;
using TVG;
using Xunit;

namespace Client.Tests.render;

public sealed class AudioPlayerTests : ClientTest
{
    private readonly ResourceFolder _sounds;

    public AudioPlayerTests()
    {
        _sounds = new ResourceFolder();
        _sounds.Add("sounds", "audio/", AssetType.Audio, ("audio/march.opus", Sound("march")),
            ("audio/rain.opus", Sound("rain")));
        _sounds.Init();
    }

    public override void Dispose()
    {
        _sounds.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void AChannelPlaysOneClipAtATime()
    {
        var source = AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, "Audio/march", true, 0.5f, null)!;
        var march = source.Clip!;
        Assert.Equal((true, 0.5f, true), (source.Loop, source.Volume, AudioPlayer.IsPlaying(AUDIO_TYPE.AT_SCENE_BGM)));
        Assert.Same(source, AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, "audio/MARCH", false, 1, null));
        Assert.Same(march, source.Clip);

        AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, "Audio/rain", true, 1, null);
        Assert.NotSame(march, source.Clip);
        Assert.Equal(LoadState.Unloaded, march.State);

        AudioPlayer.Pause(AUDIO_TYPE.AT_SCENE_BGM);
        Assert.False(AudioPlayer.IsPlaying(AUDIO_TYPE.AT_SCENE_BGM));
        AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
        Assert.True(AudioPlayer.IsPlaying(AUDIO_TYPE.AT_SCENE_BGM));

        AudioPlayer.Release("audio/rain");
        Assert.Equal((null, false), (source.Clip, AudioPlayer.IsPlaying(AUDIO_TYPE.AT_SCENE_BGM)));
    }

    [Fact]
    public void AClipStaysLoadedWhileAnotherChannelPlaysIt()
    {
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, "Audio/rain", false, 1, null);
        var other = AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, "Audio/rain", false, 1, null)!;

        AudioPlayer.Release("Audio/rain");

        Assert.Equal((LoadState.Loaded, true), (other.Clip!.State, other.IsPlaying));
    }

    [Fact]
    public void WithoutSoundEffectsTheMusicGoesOn()
    {
        ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.Effect_SoundValue, false);

        AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, "Audio/rain", false, 1, null);
        AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, "Audio/march", false, 1, null);

        Assert.Equal((false, true),
            (AudioPlayer.IsPlaying(AUDIO_TYPE.AT_UI_WIDGET), AudioPlayer.IsPlaying(AUDIO_TYPE.AT_SCENE_BGM)));
    }

    [Fact]
    public void WhatIsMissingPlaysNothing()
    {
        Errors.Expect("Audio/none", "AT_AUDIO_COUNT");
        Assert.False(AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, "Audio/none", false, 1, null)!.IsPlaying);
        Assert.Null(AudioPlayer.Play(AUDIO_TYPE.AT_AUDIO_COUNT, "Audio/rain", false, 1, null));
        Assert.Contains("audioType of AT_AUDIO_COUNT is null in map", Logs);
    }

    [Fact]
    public void ACitySoundHoldsItsClipOnlyWhileItIsOn()
    {
        var place = new SceneObject("well").Add<CP_CityAudio>();
        place.m_strAudio = "Audio/rain";
        Tick();
        var source = place.Owner.Get<SoundSource>()!;
        Assert.True(source.IsPlaying && source.Loop);

        place.Enabled = false;
        Assert.Equal((null, false), (source.Clip, source.IsPlaying));

        place.Owner.SetActive(false);
        place.Enabled = true;
        place.Owner.SetActive(true);
        Assert.True(source.IsPlaying);

        foreach (var isOn in new[] { false, true })
        {
            ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.Effect_SoundValue, isOn);
            Tick();
            Assert.Equal(isOn, source.IsPlaying);
            place.Enabled = false;
            place.Enabled = true;
            Assert.Equal(isOn, source.IsPlaying);
        }
    }

    [Fact]
    public void AnObjectsSoundIsFoundByItsNumber()
    {
        Tick(); // the starting game forgets all tables
        CSVAudioLoader.Instance().m_kItems[7] = new() { id = 7, strPath = "Audio/rain" };
        var (loud, silent, unknown) = (Numbered(7, true), Numbered(7, false), Numbered(8, true));
        Tick();
        Assert.Equal((true, false), (loud.Get<SoundSource>()!.IsPlaying, silent.Get<SoundSource>()!.IsPlaying));
        Assert.Null(unknown.Get<SoundSource>());

        static SceneObject Numbered(int number, bool plays)
        {
            var sound = new SceneObject("sound").Add<AudioLoader>();
            (sound.m_nAudioID, sound.m_bAutoPlay) = (number, plays);
            return sound.Owner;
        }
    }

    private static SoundClip Sound(string name) => new(new byte[] { 1, 2, 3 }, 10) { Name = name };
}
