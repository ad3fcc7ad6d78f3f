namespace Shared;

/// <summary>The cells of a jigsaw's picture. Those of one picture are consecutive rows.</summary>
public static class JigsawCells
{
    public const int Count = 35;

    /// <summary>How many are lit once this row's cell is; 0 for none.</summary>
    public static int Lit(int lastCell) => lastCell == 0 ? 0 : CSVActivityJigsawList.Instance().GetItem(lastCell)?.nCellId ?? 0;

    /// <summary>The cell that comes after the one lit last; null when the picture is complete.</summary>
    public static CSVActivityJigsawList.Item? Next(int picture, int lastCell) => Lit(lastCell) >= Count
        ? null
        : CSVActivityJigsawList.Instance().GetItem(lastCell == 0 ? (Count * (picture - 1)) + 1 : lastCell + 1);
}
