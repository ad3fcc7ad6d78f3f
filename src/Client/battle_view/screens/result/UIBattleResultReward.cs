using Engine;
using Widgets;

namespace Client;

/// <summary>The rewards on the result screen. They may arrive while it is open.</summary>
public class UIBattleResultReward : Component
{
    private const float IconScale = 0.8f;
    private const int MostAtFullSize = 8;

    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kObjHeading;

    public readonly List<UIResIcon> m_kListIcon = [];

    private readonly List<ResData> m_kNormalReward = [];
    private float _waits;

    public void WaitForStars(float seconds) => _waits = seconds;

    protected override void OnEveryFrame()
    {
        if (_waits > 0)
        {
            _waits -= FrameTime.Delta;
            return;
        }

        var (battle, info) = (SYSBattleSystem.Instance(), SYSInfoSystem.Instance());
        if (info.GetBattleResultNoticeList() is [] && battle.GetBattleReward() is [] && battle.GetGlobalBossReward() is null)
        {
            return;
        }

        var shown = m_kNormalReward.Count;
        m_kNormalReward.AddRange(info.GetBattleResultNoticeList().Select(notice =>
            info.FormatReward(notice.m_iRewardType, $"{notice.m_iRewardValue2}", notice.m_iRewardValue)));
        m_kNormalReward.AddRange(battle.GetBattleReward());
        if (battle.GetGlobalBossReward() is { } tier)
        {
            m_kNormalReward.Add(tier);
        }

        info.ClearBattleResultNoticeList();
        battle.ClearBattleReward();
        SetReward(shown);
    }

    private void SetReward(int shownBefore)
    {
        var count = m_kNormalReward.Count;
        m_kObjHeading.SetActive(true);
        UIRows.Fill(m_kListIcon, () => UIIcons.Make(m_kGrid.Owner, IconScale), count, (icon, i) =>
        {
            if (i >= shownBefore)
            {
                icon.SetResData(m_kNormalReward[i]);
                icon.SetTip(1, ETipPosititon.ETC_Zero);
                UIMotion.DropSlot(icon.Owner, IconScale, i - shownBefore, count - shownBefore);
            }
        });
        var scale = Math.Min(1, (float)MostAtFullSize / count);
        m_kGrid.Transform.LocalScale = new(scale, scale, 1);
        m_kGrid.Reposition();
    }
}
