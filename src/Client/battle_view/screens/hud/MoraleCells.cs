using Widgets;

namespace Client;

/// <summary>A side's morale as a row of cells that fill by quarters, with its number.</summary>
internal sealed class MoraleCells
{
    public const int Max_Morale_Count = 12;

    private const int Quarters = 4;
    private const float AlmostFull = 0.001f;

    private readonly List<UISprite> _cells = [];
    private readonly UILabel _label;
    private readonly string[] _sprites;
    private int _shown = -1;

    /// <param name="side">What the names of this side's sprites end in.</param>
    public MoraleCells(UISprite template, UIGridBox grid, UILabel label, string side)
    {
        _label = label;
        _sprites = [side == "" ? "empty" : "empty01", $"25%{side}", $"50%{side}", $"75%{side}", $"full{side}"];
        UIRows.Fill(_cells, template, grid.Owner, Max_Morale_Count, static (_, _) => { });
        grid.Reposition();
        Show(0);
    }

    /// <summary>The morale as the cells show it, in quarters.</summary>
    public static int QuartersOf(float morale)
    {
        var held = Math.Clamp(morale, 0, Max_Morale_Count);
        return MathF.Ceiling(held) - held < AlmostFull ? (int)MathF.Ceiling(held) * Quarters : (int)(held * Quarters);
    }

    public void Show(float morale)
    {
        var quarters = QuartersOf(morale);
        if (quarters == _shown)
        {
            return;
        }

        _shown = quarters;
        _label.text = $"{quarters / Quarters}/{Max_Morale_Count}";
        for (var i = 0; i < _cells.Count; i++)
        {
            _cells[i].Sprite = _sprites[Math.Clamp(quarters - (i * Quarters), 0, Quarters)];
        }
    }
}
