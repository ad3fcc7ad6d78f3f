using Engine;
using Shared;

namespace Client;

/// <summary>The nine cells of a sheet, and the two diagonals that light up as their cells are won.</summary>
public class UISheetBoard : Component
{
    private const int Middle = 5;
    private const float LineCellScale = 0.95f;
    private const float PlainCellScale = 0.85f;

    private static readonly int[][] _diagonals = [[1, Middle, 9], [3, Middle, 7]];

    [Layout] public SceneObject[] m_kItemSlot = [];

    /// <summary>From the middle to the cells 1, 3, 7 and 9, and the middle itself.</summary>
    [Layout] public SceneObject[] m_kListLine = [];
    [Layout] public SceneObject[] m_kListLineSingleFX = [];
    [Layout] public SceneObject[] m_kFXLine = [];

    /// <summary>For fresh cells, in the order of <see cref="m_kListLineSingleFX"/>.</summary>
    [Layout] public SceneObject[] m_kListSingleFX = [];

    /// <summary>For a diagonal that a fresh cell completes.</summary>
    [Layout] public SceneObject[] m_kConnectFX = [];

    /// <summary>Veils over the diagonals and the rest, which leave only a completed diagonal in the light.</summary>
    [Layout] public SceneObject[] m_kListHideSheetItemObj = [];

    private static SYSLotteryCard Draws => SYSLotteryCard.Instance();

    /// <param name="fresh">Those of the won cells that are ticked off before the player's eyes.</param>
    public void Show(int sheet, IReadOnlyCollection<int> won, IReadOnlyCollection<int> fresh)
    {
        var rows = SYSLotteryCard.RowsOfSheet(sheet).ToList();
        var lines = rows.Select(static row => CellNumbers.All(row.strLineRewardLimit).ToArray())
            .Where(static line => line.Length >= 2).ToList();
        foreach (var row in rows.Where(row => row.nCellIdx >= 1 && row.nCellIdx <= m_kItemSlot.Length))
        {
            var cell = row.nCellIdx;
            var icon = SYSInfoSystem.Instance().FillResData(row.strReward).ShowIn(m_kItemSlot[cell - 1]);
            icon.SetSceneObjectScale(cell == Middle ? 1
                : lines.Exists(line => line.Contains(cell)) ? LineCellScale
                : PlainCellScale);
            icon.SetSelect(won.Contains(cell), fresh.Contains(cell));
            icon.SetEnable(!won.Contains(cell));
        }

        var joined = lines.SelectMany(static line => line.Zip(line.Skip(1), static (from, to) => new[] { from, to }))
            .Where(pair => pair.Contains(Middle) && pair.All(won.Contains)).SelectMany(static pair => pair).ToList();
        Light(m_kListLine, joined);
        Light(m_kListLineSingleFX, won);
        Light(m_kListSingleFX, fresh);
        foreach (var (place, diagonal) in _diagonals.Index())
        {
            m_kFXLine[place].SetActive(diagonal.All(joined.Contains));
            m_kConnectFX[place].SetActive(m_kFXLine[place].Active && diagonal.Any(fresh.Contains));
        }

        var isCompleted = Array.Exists(m_kConnectFX, static effect => effect.Active);
        foreach (var (place, veil) in m_kListHideSheetItemObj.Index())
        {
            veil.SetActive(isCompleted && m_kConnectFX.ElementAtOrDefault(place)?.Active != true);
        }
    }

    private static void Light(SceneObject[] pieces, IEnumerable<int> cells)
    {
        var lit = cells.Select(Draws.GetSheetFxIndex).ToHashSet();
        foreach (var (place, piece) in pieces.Index())
        {
            piece.SetActive(lit.Contains(place));
        }
    }
}
