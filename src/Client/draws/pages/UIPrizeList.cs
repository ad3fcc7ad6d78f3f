using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What a draw can give, each with its chance.</summary>
public class UIPrizeList : Component
{
    [Layout] public SceneObject[] m_kPlaces = [];
    [Layout] public UILabel[] m_kChances = [];

    /// <summary>Its width is shared by half of the prizes, in two lines.</summary>
    [Layout(Optional = true)] public UIGridBox? m_kGrid;

    private float _width;

    public void Show(IReadOnlyList<DrawPools.Prize> prizes)
    {
        foreach (var (index, place) in m_kPlaces.Index())
        {
            var prize = prizes.ElementAtOrDefault(index);
            place.Transform.Parent!.Owner.SetActive(prize is not null);
            prize?.Reward.Shown().ShowIn(place);
            m_kChances[index].text = prize is null ? "" : DrawSteps.Percent(prize.Chance * 100);
        }

        if (m_kGrid.OrNull() is { } grid)
        {
            _width = _width == 0 ? grid.CellWidth * grid.PerLine : _width;
            grid.PerLine = Math.Max(1, (prizes.Count + 1) / 2);
            grid.CellWidth = _width / grid.PerLine;
            grid.Reposition();
        }
    }
}
