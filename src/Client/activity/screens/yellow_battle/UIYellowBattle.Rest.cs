using System.Collections;
using System.Globalization;
using Engine;
using Widgets;

namespace Client;

// Strength that has come back, and the forced rest of troops that have none left.
public partial class UIYellowBattle
{
    private const float EffectSeconds = 0.3f;
    private const float Second = 1;
    private const int SecondsAMinute = 60;

    [Layout] public UIPicture m_kSprResting;
    [Layout] public SceneObject m_kRestTime;
    [Layout] public UILabel m_kLabelMinute;
    [Layout] public UILabel m_kLabelSecond;
    [Layout] public SceneObject m_kPanelMessageBox;
    [Layout] public UILabel m_kLabelGain;

    private int m_nLeftRestTime;

    /// <summary>The server has been asked whether the rest is over.</summary>
    private bool m_bSending;

    private IEnumerator _showGainFx()
    {
        if (m_kSYSActivityYellowBattle!.GetGainFatigue() is not 0 and var gain)
        {
            m_kSYSActivityYellowBattle.ResettGainFatigue();
            m_kPanelMessageBox.SetActive(true);
            m_kFxGainFatigue.SetActive(true);
            m_kLabelGain.text = ConstString.LanFormat("FatigueGain", gain);
        }

        yield break;
    }

    /// <summary>Several may run; only one of them counts down and asks.</summary>
    private IEnumerator _showRestAnimation()
    {
        var activity = m_kSYSActivityYellowBattle!;
        if (activity.GetShowRest())
        {
            ShowFx(m_kFxRest, "Fx/UI/Fx_Ui_buduixiuyang");
            activity.ResetShowRest();
        }

        if (m_kFxRest.Active)
        {
            yield return new WaitSeconds(EffectSeconds);
        }

        m_kFxRest.SetActive(m_kFxRest.Active && activity.IsResting());
        m_kSprResting.Owner.SetActive(activity.IsResting());
        m_kRestTime.SetActive(activity.IsResting());
        if (!activity.IsResting() || m_nLeftRestTime != 0 || m_bSending)
        {
            yield break;
        }

        for (m_nLeftRestTime = activity.GetPlayerInfo().m_fLeftRestTime; m_nLeftRestTime >= 1; m_nLeftRestTime--)
        {
            m_kLabelMinute.text = (m_nLeftRestTime / SecondsAMinute).ToString("00", CultureInfo.InvariantCulture);
            m_kLabelSecond.text = (m_nLeftRestTime % SecondsAMinute).ToString("00", CultureInfo.InvariantCulture);
            yield return new WaitSeconds(Second);
        }

        m_bSending = true;
        do
        {
            activity.SendUpdatePlayerDataReq();
            yield return new WaitSeconds(Second);
        }
        while (activity.GetPlayerInfo().m_fLeftRestTime != 0);
        m_bSending = false;
    }
}
