using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The three layers of the formation scene: troops, machines and traps. One is shown at a time.</summary>
public class BuzhenGridTest : Component
{
    /// <summary>In the order in which a touch is offered to them.</summary>
    public static readonly EGridType[] Layers = [EGridType.EGT_Warrior, EGridType.EGT_Equipment, EGridType.EGT_Trap];

    /// <summary>Names the camp's edge among the field's things. It moves back for rows behind the usual ones.</summary>
    public const string Rear = "Rear";

    /// <summary>Of the free cells.</summary>
    [Layout] public Color colorWhite = new(38 / 255f, 15 / 255f, 15 / 255f, 174 / 255f);

    private readonly Dictionary<EGridType, Grid> _grids = [];

    /// <summary>The four counts are the rows and columns that the troops' layer gains.</summary>
    public void InitGrid(int nLeft, int nRight, int nForward, int nBack)
    {
        ClearGrid();
        if (FormationField.Box is null)
        {
            return;
        }

        if (Scenes.Find("Things")?.Transform.FindChild(Rear) is { } rear)
        {
            rear.Owner.SetActive(true);
            rear.LocalPosition = new Vector3(-FormationField.Troops().Step.X * Math.Max(0, nBack), 0, 0);
        }

        Add(EGridType.EGT_Warrior, 0, FormationField.Troops(nLeft, nRight, nForward, nBack));
        Add(EGridType.EGT_Equipment, 2, FormationField.Machines());
        Add(EGridType.EGT_Trap, 1, FormationField.Traps());

        void Add(EGridType type, int index, FormationCells cells) =>
            _grids[type] = new Grid(
                index, cells with { Start = cells.Start + new Vector2(0, SYSBuzhen.Instance().SeatOffset) }, 0, colorWhite, true);
    }

    public void ClearGrid()
    {
        ForAll(grid => grid.ReleaseResource());
        _grids.Clear();
    }

    public Grid? Layer(EGridType eType) => _grids.GetValueOrDefault(eType);

    public void ShowGridByType(EGridType eType)
    {
        if (Layer(eType) is { } shown)
        {
            ForAll(grid => grid.ShowGrid(grid == shown));
        }
    }

    public int GetCurClickIndex(EGridType eType) => Layer(eType)?.GetClickItemIndex() ?? -1;

    /// <summary>Whether something stands under the finger.</summary>
    public bool IsGridOccupiedByType(EGridType eType) => Layer(eType) is { } grid && grid.IsOccupied(grid.GetClickItemIndex());

    public bool IsGridOccupiedByTypeAndVec3(EGridType eType, Vector3 vec) => Layer(eType)?.IsOccupied(vec) ?? false;

    /// <summary>Of the cell under the finger.</summary>
    public Vector3 GetGridCenterPos(EGridType eType) =>
        Layer(eType) is { } grid ? grid.GetGridCenterPos(grid.GetClickItemIndex()) : default;

    public int GetGridByVec3(EGridType eType, float x, float z) => Layer(eType)?.FindGridItemIndex(x, z) ?? -1;

    /// <summary>Gives all layers their own colour back, whatever the type.</summary>
    public void SetGridColor(EGridType eType) => ForAll(grid => grid.SetGridColor(colorWhite));

    /// <summary>
    /// The first cell of a layer on which nothing of any layer stands;
    /// failing that, the last that is free on this one.
    /// </summary>
    public Vector3 GetValidGridPos(EGridType eType)
    {
        var centre = Vector3.Zero;
        for (var cell = 0; Layer(eType) is { } grid && cell < grid.GetGridCount(); cell++)
        {
            if (!grid.IsOccupied(cell))
            {
                centre = grid.GetGridCenterPos(cell);
                if (!_grids.Values.Any(other => other.IsOccupied(centre)))
                {
                    break;
                }
            }
        }

        return centre;
    }

    public void SetOccupied(EGridType eType, int id, int gridIndex, int xLength, int zLength, bool isSix) =>
        Layer(eType)?.SetOccupied(id, gridIndex, xLength, zLength, isSix && eType == EGridType.EGT_Warrior);

    public void RemoveOccupied(EGridType eType) => Layer(eType)?.ClearOccupied();

    /// <summary>The layer and cell of what stands under the finger.</summary>
    public void GetOccupiedGridType(out EGridType eType, out int nIndex)
    {
        eType = Array.Find(Layers, IsGridOccupiedByType);
        nIndex = GetCurClickIndex(eType);
    }

    private void ForAll(Action<Grid> change)
    {
        foreach (var grid in _grids.Values)
        {
            change(grid);
        }
    }
}
