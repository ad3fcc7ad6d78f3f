using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Somebody looks in from the side of the screen, says a line and leaves.</summary>
public class UIGuideNotice : Component
{
    [Layout] public SceneObject m_kMainUI;
    [Layout] public UIPicture m_kTexHead;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabContent;

    public string strMusic = "";

    private const float SlideTime = 0.2f;
    private const float FadeTime = 0.3f;

    private GuideNotice _notice = new();

    public void SetData(GuideNotice data)
    {
        RenderUtility.LoadUITextureColoredORDefult(m_kTexHead, data.m_strTexName, "UI/Bg/Transparent", true);
        (m_kLabName.text, m_kLabContent.text, strMusic) =
            (data.m_strTitleName ?? "", data.m_strContent ?? "", data.m_strVoice ?? "");
        _notice = data;
        m_kTexHead.Owner.Get<TweenFade>()?.delay = data.m_fStay + SlideTime;
        m_kMainUI.SetActive(true);
        AudioPlayer.Stop(AUDIO_TYPE.AT_CupCountry_Notice);
        if (strMusic != "")
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_GuideNotice, strMusic, false, 1, null);
        }

        RunRoutine(Leave());
    }

    public void CloseUI() => Scenes.Destroy(Owner);

    protected override void OnFirstFrame() => m_kMainUI.Transform.LocalPosition = _notice.m_kPlace is { } place
        ? new Vector3(place, 0)
        : m_kMainUI.Transform.LocalPosition - new Vector3(UIUtility.GetDockOffsetX(), 0, 0);

    protected override void OnEveryFrame()
    {
        if (_notice.m_kWhile?.Invoke() == false)
        {
            CloseUI();
        }
    }

    // Also when a change of scene takes it away: the next notice waits for this.
    protected override void OnDestroyed()
    {
        AudioPlayer.Release(strMusic);
        SYSInfoSystem.Instance().SetGuideNoticeFlag(false);
    }

    private IEnumerator Leave()
    {
        yield return new WaitSeconds(SlideTime);
        _notice.m_kSaid?.Invoke();
        yield return new WaitSeconds(_notice.m_fStay - SlideTime);
        MotorTools.ReplayAnimatioinBackwards(m_kMainUI, 1, false);

        // The head fades by the layout's own tween.
        yield return new WaitSeconds(SlideTime + FadeTime);
        CloseUI();
    }
}
