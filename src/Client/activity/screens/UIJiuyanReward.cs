using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>What a banquet can bring.</summary>
public class UIJiuyanReward : Component
{
    private const float IconScale = 0.8f;
    private const int TipOfReward = 1;

    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnClose;

    public readonly List<UIResIcon> m_kListIcon = [];

    public void SetData(int nIndex, List<ResData> kRewards)
    {
        m_kLabTitle.text = UIJiuyan.NameOf(nIndex);
        m_kLabContent.text = ConstString.LanFormat("UI_Jiuyan_Reward_Tip", UIJiuyan.NameOf(nIndex));
        UIRows.Fill(m_kListIcon, NewIcon, kRewards.Count, (icon, place) =>
        {
            icon.SetResData(kRewards[place]);
            icon.SetTip(TipOfReward, ETipPosititon.ETC_Zero);
        });
        m_kGrid.Reposition();
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnClose).onClick = _ => OnClose();

    protected void OnClose() => Scenes.Destroy(Owner);

    private UIResIcon? NewIcon()
    {
        var icon = UIIcons.Make(m_kGrid.Owner, IconScale);
        icon?.Owner.GetOrAdd<DragScroll>();
        return icon;
    }
}
