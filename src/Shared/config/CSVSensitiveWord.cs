namespace Shared;

/// <summary>Words that chat and names may not hold.</summary>
[Table]
public sealed partial class CSVSensitiveWord
{
    public sealed partial class Item
    {
        public int id;
        public string strTitle;
    }
}
