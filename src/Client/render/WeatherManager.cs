using Engine;
using TVG;
using Widgets;

namespace Client;

/// <summary>The weather over a scene: effects in the scene and on the screen, and their sound.</summary>
public class WeatherManager
{
    public enum WeatherType { None, Rain, Wind, Fog, Snow }

    private static readonly Dictionary<WeatherType, (string? InScene, string OnScreen)> _templates = new()
    {
        [WeatherType.Rain] = ("Battlefield/UiFxRainMain_Prefab", "Battlefield/UiFxRainUi_Prefab"),
        [WeatherType.Wind] = ("Battlefield/UiFxSanfWindMain_Prefab", "Battlefield/UiFxSanfWindUi_Prefab"),
        [WeatherType.Fog] = (null, "Battlefield/UiFxPoisonFogUi_Prefab"),
        [WeatherType.Snow] = ("Battlefield/UiFxSnowMain_Prefab", "Battlefield/UiFxSnowUi_Prefab"),
    };

    private readonly Dictionary<WeatherType, SceneObject?[]> _effects = [];
    private WeatherType _playing;

    public WeatherManager()
    {
        foreach (var (weather, paths) in _templates)
        {
            var (inScene, onScreen) = (Load(paths.InScene), Load(paths.OnScreen));
            inScene?.Add<FollowsView>();
            onScreen?.Add<UIScreenRoot>();
            onScreen?.SetLayerBelow(Layers.NewUI);
            _effects[weather] = [inScene, onScreen];
            Show(weather, false);
        }
    }

    public void Play(WeatherType eType, string? audioPath)
    {
        if (eType == _playing)
        {
            return;
        }

        if (eType != WeatherType.None && !_effects.ContainsKey(eType))
        {
            DebugEx.LogError($"{eType} is not contained in weather dictionary");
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

    private static SceneObject? Load(string? path) => path == null ? null : ResourceMgr.SyncLoadResource(path, true, false);

    private void Show(WeatherType weather, bool on)
    {
        foreach (var effect in _effects.GetValueOrDefault(weather, []))
        {
            effect.OrNull()?.SetActive(on);
        }
    }
}
