namespace Shared;

/// <summary>What the place of a chapter looks like.</summary>
[Table]
public sealed partial class CSVChapter
{
    public sealed partial class Item
    {
        /// <summary>The nMap of its levels.</summary>
        public int id;
        /// <summary>The picture under the campaign map.</summary>
        public string strChart;
        /// <summary>
        /// The scene of its battles; empty for the usual ones. Behind a | follow those of its second, third and further levels,
        /// where they have their own.
        /// </summary>
        public string strField;
        /// <summary>0 for clear skies.</summary>
        public int nWeatherPool;
    }

    /// <summary>The scene in which a level is fought; empty for the usual ones.</summary>
    public string FieldOf(CSVLevel.Item? level)
    {
        var fields = GetItem(level?.nMap ?? 0)?.strField.Split('|') ?? [""];
        return fields.ElementAtOrDefault((level?.nSectionID ?? 0) % CampaignLevels.PerChapter) is { Length: > 0 } own ? own : fields[0];
    }
}
