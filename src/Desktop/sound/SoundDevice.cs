using Engine;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Plays the game's clips on the machine's sound device, or in silence where there is none.</summary>
public sealed class SoundDevice : IAudio, IDisposable
{
    private readonly Mixer _mixer;

    /// <param name="silent">Sounds run their course, but no device is opened.</param>
    public SoundDevice(bool silent)
    {
        if (silent)
        {
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        }

        _mixer = new Mixer(line => GameLoop.Post(() => EngineLog.Warning(line)));
    }

    public float Volume
    {
        get => _mixer.Volume;
        set => _mixer.Volume = value;
    }

    public IVoice? Start(SoundClip clip, float from, bool loop, float volume, float pitch)
    {
        if (clip.DeviceCopy is not SoundData data)
        {
            clip.DeviceCopy = data = new SoundData(clip.File);
        }

        var voice = new Voice(_mixer, data, from, loop, volume, pitch);
        _mixer.Start(voice);
        return voice;
    }

    public void Dispose() => _mixer.Dispose();
}
