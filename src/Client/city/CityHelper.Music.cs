using Engine;
using Shared;

namespace Client;

/// <summary>The music of the cities.</summary>
public static partial class CityHelper
{
    public static CSVCityBGM.Item? GetCityBgm(int nMapId) =>
        CSVCityBGM.Instance().m_kItems.Values.FirstOrDefault(row => row.nSceneId == nMapId) ?? CSVCityBGM.Instance().GetItem(1);

    /// <summary>By night a city has a row of its own.</summary>
    public static int MusicOfTheHour(int map) =>
        (int?)Game.Instance()?.GetCurScene() is { } level && GetCityBgm(level)?.nSceneId == level ? level : map;

    public static void PlayCityBgm(int nMapId)
    {
        if (GetCityBgm(nMapId) is { } music)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, music.AudioPath, true, music.fVolume, "");
        }
        else
        {
            EngineLog.Error($"the city bgm has not exist:{nMapId}");
        }
    }
}
