using Engine;
using Shared;

namespace Client;

/// <summary>The music of the cities. Two pieces take turns in each, and both end in a rest.</summary>
public static partial class CityHelper
{
    private static bool _isSecondTurn;
    private static SoundSource? _music;
    private static SoundClip? _piece;
    private static float _heard;

    public static CSVCityBGM.Item? GetCityBgm(int nMapId) =>
        CSVCityBGM.Instance().m_kItems.Values.FirstOrDefault(row => row.nSceneId == nMapId) ?? CSVCityBGM.Instance().GetItem(1);

    /// <summary>By night a city has a row of its own.</summary>
    public static int MusicOfTheHour(int map) =>
        (int?)Game.Instance()?.GetCurScene() is { } level && GetCityBgm(level)?.nSceneId == level ? level : map;

    /// <summary>The other one than last time.</summary>
    public static void PlayNextPiece(int map)
    {
        int scene = MusicOfTheHour(map);
        _isSecondTurn = !_isSecondTurn && GetCityBgm(-scene)?.nSceneId == -scene;
        PlayCityBgm(_isSecondTurn ? -scene : scene);
        (_piece, _heard) = (_music.OrNull()?.Clip, 0);
    }

    /// <summary>A piece that begins again, by itself or after a window with music of its own, gives way to the other.</summary>
    public static void TakeTurns(int map)
    {
        if (_music.OrNull() is { IsPlaying: true } music && music.Clip == _piece)
        {
            float before = _heard;
            _heard = music.Time;
            if (_heard < before)
            {
                PlayNextPiece(map);
            }
        }
    }

    public static void PlayCityBgm(int nMapId)
    {
        if (GetCityBgm(nMapId) is { } music)
        {
            _music = AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, music.AudioPath, true, music.fVolume, "");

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
