using SkiaSharp;

namespace Workshop;

/// <summary>
/// The pictures under the campaign map, as content/art/charts.txt describes them,
/// each with the route of its levels.
/// </summary>
public static class ChartBook
{
    const string Descriptions = "content/art/charts.txt",
        Levels = "content/tables/CSVLevel.csv";

    static readonly Lazy<Dictionary<string, (List<string> Lines, int[] Route)>> Charts = new(Read);

    /// <summary>All that a chart is drawn from.</summary>
    public static string TextOf(string name) =>
        Charts.Value.TryGetValue(name, out var chart) ? string.Join(' ', chart.Lines) + string.Join(' ', chart.Route) : "";

    /// <param name="levels">Without them it is open land to walk about in.</param>
    public static void Paint(SKCanvas canvas, string name, bool levels) =>
        new Chart(canvas, Charts.Value[name].Lines.ConvertAll(line => new Words(line)), levels ? Charts.Value[name].Route : []).Paint();

    /// <summary>A chart that is "like" another has its lines, too.</summary>
    static Dictionary<string, (List<string> Lines, int[] Route)> Read()
    {
        var levels = new TableSource(Levels);
        var routes = levels.Rows.Where(row => (int)levels.ValueOf(row, "nType") <= (int)Shared.EGuanQiaType.CQ_Holiday)
            .ToLookup(row => (int)levels.ValueOf(row, "nMap"), row => (int)levels.ValueOf(row, "nIconDummyIndex"));
        var charts = new Dictionary<string, (List<string> Lines, int[] Route)>();
        List<string> lines = [];
        foreach (var line in File.ReadLines(Checkout.File(Descriptions)).Where(line => line is not ("" or ['#', ..])))
        {
            var words = new Words(line);
            if (words.Name == "chart")
            {
                charts[words[0]] = (lines = [], [.. routes[(int)words.Value(1)]]);
            }

            lines.AddRange(words.Name == "like" ? charts[words[0]].Lines.Skip(1) : [line]);
        }

        return charts;
    }
}
