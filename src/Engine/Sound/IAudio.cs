namespace Engine;

/// <summary>The sound device. It mixes voices; times and ends are kept by <see cref="SoundSource"/>.</summary>
public interface IAudio
{
    /// <summary>Starts a clip at a time in seconds. Null when it can't be heard, which is no error.</summary>
    IVoice? Start(SoundClip clip, float from, bool loop, float volume, float pitch);

    /// <summary>Volume of everything, 0 to 1.</summary>
    float Volume { get; set; }
}

/// <summary>One sounding clip.</summary>
public interface IVoice
{
    void Change(float volume, float pitch);

    void Pause(bool on);

    void Stop();
}

/// <summary>Silence.</summary>
public sealed class NullAudio : IAudio
{
    public float Volume { get; set; } = 1;

    public IVoice? Start(SoundClip clip, float from, bool loop, float volume, float pitch) => null;
}
