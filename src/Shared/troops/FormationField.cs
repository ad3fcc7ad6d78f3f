using System.Numerics;

namespace Shared;

/// <summary>
/// The measures of the field on which a side forms up. A battle position is a point (x, z) of the ground; a relative one
/// is (across, depth) as shares of the formation's box, which is how troops and equipment are stored.
/// </summary>
public static class FormationField
{
    public const int Rows = 7;
    public const int Columns = 11;

    /// <summary>Columns between the seats of a team battle.</summary>
    public const int SeatColumns = 15;

    private const float TroopsStartX = -84;
    private const float EquipmentStartX = -35;
    private const float StartZ = -40;
    private const int EquipmentRows = 6;
    private const int TrapRows = 12;

    // The types of passive skill that name a row of CSVExBuzhenPos.
    private static readonly int[] _wideningSkills = [1024, 1026];

    public static CSVBattlefield.Item? Box => CSVBattlefield.Instance().GetItem(0);

    public static Vector2 ToBattle(Vector2 relative) =>
        Box is { } box
            ? new(box.fBuzhenLeftTopX - (relative.Y * box.fHeight), box.fBuzhenLeftTopY - (relative.X * box.fWidth))
            : default;

    public static Vector2 ToRelative(Vector2 battle) =>
        Box is { } box
            ? new((box.fBuzhenLeftTopY - battle.Y) / box.fWidth, (box.fBuzhenLeftTopX - battle.X) / box.fHeight)
            : default;

    /// <summary>How far along z a seat of a team battle lies from the middle one.</summary>
    public static float SeatOffset(int seat) => Box is { } box ? box.fWidth / Columns * SeatColumns * (1 - seat) : 0;

    /// <summary>Where troops may stand, with the rows and columns that runes add.</summary>
    public static FormationCells Troops(int left = 0, int right = 0, int forward = 0, int back = 0)
    {
        var cells = Cells(TroopsStartX, Rows + forward + back, Columns + left + right);
        return cells with { Start = cells.Start - (cells.Step * new Vector2(Math.Max(0, back), Math.Max(0, right))) };
    }

    public static FormationCells Troops(CSVExBuzhenPos.Item? area) =>
        area is null ? Troops() : Troops(area.nGridLeft, area.nGridRight, area.nGridForward, area.nGridBack);

    /// <summary>The area from the last of these passive skills that gives one.</summary>
    public static CSVExBuzhenPos.Item? AreaOf(IEnumerable<int> passives) => passives.Select(CSVPassiveSkill.Instance().GetItem)
        .Where(skill => skill is not null && _wideningSkills.Contains(skill.nType))
        .Select(skill => CSVExBuzhenPos.Instance().GetItem(CellNumbers.First(skill!.strParams)))
        .LastOrDefault(area => area is not null);

    public static FormationCells Machines() => Cells(EquipmentStartX, EquipmentRows, Columns);

    public static FormationCells Traps() => Cells(EquipmentStartX, TrapRows, Columns);

    private static FormationCells Cells(float startX, int rows, int columns) =>
        new(new(startX, StartZ), Box is { } box ? new(box.fHeight / Rows, box.fWidth / Columns) : Vector2.One, rows, columns);
}

/// <summary>A grid on the ground: rows along x, columns along z, counted row by row.</summary>
public readonly record struct FormationCells(Vector2 Start, Vector2 Step, int Rows, int Columns)
{
    // A point this near to the edge is drawn inward, and one this near before a line counts for the next cell.
    private const float Edge = 0.15f;
    private const float Slack = 0.1f;

    public int Count => Rows * Columns;

    /// <summary>The corner across from <see cref="Start"/>.</summary>
    public Vector2 End => Start + Size;

    private Vector2 Size => Step * new Vector2(Rows, Columns);

    /// <summary>False also for what is not a number.</summary>
    public bool Holds(Vector2 point) => point - Start is { X: >= 0, Y: >= 0 } local && local.X <= Size.X && local.Y <= Size.Y;

    /// <summary>A point off the grid gives a cell of its border.</summary>
    public int IndexOf(Vector2 point)
    {
        var local = Vector2.Clamp(Vector2.Abs(point - Start), new(Edge), Vector2.Abs(Size) - new Vector2(Edge));
        var cell = (local + new Vector2(Slack)) / Vector2.Abs(Step);
        return ((int)cell.X * Columns) + (int)cell.Y;
    }

    public Vector2 CentreOf(int row, int column) => Start + (Step * new Vector2(row + 0.5f, column + 0.5f));

    public Vector2 CentreOf(int index) => CentreOf(index / Columns, index % Columns);
}
