namespace Shared;

[Table]
public sealed partial class CSVCupCountryEventFaction
{
    public sealed partial class Item
    {
        public int id;
        public string strTitle;
        public string strMessage;
    }
}
