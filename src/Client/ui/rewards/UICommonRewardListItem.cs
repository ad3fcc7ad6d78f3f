using Engine;
using Widgets;

namespace Client;

/// <summary>A row of a titled list of rewards.</summary>
public class UICommonRewardListItem : UIDragBaseItem
{
    [Layout] public UILabel m_kLabTitle;
    public List<UIResIcon> m_klistIcon = [];

    /// <summary>Nothing fills these rows.</summary>
    public void RefreshUI()
    {
    }
}
