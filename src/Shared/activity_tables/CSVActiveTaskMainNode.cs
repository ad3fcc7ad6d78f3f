namespace Shared;

/// <summary>Stations on the line of main tasks.</summary>
[Table]
public sealed partial class CSVActiveTaskMainNode
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strUnlockid;
        public string strReward;
        public int nMainTask;
        public string nSecondTask;
    }
}
