using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A way to play: what it is, and what it takes while it is closed.</summary>
public class UIPlayTile : Component
{
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabAbout;
    [Layout] public UILabel m_kLabState;
    [Layout] public SceneObject m_kObjClosed;

    private PlayWay? _way;

    public void SetData(PlayWay way)
    {
        _way = way;
        var row = way.Row;
        Owner.Name = way.Key ?? way.Window.ToString();
        RenderUtility.LoadUITextureColored(m_kTexIcon, $"UI/Play/{Owner.Name}_Tex", true);
        m_kLabName.text = way.Name ?? row?.strDesc ?? "";
        m_kLabAbout.text = way.About ?? row?.strSystemDesc ?? "";
        Refresh();
    }

    public void Refresh()
    {
        if (_way is { } way)
        {
            m_kObjClosed.SetActive(!way.IsOpen);
            m_kLabState.text = way.IsOpen
                ? way.State?.Invoke() ?? ""
                : way.Needs;
            UIPromptManager.BindPromptForButton(Owner, way.HasCall, false);
        }
    }
}

/// <summary>Where a tile leads. Name and words are those of its system, unless it has its own.</summary>
public sealed record PlayWay(FULLSCREENUI Window, ELimitIndex System)
{
    /// <summary>What the tile and its picture are called, where several ways share a window.</summary>
    public string? Key { get; init; }

    public string? Name { get; init; }
    public string? About { get; init; }

    /// <summary>A red dot.</summary>
    public Func<bool>? Calls { get; init; }

    /// <summary>A line about how things stand there.</summary>
    public Func<string>? State { get; init; }

    /// <summary>In place of simply opening the window.</summary>
    public Action? Enter { get; init; }

    public CSVSystemLimit.Item? Row => CSVSystemLimit.Instance().GetItem((int)System);

    /// <summary>The power that an event without a system of its own asks for.</summary>
    public int Power { get; init; }

    public bool IsOpen => System == 0 ? SYSInfoSystem.Instance().GetMyZhanLi() >= Power : System.IsOpen();

    /// <summary>What it takes while it is closed.</summary>
    public string Needs => System == 0
        ? ConstString.Lan("UI_SystemNotOpen01") + ConstString.LanFormat("UI_SystemNotOpen02", Power)
        : SYSInfoSystem.Instance().GetSystemOpenDesc((int)System);

    public bool HasCall => IsOpen && Calls?.Invoke() == true;
}
