using System.Globalization;

namespace Shared;

/// <summary>Notices of the guild war with a time of their own.</summary>
[Table]
public sealed partial class CSVGuildWarClientText
{
    /// <summary>The text that holds at a local time; of several the last counts.</summary>
    public string? TextAt(int type, int parameter, DateTime time) =>
        m_kItems.Values.LastOrDefault(row => row.nType == type && row.nParam == parameter && TimeOf(row.strStartTime) < time && time < TimeOf(row.strEndTime))?.strText;

    private static DateTime TimeOf(string text) =>
        DateTime.TryParseExact(text, "yyyy|M|d|H|m|s", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time) ? time : default;

    public sealed partial class Item
    {
        public int id;
        /// <summary>1 notice, 2 title, 3 round, 4 effect.</summary>
        public int nType;
        /// <summary>Round of a round's text.</summary>
        public int nParam;
        public string strStartTime;
        public string strEndTime;
        public string strText;
    }
}
