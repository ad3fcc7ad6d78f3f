using System.Collections;
using Engine;
using TVG;

namespace Client;

/// <summary>How buttons, portrait and model come and go.</summary>
public partial class UICharacterSelect
{
    private SoundSource? m_kEnvSource;
    private SoundClip? m_kBtnFlyAudio;
    private SoundClip? m_kCharLanding;
    private SoundClip? m_kCharBtnClickAudio;

    public void charBtnFlyIn()
    {
        setCharBtnActive(true);
        foreach (var button in m_kBtnChar)
        {
            MotorTools.ReplayAnimatioinForwards(button, 1);
        }

        PlaySound(m_kBtnFlyAudio);
    }

    public void charBtnFlyOut()
    {
        foreach (var button in m_kBtnChar)
        {
            MotorTools.ReplayAnimatioinBackwards(button, 1, false);
        }

        PlaySound(m_kBtnFlyAudio);
    }

    public void playFunctionBtnsFly(bool bIn)
    {
        m_kMoving.SetActive(false);
        if (bIn)
        {
            setFunctionBtnsActive(true);
        }

        SetInvitObj(bIn);
        foreach (var part in new[] { m_kBtnReturn, m_kBtnCharSelectOK, m_kCharName.Owner, m_kBtnRandomName })
        {
            if (bIn)
            {
                MotorTools.ReplayAnimatioinForwards(part, 2);
            }
            else
            {
                MotorTools.ReplayAnimatioinBackwards(part, 1, false);
            }
        }
    }

    public void selectedCharDetailFly(bool bInOrOut)
    {
        foreach (var (part, speedOut) in new[] { (m_kCharBGGray, 3), (m_kCharBGIcon, 4), (m_kCharGBWords, 4) })
        {
            if (bInOrOut)
            {
                part!.SetActive(true);
                MotorTools.ReplayAnimatioinForwards(part, 1);
            }
            else
            {
                MotorTools.ReplayAnimatioinBackwards(part, speedOut, false);
            }
        }
    }

    public IEnumerator OnSelectOneChar(int nChar)
    {
        m_kMoving.SetActive(true);
        charBtnFlyOut();
        yield return new WaitSeconds(0.4f);
        setDetailSprite(nChar);
        selectedCharDetailFly(true);
        yield return new WaitSeconds(0.5f);
        setCharActive(nChar, true);
        MotorTools.ReplayAnimatioinForwards(m_kFigure, 1);
        RunRoutine(nameof(PlayPose), m_nCharSelected);
        PlaySound(m_kCharBtnClickAudio);
    }

    public IEnumerator PlayPose(int nChar)
    {
        _isLeaving = false;
        var length = PlayClip(nChar, "pose", fade: 0);
        yield return new WaitSeconds(0.4f);
        PlaySound(m_kCharLanding);
        AudioPlayer.Play(AUDIO_TYPE.AT_NPC, $"Audio/charCreateScene/char{nChar}", false, 1, "");
        yield return new WaitSeconds(Math.Max(length - 0.4f, 0));
        playFunctionBtnsFly(true);
        RunRoutine(nameof(PlayIdle), nChar);
    }

    public IEnumerator PlayIdle(int nChar)
    {
        yield return new WaitSeconds(PlayClip(nChar, Chance.Value < 0.5f ? "idle1" : "idle0"));
        RunRoutine(nameof(PlayIdle), nChar);
    }

    public IEnumerator OnReSelectChar(int nChar)
    {
        _isLeaving = true;
        m_kMoving.SetActive(true);
        var length = PlayClip(nChar, "fly");
        MotorTools.ReplayAnimatioinBackwards(m_kFigure, 2, false);
        selectedCharDetailFly(false);
        yield return new WaitSeconds(length);
        yield return new WaitSeconds(0.2f);
        setCharActive(nChar, false);
        playFunctionBtnsFly(false);
        charBtnFlyIn();
        m_kTexChooseChar.SetActive(true);
    }

    /// <summary>Answers the clip's length in seconds.</summary>
    private float PlayClip(int nChar, string clip, float fade = 0.2f)
    {
        var player = m_kChar[nChar].OrNull()?.GetBelow<ClipPlayer>();
        return player?.CrossFade(clip, fade) == true ? player[clip]!.Clip.Length : 0;
    }

    private void LoadSounds()
    {
        m_kEnvSource = Owner.Add<SoundSource>();
        m_kBtnFlyAudio = Sound("Audio/charCreateScene/cardFlyIn");
        m_kCharLanding = Sound("Audio/charCreateScene/cardFlyIn");
        m_kCharBtnClickAudio = Sound("ForceBuildIn/ButtonClick");
    }

    private static SoundClip? Sound(string path) => ResourceMgr.SyncLoadResourceBase<SoundClip>(path, false, true, null);

    private void PlaySound(SoundClip? clip)
    {
        m_kEnvSource!.Clip = clip;
        if (Sounds.AreOn)
        {
            m_kEnvSource.Play();
        }
    }
}
