using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Holds the cards of the three arms at fixed places, for a layout without the grid of the tech window.</summary>
public class UITechOverviewPanel : Component
{
    public static readonly Vector3[] ItemPos = [new(248, 481, -25), new(558, 481, -25), new(868, 481, -25)];

    [Layout] public UITechOverviewItem m_kItem;

    private readonly List<UITechOverviewItem> _cards = [];

    protected override void OnFirstFrame() => UIRows.Fill(_cards, m_kItem, Owner, SoldierTechs.Arms, static (card, arm) =>
    {
        card.SetMiliType((EMiliType)arm);
        card.Transform.LocalPosition = ItemPos[arm];
    });
}
