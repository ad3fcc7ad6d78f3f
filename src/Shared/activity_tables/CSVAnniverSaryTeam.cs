namespace Shared;

[Table]
public sealed partial class CSVAnniverSaryTeam
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityId;
        public int nChanllageTimes;
        public int nRefreshInterval;
        public float fDamageCoefficient;
    }
}
