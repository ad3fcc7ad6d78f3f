namespace Engine;

public enum LoadState { Unloaded, Loading, Loaded, Failed }

/// <summary>A sound in its file form; the device decodes it while it plays.</summary>
public sealed class SoundClip(ReadOnlyMemory<byte> file, float length) : Asset
{
    /// <summary>An Ogg file with Opus sound.</summary>
    public ReadOnlyMemory<byte> File { get; } = file;

    /// <summary>In seconds.</summary>
    public float Length { get; } = length;

    public LoadState State { get; private set; } = LoadState.Loaded;

    public void Load() => State = LoadState.Loaded;

    public void Unload()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
        State = LoadState.Unloaded;
    }
}
