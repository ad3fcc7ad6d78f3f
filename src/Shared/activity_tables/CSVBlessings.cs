namespace Shared;

[Table]
public sealed partial class CSVBlessings
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strBlessings;
        public int nMainCityEventType;
        public int nMainCityEventSubType;
    }
}
