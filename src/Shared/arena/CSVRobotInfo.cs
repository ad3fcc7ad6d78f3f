namespace Shared;

/// <summary>Names of bots.</summary>
[Table]
public sealed partial class CSVRobotInfo
{
    public sealed partial class Item
    {
        public int id;
        public string sName;
    }
}
