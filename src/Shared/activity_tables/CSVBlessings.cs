namespace Shared;

/// <summary>Ready blessings to send.</summary>
[Table]
public sealed partial class CSVBlessings
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Sender shown with it.</summary>
        public string strName;
        public string strBlessings;
        public int nMainCityEventType;
        public int nMainCityEventSubType;
    }
}
