namespace Shared;

/// <summary>What both ends calculate in the top arena.</summary>
public static class TopArenaRules
{
    /// <summary>The highest title that a score reaches. The table lists them from the lowest up.</summary>
    public static CSVTopArenaTitle.Item? TitleOf(int score) =>
        CSVTopArenaTitle.Instance().m_kItems.Values.LastOrDefault(row => row.nScore <= score);

    /// <summary>The generals whom a season favours.</summary>
    public static List<CSVTopArenaGodWarrior.Item> Favoured(CSVTopArenaConf.Item settings, int season)
    {
        var themes = CSVTopArenaGodWarrior.Instance().m_kItems.Values.GroupBy(static row => row.nTheme).ToList();
        return themes.Count == 0 ? [] : [.. themes[(season + settings.nFirstGodTheme + themes.Count) % themes.Count]];
    }
}
