using Engine;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Plays the game's clips on the machine's sound device, or in silence where there is none.</summary>
public sealed class SoundDevice : IAudio, IDisposable
{
    /// <summary>In seconds. Equal sounds that begin so close together are heard as one, only louder.</summary>
    private const float InStep = .06f;

    private readonly Mixer _mixer;
    private readonly bool _isHeard;
    private readonly List<(SoundClip Clip, float At, Voice Voice)> _begun = [];

    /// <param name="silent">Sounds run their course, but no device is opened.</param>
    /// <param name="isHeard">If not, sounds don't even run: they are only noted, for <see cref="TakeUnheard"/>.</param>
    public SoundDevice(bool silent, bool isHeard = true)
    {
        if (silent)
        {
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        }

        _isHeard = isHeard;
        _mixer = new Mixer(line => GameLoop.Post(() => EngineLog.Warning(line)), isHeard);
    }

    public float Volume
    {
        get => _mixer.Volume;
        set => _mixer.Volume = value;
    }

    public IVoice? Start(SoundClip clip, float from, bool loop, float volume, float pitch)
    {
        _begun.RemoveAll(static begun => FrameTime.RealNow - begun.At >= InStep || begun.Voice.Stopped);

        // A skill sounds at each of its targets, and ten equal sounds would be ten times as loud.
        if (from == 0 && !loop && _begun.Exists(begun =>
            ReferenceEquals(begun.Clip, clip) && begun.Voice.Pitch == pitch && begun.Voice.Volume >= volume))
        {
            return null;
        }

        if (clip.DeviceCopy is not SoundData data)
        {
            clip.DeviceCopy = data = new SoundData(clip.File) { Name = clip.Name };
        }

        var voice = new Voice(_mixer, data, from, loop, volume, pitch);
        _mixer.Start(voice);
        if (from == 0 && !loop)
        {
            _begun.Add((clip, FrameTime.RealNow, voice));
        }

        return voice;
    }

    public void Dispose() => _mixer.Dispose();

    /// <summary>What has begun since the last time, where nothing is played.</summary>
    internal IEnumerable<Voice> TakeUnheard() => _isHeard ? [] : _mixer.TakeStarted();
}
