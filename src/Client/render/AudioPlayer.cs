using Engine;

namespace Client;

/// <summary>Plays sounds and music on its channels.</summary>
public static class AudioPlayer
{
    public static SoundSource? Play(AUDIO_TYPE eAudioType, string clipName, bool bLoop, float fVolume, string defaultAudio) => Unplayed();
    public static SoundSource? PlayExternal(AUDIO_TYPE eAudioType, string clipName, bool bLoop, float fVolume, string defaultAudio) => Unplayed();
    public static bool IsPlaying(AUDIO_TYPE eAudioType) => false;
    public static void Stop(AUDIO_TYPE eAudioType) => Unfinished.Request();
    public static void Pause(AUDIO_TYPE eAudioType) => Unfinished.Request();
    public static void Resume(AUDIO_TYPE eAudioType) => Unfinished.Request();
    public static void Load(string clipName) => Unfinished.Request();
    public static void Release(string clipName) => Unfinished.Request();

    private static SoundSource? Unplayed()
    {
        Unfinished.Request();
        return null;
    }
}
