using Engine;
using Shared;

namespace Client;

/// <summary>The music of the cities, by day and by night.</summary>
public static partial class CityHelper
{
    public static CSVCityBGM.Item? GetCityBgm(int nMapId) =>
        CSVCityBGM.Instance().m_kItems.Values.FirstOrDefault(row => row.nSceneId == nMapId) ?? CSVCityBGM.Instance().GetItem(1);

    public static void PlayCityBgm(int nMapId)
    {
        if (GetCityBgm(nMapId) is { } music)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, music.AudioPath, true, music.fVolume, "");

            // A window with music of its own can be back before the city begins. It resumes this one on closing.
            if (AudioPlayer.IsPlaying(AUDIO_TYPE.AT_UI_BGM))
            {
                AudioPlayer.Pause(AUDIO_TYPE.AT_SCENE_BGM);
            }
        }
        else
        {
            EngineLog.Error($"the city bgm has not exist:{nMapId}");
        }
    }
}
