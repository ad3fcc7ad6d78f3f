namespace Shared;

[Table]
public sealed partial class CSVSensitiveWord
{
    public sealed partial class Item
    {
        public int id;
        public string strTitle;
    }
}
