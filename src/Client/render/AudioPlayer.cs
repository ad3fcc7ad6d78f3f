using Engine;
using TVG;

namespace Client;

/// <summary>Plays sounds and music. Each channel plays one clip at a time and goes on across scenes.</summary>
public sealed class AudioPlayer : Component
{
    // These go on when the player has switched the sound effects off.
    private static readonly HashSet<AUDIO_TYPE> _music =
        [
            AUDIO_TYPE.AT_SCENE_BGM, AUDIO_TYPE.AT_UI_BGM, AUDIO_TYPE.AT_Login, AUDIO_TYPE.AT_Guild,
            AUDIO_TYPE.AT_GuildWar, AUDIO_TYPE.AT_Kungfu_Main, AUDIO_TYPE.AT_Kungfu_Fight,
        ];

    private static AudioPlayer? _instance;

    private readonly (SoundSource Source, string Path)[] _channels = new (SoundSource, string)[(int)AUDIO_TYPE.AT_AUDIO_COUNT];

    public static AudioPlayer Instance()
    {
        if (_instance == null)
        {
            _instance = new SceneObject("AudioPlayer").Add<AudioPlayer>();
            Scenes.Keep(_instance.Owner);
        }

        return _instance;
    }

    /// <summary>Plays a clip from its start. Gives the channel's source, or nothing for a channel that there isn't.</summary>
    public static SoundSource? Play(AUDIO_TYPE eAudioType, string clipName, bool bLoop, float fVolume, string? defaultAudio)
    {
        if (ChannelOf(eAudioType) == eAudioType)
        {
            return Instance().Start(eAudioType, clipName, bLoop, fVolume);
        }

        Resume(eAudioType);
        return SourceOf(eAudioType);
    }

    public static SoundSource? PlayExternal(
        AUDIO_TYPE eAudioType, string clipName, bool bLoop, float fVolume, string? defaultAudio) =>
            Play(eAudioType, clipName, bLoop, fVolume, defaultAudio);

    public static bool IsPlaying(AUDIO_TYPE eAudioType) => SourceOf(eAudioType)?.IsPlaying ?? false;

    public static void Stop(AUDIO_TYPE eAudioType)
    {
        if (SourceOf(eAudioType) is { IsPlaying: true } source)
        {
            source.Stop();
        }
    }

    public static void StopMusic()
    {
        foreach (var type in _music)
        {
            Stop(type);
        }
    }

    public static void Pause(AUDIO_TYPE eAudioType) => SourceOf(eAudioType)?.Pause();

    /// <summary>Goes on where it was paused, or starts again.</summary>
    public static void Resume(AUDIO_TYPE eAudioType)
    {
        if (SourceOf(eAudioType) is { IsPlaying: false } source && MaySound(eAudioType))
        {
            source.Play();
        }
    }

    /// <summary>Clips load when they are first played.</summary>
    public static void Load(string clipName)
    {
    }

    /// <summary>Stops a clip and frees its channel.</summary>
    public static void Release(string clipName)
    {
        var channels = Instance()._channels;
        var holder = Array.FindIndex(channels, channel => SamePath(channel.Path, clipName));
        if (holder >= 0)
        {
            Instance().Empty(holder);
        }
    }

    /// <summary>
    /// Windows silence the scene's music and bring it back.
    /// In the guild's yard that music has a channel of its own.
    /// </summary>
    private static AUDIO_TYPE ChannelOf(AUDIO_TYPE type) =>
        type == AUDIO_TYPE.AT_SCENE_BGM && Game.Instance() is { } game && !game.m_bLoadingScene
        && SYSSceneHelp.Instance().GetPlayerSceneType(game.GetCurScene()) == SceneType.ST_Guild ? AUDIO_TYPE.AT_Guild : type;

    private static SoundSource? SourceOf(AUDIO_TYPE type) =>
        Instance()._channels.ElementAtOrDefault((int)ChannelOf(type)).Source.OrNull();

    private static bool MaySound(AUDIO_TYPE type) =>
        _music.Contains(type) || ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.Effect_SoundValue, true);

    private static bool SamePath(string? a, string? b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);

    private SoundSource? Start(AUDIO_TYPE type, string path, bool loop, float volume)
    {
        if (type is < 0 or >= AUDIO_TYPE.AT_AUDIO_COUNT)
        {
            DebugEx.LogError($"audioType of {type} is null in map");
            return null;
        }

        ref var channel = ref _channels[(int)type];
        if (channel.Source == null)
        {
            channel.Source = new SceneObject(type.ToString(), Transform).Add<SoundSource>();
            (channel.Source.MinDistance, channel.Source.MaxDistance) = (1000, 20000);
        }

        if (!SamePath(channel.Path, path) || channel.Source.Clip == null)
        {
            Empty((int)type);
            if (string.IsNullOrEmpty(path) || ResourceMgr.SyncLoadAudioClip(path, false) is not { } clip)
            {
                return channel.Source;
            }

            (channel.Source.Clip, channel.Path) = (clip, path);
        }

        channel.Source.Loop = loop;
        channel.Source.Volume = volume;
        channel.Source.Stop();
        if (MaySound(type))
        {
            channel.Source.Play();
        }

        return channel.Source;
    }

    private void Empty(int index)
    {
        ref var channel = ref _channels[index];
        if (channel.Source.OrNull()?.Clip.OrNull() is { } clip)
        {
            channel.Source.Stop();
            channel.Source.Clip = null;
            // Another channel may be playing the same clip.
            if (!Array.Exists(_channels, other => other.Source.OrNull()?.Clip == clip))
            {
                clip.Unload();
            }
        }

        channel.Path = "";
    }
}
