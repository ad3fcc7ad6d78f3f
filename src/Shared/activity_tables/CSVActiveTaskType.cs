namespace Shared;

[Table]
public sealed partial class CSVActiveTaskType
{
    public sealed partial class Item
    {
        public int id;
        public string strTypeDescribe;
        public int nInterface;
    }
}
