namespace Shared;

[Table]
public sealed partial class CSVChat
{
    public sealed partial class Item
    {
        public int id;
        public int isOpen;
        public string isStrBeizhu;
    }
}
