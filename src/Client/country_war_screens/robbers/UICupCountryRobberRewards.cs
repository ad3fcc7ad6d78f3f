using System.Collections;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>How a fight with robbers went. The merit counts up, and once more while events double it.</summary>
public class UICupCountryRobberRewards : Component
{
    private const float Counting = 2;
    private const float Pause = 1;

    [Layout] public SceneObject m_kThisPanel;
    [Layout] public UILabel m_kMessage;
    [Layout] public UILabel m_kZhangong;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kTexDouble;

    private int m_getZhangongNum;
    private float m_startIncreaseTime;
    private bool m_isDoubled;

    /// <param name="showInfo">The kind of fight, two numbers for its text, and the merit.</param>
    public void SetData(int[] showInfo)
    {
        m_getZhangongNum = showInfo[3];
        var key = m_getZhangongNum == 0 ? "UI_CupCountry_RobberRewardsLose"
            : showInfo[0] == (int)ECCRobberActionType.E_CC_RAT_ATTACK ? "UI_CupCountry_RobberRewards" : "UI_CupCountry_Notice54";
        m_kMessage.text = StringHelper.SafeStringFormat(ConstString.Lan(key), showInfo[1], showInfo[2]);
        m_isDoubled = SYSCupCountrySystem.Instance().m_bEventZhangongDoubled;
        m_kZhangong.text = "+0";
        m_kTexDouble.SetActive(false);
        m_kThisPanel.SetActive(true);
        RunRoutine(startIncreaseShowInfo());
    }

    public void onClickClose(SceneObject go) => Owner.SetActive(false);

    protected override void OnCreated() => UIEventListener.Get(m_kBtnClose).onClick = onClickClose;

    private IEnumerator startIncreaseShowInfo()
    {
        var first = m_isDoubled ? m_getZhangongNum / 2 : m_getZhangongNum;
        yield return setZhangongIncrease(0, first);
        if (m_isDoubled)
        {
            m_kTexDouble.SetActive(true);
            yield return new WaitSeconds(Pause);
            yield return setZhangongIncrease(first, m_getZhangongNum - first);
        }
    }

    private IEnumerator setZhangongIncrease(int initZhangong, int deltaZhangong)
    {
        m_startIncreaseTime = FrameTime.Now;
        while (FrameTime.Now < m_startIncreaseTime + Counting)
        {
            m_kZhangong.text = $"+{initZhangong + (int)((FrameTime.Now - m_startIncreaseTime) / Counting * deltaZhangong):N0}";
            yield return null;
        }

        m_kZhangong.text = $"+{initZhangong + deltaZhangong:N0}";
    }
}
