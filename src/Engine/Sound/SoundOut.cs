namespace Engine;

/// <summary>What reaches the ear.</summary>
public static class SoundOut
{
    /// <summary>0 to 1, for everything.</summary>
    public static float Volume
    {
        get => GameLoop.Audio.Volume;
        set => GameLoop.Audio.Volume = Math.Clamp(value, 0, 1);
    }
}
