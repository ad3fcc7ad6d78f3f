using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What a draw can give, each with its chance.</summary>
public class UIPrizeList : Component
{
    [Layout] public SceneObject[] m_kPlaces = [];
    [Layout] public UILabel[] m_kChances = [];

    public void Show(IReadOnlyList<DrawPools.Prize> prizes)
    {
        foreach (var (index, place) in m_kPlaces.Index())
        {
            var prize = prizes.ElementAtOrDefault(index);
            place.SetActive(prize is not null);
            prize?.Reward.Shown().ShowIn(place);
            m_kChances[index].text = prize is null ? "" : DrawSteps.Percent(prize.Chance * 100);
        }
    }
}
