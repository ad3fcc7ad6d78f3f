namespace Shared;

[Table]
public sealed partial class CSVActiveTaskAct
{
    public sealed partial class Item
    {
        public int id;
        public string strAdBg;
    }
}
