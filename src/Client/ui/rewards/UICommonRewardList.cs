using Engine;
using Widgets;

namespace Client;

/// <summary>A titled list of rewards.</summary>
public class UICommonRewardList : Component
{
    [Layout] public UILabel m_kLabTitle;
    public List<ComRewardItem> m_klistIcon = [];

    public void SetData(string strTitle, List<ComRewardItem> kList)
    {
        m_kLabTitle.text = strTitle;
        RefreshUI();
    }

    /// <summary>Only the title is shown.</summary>
    public void RefreshUI()
    {
    }
}
