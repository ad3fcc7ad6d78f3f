namespace Client;

/// <summary>The weather over a scene.</summary>
public static class WeatherManager
{
    public enum WeatherType { None, Rain, Wind, Fog, Snow }

    public static void Play(WeatherType eType, string audioPath) => Unfinished.Request();
    public static void Release() => Unfinished.Request();
}
