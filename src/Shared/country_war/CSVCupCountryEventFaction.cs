namespace Shared;

/// <summary>Entries of a country's daily news. Row 0 opens the war.</summary>
[Table]
public sealed partial class CSVCupCountryEventFaction
{
    public sealed partial class Item
    {
        public int id;
        public string strTitle;
        /// <summary>{0} and so on come with the news.</summary>
        public string strMessage;
    }
}
