namespace Shared;

/// <summary>Points where sky lanterns rise, by city.</summary>
[Table]
public sealed partial class CSVLKMPath
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>The city's level number; day and night count as one.</summary>
        public int nScence;
        /// <summary>x|y|z.</summary>
        public string strPosition;
        public float fTargetHight;
        /// <summary>Scale of a lantern that already hangs there.</summary>
        public float nSize;
    }
}
