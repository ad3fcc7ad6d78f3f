namespace Shared;

/// <summary>States that rage skills leave behind.</summary>
[Table]
public sealed partial class CSVRageBuff
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        [Last(9)] public int[] arrIntParams;
        [Last(9)] public float[] arrFloatParams;
    }
}
