namespace Shared;

/// <summary>Settings of the anniversary's team boss. Row 1 counts.</summary>
[Table]
public sealed partial class CSVAnniverSaryTeam
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityId;
        public int nChanllageTimes;
        public int nRefreshInterval;
        /// <summary>Factor on the damage counted.</summary>
        public float fDamageCoefficient;
    }
}
