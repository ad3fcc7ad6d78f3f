using Client;
using Server;
using Shared;

namespace Benchmarks;

/// <summary>
/// What the game holds after one visit to everything:
/// all towns and fields, and each window that its table of ways leads to.
/// </summary>
internal static class EveryFeature
{
    private static readonly ELevel[] _places =
        [ELevel.LVL_Town, ELevel.LVL_Junying, ELevel.LVL_Guild_Day, ELevel.LVL_GlobalBoss, ELevel.LVL_Jinzhou];

    public static void Run()
    {
        TableSide.Server = ServerTables.ReadSource;
        var windows = CSVUiSwitch.Instance().m_kItems.Values.Select(static way =>
            $"lua cs.JumpToNewUI({way.id})\nwait 1\nlua cs.HideUI({way.nUiType})\nwait 0.2");
        var places = _places.Select(static place => $"lua cs.LoadScene({(int)place})\nwait 3");
        var reached = Road.Play(string.Join('\n', ["enter", .. windows, .. places]));
        Measure.Print("memory after a visit to every feature", reached["the end"].Memory, 800, "MB");
    }
}
