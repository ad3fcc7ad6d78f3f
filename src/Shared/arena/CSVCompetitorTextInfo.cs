namespace Shared;

/// <summary>How a qualifier battle reads in the list.</summary>
[Table]
public sealed partial class CSVCompetitorTextInfo
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        /// <summary>Shortest winning streak of the text; the longest that fits counts.</summary>
        public int nParam;
        /// <summary>{0} winner, {1} loser, {2} streak, {3} points.</summary>
        public string strText;
    }
}
