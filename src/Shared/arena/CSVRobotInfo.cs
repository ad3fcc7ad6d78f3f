namespace Shared;

[Table]
public sealed partial class CSVRobotInfo
{
    public sealed partial class Item
    {
        public int id;
        public string sName;
    }
}
