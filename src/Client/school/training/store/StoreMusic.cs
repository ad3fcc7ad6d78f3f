using Engine;

namespace Client;

/// <summary>The bookshop's tune: three times, then a pause. The city is silent meanwhile.</summary>
internal sealed class StoreMusic
{
    private const string Tune = "Audio/UIAudio/Training/StoreBGM";
    private const int m_iBGMTimes = 3;
    private const float m_iBGMInterval = 210;

    private int _plays;
    private float? _resumesAt;
    private bool _hadSceneMusic;
    private CP_CityAudio[] _birds = [];

    public void Begin()
    {
        _birds = Scenes.All<CP_CityAudio>();
        Array.ForEach(_birds, static bird => bird.Enabled = false);
        _hadSceneMusic = AudioPlayer.IsPlaying(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        Play();
    }

    public void Tick()
    {
        if (_resumesAt is { } time)
        {
            if (FrameTime.Now >= time)
            {
                _resumesAt = null;
                Play();
            }
        }
        else if (!AudioPlayer.IsPlaying(AUDIO_TYPE.AT_UI_BGM))
        {
            if (_plays < m_iBGMTimes)
            {
                Play();
            }
            else
            {
                (_plays, _resumesAt) = (0, FrameTime.Now + m_iBGMInterval);
            }
        }
    }

    public void End()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_UI_BGM);
        if (_hadSceneMusic)
        {
            AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);

            // One of the boxes sounds on the channel of the guild's yard.
            SYSGuild.BringMusicBack();
        }

        Array.ForEach(_birds, static bird => bird.OrNull()?.Enabled = true);
    }

    private void Play()
    {
        _plays++;
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_BGM, Tune, false, 1, "");
    }
}
