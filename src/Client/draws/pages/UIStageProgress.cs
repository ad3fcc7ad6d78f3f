using Engine;
using Widgets;

namespace Client;

/// <summary>How far the draws of an activity have come towards its next reward.</summary>
public class UIStageProgress : Component
{
    [Layout] public UIWidget m_kRecruitSlider;
    [Layout] public UILabel m_kRecruitProcess;
    [Layout] public SceneObject m_kRecruitRewardRoot;
    [Layout] public UILabel m_kAllScore;

    private int recruitSliderMaxHeight;

    public void Show(SYSFALottery activity)
    {
        recruitSliderMaxHeight = recruitSliderMaxHeight > 0 ? recruitSliderMaxHeight : m_kRecruitSlider.height;
        activity.GetFirstStageReward()?.ShowIn(m_kRecruitRewardRoot).SetGray(activity.StageEnd);
        var (low, high) = activity.GetCurrentScoreProcess();
        var filled = high - low < 1 ? 1 : Math.Clamp((float)(activity.Score - low) / (high - low), 0, 1);
        m_kRecruitSlider.height = (int)(filled * recruitSliderMaxHeight);
        m_kRecruitSlider.Owner.SetActive(filled > 0);
        m_kRecruitProcess.text = $"{activity.Score:N0}/{high:N0}";
        m_kAllScore.text = ConstString.LanFormat("UI_All_Recruit_Score", activity.CurDrawCount);
    }
}
