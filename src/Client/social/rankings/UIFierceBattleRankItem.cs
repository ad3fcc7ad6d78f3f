using Engine;
using Widgets;

namespace Client;

/// <summary>A band of places in a ranking, with what it earns.</summary>
public class UIFierceBattleRankItem : UIDragBaseItem
{
    [Layout] public UILabel m_kRankLabel;
    [Layout] public UIGridBox m_kRewardGrid;

    public readonly List<UIResIcon> m_kListResIcon = [];

    public override void RefreshData()
    {
        if (Data is not FierceBattleRankRewardData band)
        {
            return;
        }

        m_kRankLabel.text = band.title;
        while (m_kListResIcon.Count < band.datas.Count
            && SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kRewardGrid.Owner) is { } icon)
        {
            m_kListResIcon.Add(icon);
        }

        foreach (var (place, icon) in m_kListResIcon.Index())
        {
            icon.Owner.SetActive(place < band.datas.Count);
            if (place < band.datas.Count)
            {
                icon.SetResData(band.datas[place]);
                icon.SetTip(1, ETipPosititon.ETC_Nomarl);
            }
        }

        m_kRewardGrid.Reposition();
    }
}
