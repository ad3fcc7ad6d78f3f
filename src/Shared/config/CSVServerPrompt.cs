namespace Shared;

/// <summary>Texts that the server asks to show by number.</summary>
[Table]
public sealed partial class CSVServerPrompt
{
    public sealed partial class Item
    {
        public int id;
        public string strDesc;
    }
}
