namespace Shared;

/// <summary>Lines that dispatched generals say.</summary>
[Table]
public sealed partial class CSVDispatchDialog
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>List that the line belongs to.</summary>
        public int nType;
        public string strContent;
    }
}
