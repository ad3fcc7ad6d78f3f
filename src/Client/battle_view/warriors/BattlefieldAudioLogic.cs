using System.Collections;
using Engine;
using Shared;

namespace Client;

/// <summary>The music of a battle, the cries before it, and the voices of its generals.</summary>
public class BattlefieldAudioLogic : Component
{
    private const string Folder = "Audio/battlefield/", Drums = Folder + "encourage/eMusic", Cheer = Folder + "encourage/cheer1";
    private const int Cries = 4;

    private string m_strEcrWord = "";
    private string m_strBattleBG = "";

    private static string CryFolder => $"battlefield/encourage/char{PlayerData.Instance().GetCharAvatarID()}e";

    /// <summary>The opening, which ends in the battle's music.</summary>
    public void Play() => RunRoutine(PlayAudio());

    public void PlaySkill(int nWarriorGID, SkillType type)
    {
        if (Battlefield.Find(nWarriorGID) is { } warrior)
        {
            Once(AUDIO_TYPE.AT_BattleSkill, CSVUtility.GetWarriorSkillCastVoice(warrior.GetCSVID(), type));
        }
    }

    public void PlayDeath(int nWarriorGID)
    {
        if (Battlefield.Find(nWarriorGID) is { } warrior)
        {
            Once(AUDIO_TYPE.AT_BattleDeath, CSVUtility.GetWarriorDeathVoice(warrior.GetCSVID()));
        }
    }

    public void PlayWeather(int nType)
    {
        if (CSVWeatherAudio.Instance().GetItem(nType) is { } row)
        {
            Once(AUDIO_TYPE.AT_Weather, row.strAudio);
        }
    }

    public void StopWeather() => AudioPlayer.Stop(AUDIO_TYPE.AT_Weather);

    public void PlayVictory() => PlayEnd("victory", loops: false);

    public void PlayDefeat() => PlayEnd("defeat", loops: true);

    protected override void OnFirstFrame()
    {
        m_strEcrWord = $"Audio/{CryFolder}{Chance.Range(0, Cries)}";
        m_strBattleBG = $"{Folder}bgm/btm{Math.Max(1, (GameGlobalData.Instance().GetSelectedLevel() % 2) + 1)}";
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
    }

    private static void Once(AUDIO_TYPE channel, string clip, float volume = 1) =>
        AudioPlayer.Play(channel, clip, false, volume, null);

    /// <summary>It ends with the field.</summary>
    private void PlayEnd(string tune, bool loops)
    {
        // A fight can be over before its music has begun.
        StopAllRoutines();
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_BGM, Folder + tune, loops, 1, null);
    }

    private IEnumerator PlayAudio()
    {
        AudioPlayer.Load(m_strBattleBG);
        Once(AUDIO_TYPE.AT_SCENE_BGM, Drums, volume: .5f);
        yield return new WaitSeconds(.8f);
        AudioPlayer.Play(AUDIO_TYPE.AT_Encourage, m_strEcrWord, false, .8f, CryFolder + "0");
        yield return new WaitSeconds(2.5f);
        Once(AUDIO_TYPE.AT_UI_SPEECH, Cheer);
        yield return new WaitSeconds(1.5f);
        Once(AUDIO_TYPE.AT_NPC, Folder + "battlestart");
        yield return new WaitSeconds(1.5f);
        AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, m_strBattleBG, true, 1, null);
        Array.ForEach([Drums, m_strEcrWord, Cheer], AudioPlayer.Release);
    }
}
