namespace Shared;

[Table]
public sealed partial class CSVName
{
    public sealed partial class Item
    {
        public int id;
        public string strSurname;
        public string strManName;
        public string strFemaleName;
    }
}
