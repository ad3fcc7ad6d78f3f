using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>One layer of cells on the ground of the formation scene, and what stands on it. The other file draws it.</summary>
public partial class Grid
{
    /// <summary>Height of the cells, and of the plane on which they are picked.</summary>
    public const float Y_COORD = 0.4f;

    private readonly FormationCells _cells;
    private readonly Quaternion _turn;
    private readonly Dictionary<int, OccupiedArea> m_kOccupied = [];
    private readonly Dictionary<int, OccupiedArea> m_kSixOccupied = [];

    // The anchor cell of each area.
    private readonly List<int> m_kListOccupied = [];

    /// <param name="fRot">Degrees about the vertical axis.</param>
    public Grid(int index, FormationCells cells, float fRot, Color colour, bool useGridTex)
    {
        (_cells, _turn) = (cells, Geo.FromEuler(new Vector3(0, fRot, 0)));
        m_kGridRoot = new SceneObject($"GridRoot{index}");
        _free = new Patches(m_kGridRoot, "grid", 0, useGridTex ? "Battlefield/shade_01_tex" : null, colour, _cellCorners);
        _occupied = new Patches(m_kGridRoot, "occupied", AreaHeight, "Battlefield/shade_tex", _occupiedColour, _areaCorners);
        _sixOccupied = new Patches(m_kGridRoot, "sixoccupied", AreaHeight, "Battlefield/shade_02_tex", _sixStarColour,
            _areaCorners);
        (m_kGridRoot.Transform.Position, m_kGridRoot.Transform.Rotation) = (Origin with { Y = Y_COORD }, _turn);
        Redraw();
    }

    private Vector3 Origin => new(_cells.Start.X, 0, _cells.Start.Y);

    public int GetGridCount() => _cells.Count;

    /// <summary>Any area covers the cell.</summary>
    public bool IsOccupied(int x, int z) => m_kOccupied.Values.Concat(m_kSixOccupied.Values).Any(area => area.Covers(x, z));

    /// <summary>An area is anchored in the cell.</summary>
    public bool IsOccupied(int nIndex) => m_kListOccupied.Contains(nIndex);

    /// <summary>A position beside the grid is free, whatever stands on the border.</summary>
    public bool IsOccupied(Vector3 vec) => IsOnGrid(vec.X, vec.Z) && IsOccupied(FindGridItemIndex(vec.X, vec.Z));

    /// <summary>Places an area, or moves the one of that id.</summary>
    public void SetOccupied(int id, int gridIndex, int xLength, int zLength, bool sixStar)
    {
        var areas = sixStar ? m_kSixOccupied : m_kOccupied;
        if (areas.TryGetValue(id, out var before))
        {
            m_kListOccupied.Remove((before.X * _cells.Columns) + before.Z);
        }

        areas[id] = new OccupiedArea(Row(gridIndex), Column(gridIndex), xLength, zLength);
        m_kListOccupied.Add(gridIndex);
        Redraw();
    }

    public void ClearOccupied()
    {
        m_kOccupied.Clear();
        m_kSixOccupied.Clear();
        m_kListOccupied.Clear();
        Redraw();
    }

    /// <summary>A position off the grid gives a cell of its border.</summary>
    public int FindGridItemIndex(float x, float z) => _cells.IndexOf(Unturned(x, z));

    public bool IsOnGrid(float x, float z) => _cells.Holds(Unturned(x, z));

    /// <summary>The cell under the finger; -1 for none.</summary>
    public int GetClickItemIndex()
    {
        if (!MotorTools.GetPickByPlane(out var point, Y_COORD))
        {
            return -1;
        }

        if (IsOnGrid(point.X, point.Z))
        {
            return FindGridItemIndex(point.X, point.Z);
        }

        DebugEx.Log("Not On Grid");
        return -1;
    }

    public Vector3 GetLocalGridPos(float x, float z) => new(x * _cells.Step.X, 0, z * _cells.Step.Y);

    public Vector3 GetGlobalGridPos(float x, float z) => Vector3.Transform(GetLocalGridPos(x, z), _turn) + Origin;

    public Vector3 GetGridPos(int index) => GetGlobalGridPos(Row(index), Column(index));

    public Vector3 GetGridCenterPos(int index) => GetGridPos(index) + GetLocalGridPos(0.5f, 0.5f);

    public bool IsNeighborGrid(int curIndex, int otherGridIndex) =>
        Math.Abs(Row(curIndex) - Row(otherGridIndex)) < 2 && Math.Abs(Column(curIndex) - Column(otherGridIndex)) < 2;

    public bool IsGridValid(int index) => _IsPositionValid(Row(index), Column(index), 1, 1);

    public bool _IsPositionValid(int xIndex, int zIndex, int xLengh, int zLength) =>
        xIndex >= 1 && zIndex >= 1 && xIndex <= _cells.Rows - Math.Max(0, xLengh - 1)
            && zIndex <= _cells.Columns - Math.Max(0, zLength - 1);

    private int Row(int index) => index / _cells.Columns;

    private int Column(int index) => index % _cells.Columns;

    private Vector2 Unturned(float x, float z)
    {
        var point = Vector3.Transform(new Vector3(x, 0, z) - Origin, Quaternion.Inverse(_turn)) + Origin;
        return new(point.X, point.Z);
    }

    /// <summary>An area of two cells or more begins one before its anchor.</summary>
    private readonly record struct OccupiedArea(int X, int Z, int Rows, int Columns)
    {
        public int FirstRow => Rows > 1 ? X - 1 : X;

        public int FirstColumn => Columns > 1 ? Z - 1 : Z;

        public bool Covers(int x, int z) => x >= FirstRow && x < FirstRow + Rows && z >= FirstColumn && z < FirstColumn + Columns;
    }
}
