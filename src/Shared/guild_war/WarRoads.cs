namespace Shared;

/// <summary>The twelve buildings of a war's map, and the roads between them.</summary>
public static class WarRoads
{
    public const int Buildings = 12;

    /// <summary>Battles that a fighter can lose.</summary>
    public const int BattlesToLose = 5;

    /// <summary>The keeps of red and blue. Each side begins with the six buildings nearest to its own.</summary>
    public const int RedHome = 1;
    public const int BlueHome = 12;
    public const int LastOfRed = 6;

    public static IReadOnlyList<(int From, int To)> All { get; } =
    [
        (1, 2), (1, 3), (1, 6), (2, 4), (3, 5), (4, 6), (4, 8), (5, 6), (5, 9), (6, 7), (7, 8), (7, 9), (7, 12), (8, 10), (9, 11),
        (10, 12), (11, 12),
    ];

    private static readonly int[][] _neighbours =
    [
        .. Enumerable.Range(0, Buildings + 1).Select(static building => All
            .Where(road => road.From == building || road.To == building)
            .Select(road => road.From == building ? road.To : road.From).ToArray()),
    ];

    public static IReadOnlyList<int> From(int building) => _neighbours[building];

    public static bool Join(int building, int other) =>
        building is > 0 and <= Buildings && Array.IndexOf(_neighbours[building], other) >= 0;

    /// <summary>
    /// The shortest way, without its start, over buildings that are open; the last need not be.
    /// Null if there is none.
    /// </summary>
    public static List<int>? Way(int from, int to, Func<int, bool> isOpen)
    {
        var before = new int[Buildings + 1];
        var reached = new Queue<int>([from]);
        before[from] = from;
        while (reached.TryDequeue(out var building) && building != to)
        {
            foreach (var next in _neighbours[building])
            {
                if (before[next] == 0 && (next == to || isOpen(next)))
                {
                    before[next] = building;
                    reached.Enqueue(next);
                }
            }
        }

        if (from == to || before[to] == 0)
        {
            return null;
        }

        List<int> way = [];
        for (var building = to; building != from; building = before[building])
        {
            way.Insert(0, building);
        }

        return way;
    }
}
