namespace Shared;

/// <summary>The distribution channels and where players of each may share.</summary>
[Table]
public sealed partial class CSVChannelName
{
    public sealed partial class Item
    {
        public int id;
        public string sName;
        /// <summary>Codes of the sharing targets; -1 for none.</summary>
        public string sShareConfig;
    }
}
