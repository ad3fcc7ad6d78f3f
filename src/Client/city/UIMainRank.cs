using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Beside the player's portrait: the level that his highest power has reached, its title,
/// and the way to the next.
/// </summary>
public class UIMainRank : Component
{
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UISlider m_kBar;

    private int _shownPower = -1;

    protected override void OnEveryFrame()
    {
        SYSInfoSystem info = SYSInfoSystem.Instance();
        int power = info.GetMaxZhanli();
        if (power == _shownPower)
        {
            return;
        }

        _shownPower = power;
        info.GetNextLevelZhanli(power, out int reached, out int next);
        m_kLabLevel.text = $"{Math.Max(1, info.GetZhanliLevel(power))}";
        m_kLabTitle.text = info.GetZhanliTitle(power);
        m_kBar.value = next > reached ? (float)(power - reached) / (next - reached) : 1;
    }
}
