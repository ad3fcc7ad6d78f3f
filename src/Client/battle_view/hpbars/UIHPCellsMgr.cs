using Engine;
using Widgets;

namespace Client;

/// <summary>
/// A warrior's life as a strip of cells: ten for the troop itself, and beyond them its armour,
/// its might and its shield.
/// </summary>
public class UIHPCellsMgr : Component
{
    public const int OwnCells = 10, MostShieldCells = 80;

    /// <summary>Where the strip begins.</summary>
    private const float Foot = -24;

    [Layout] public List<UISprite> m_kHPCells = [];
    public float m_fTotalMutableHeight = 105.82f;
    public float m_fSpacingHeight = .75f;

    private readonly List<UISprite> m_kBingJiaCells = [], m_kXiongShiCells = [], m_kShieldCells = [];
    private (int, int, int, int)? _laidOut;
    private float m_fCellHP;

    public int HPCellCount { get; set; }
    public int XiongShiCellCount { get; set; }
    public int ShieldPointCellCount { get; set; }
    public int BingJiaPointCellCount { get; set; }
    public int TotalCellCount => OwnCells + XiongShiCellCount + ShieldPointCellCount + BingJiaPointCellCount;

    public void SetTotalHP(float value) => m_fCellHP = value / OwnCells;

    public void SetHP(float value) => HPCellCount = CellsOf(value);

    public void SetXiongShiPoint(float value) => XiongShiCellCount = CellsOf(value);

    public void SetBingjiaPoint(float value) => BingJiaPointCellCount = CellsOf(value);

    public void SetShieldPoint(float value) => ShieldPointCellCount = Math.Min(CellsOf(value), MostShieldCells);

    /// <summary>The more cells, the thinner. The first one is the layout's and always shows.</summary>
    public void RefreshCells()
    {
        var counts = (HPCellCount, BingJiaPointCellCount, XiongShiCellCount, ShieldPointCellCount);
        if (_laidOut == counts)
        {
            return;
        }

        _laidOut = counts;
        var step = m_fTotalMutableHeight / (TotalCellCount - 1);
        var place = m_kHPCells[0].Transform.LocalPosition with { Y = Foot - (step / 2) };

        void Lay(List<UISprite> cells, int first, int count, string sprite)
        {
            while (cells.Count < count)
            {
                cells.Add(Scenes.Copy(m_kHPCells[1].Owner, m_kHPCells[1].Transform.Parent).Get<UISprite>()!);
            }

            for (var i = first; i < cells.Count; i++)
            {
                cells[i].Owner.SetActive(i < count);
                if (i < count)
                {
                    place.Y += step;
                    (cells[i].Transform.LocalPosition, cells[i].Sprite) = (place, sprite);
                    cells[i].SetSize(m_kHPCells[1].width, Math.Max(1, (int)(step - m_fSpacingHeight)));
                }
            }
        }

        Lay(m_kHPCells, 1, Math.Min(HPCellCount, OwnCells), "blood_1");
        Lay(m_kBingJiaCells, 0, BingJiaPointCellCount, "green_b1");
        Lay(m_kXiongShiCells, 0, XiongShiCellCount, "sheild_1");
        Lay(m_kShieldCells, 0, ShieldPointCellCount, "purple_1");
    }

    /// <summary>A remainder left by rounding is no further cell.</summary>
    private int CellsOf(float points) => m_fCellHP > 0 ? Math.Max(0, (int)MathF.Ceiling((points / m_fCellHP) - 1e-4f)) : 0;
}
