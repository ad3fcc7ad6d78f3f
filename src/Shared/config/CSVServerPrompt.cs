namespace Shared;

[Table]
public sealed partial class CSVServerPrompt
{
    public sealed partial class Item
    {
        public int id;
        public string strDesc;
    }
}
