using Engine;
using TVG;

namespace Client;

/// <summary>The weather over a scene: effects in the scene and on the screen, and their sound.</summary>
public class WeatherManager
{
    public enum WeatherType { None, Rain, Wind, Fog, Snow }

    private static readonly Dictionary<WeatherType, string[]> _templates = new()
    {
        [WeatherType.Rain] = ["Battlefield/UiFxRainMain_Prefab", "Battlefield/UiFxRainUi_Prefab"],
        [WeatherType.Wind] = ["Battlefield/UiFxSanfWindMain_Prefab", "Battlefield/UiFxSanfWindUi_Prefab"],
        [WeatherType.Fog] = ["Battlefield/UiFxPoisonFogUi_Prefab"],
        [WeatherType.Snow] = ["Battlefield/UiFxSnowMain_Prefab", "Battlefield/UiFxSnowUi_Prefab"],
    };

    private readonly Dictionary<WeatherType, List<SceneObject>> _effects;
    private WeatherType _playing;

    public WeatherManager()
    {
        _effects = _templates.ToDictionary(weather => weather.Key, weather => weather.Value.Select(path => ResourceMgr.SyncLoadResource(path, true, false)).OfType<SceneObject>().ToList());
        foreach (var weather in _effects.Keys)
        {
            Show(weather, false);
        }
    }

    public void Play(WeatherType eType, string? audioPath)
    {
        if (eType == _playing)
        {
            return;
        }

        Show(_playing, false);
        AudioPlayer.Stop(AUDIO_TYPE.AT_Weather);
        _playing = eType;
        Show(eType, true);
        if (eType != WeatherType.None && !string.IsNullOrEmpty(audioPath))
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_Weather, audioPath, true, 1, null);
        }
    }

    public void Release()
    {
        Play(WeatherType.None, null);
        foreach (var effect in _effects.Values.SelectMany(effects => effects))
        {
            Scenes.Destroy(effect);
        }

        _effects.Clear();
    }

    private void Show(WeatherType weather, bool on) => _effects.GetValueOrDefault(weather)?.ForEach(effect => effect.OrNull()?.SetActive(on));
}
