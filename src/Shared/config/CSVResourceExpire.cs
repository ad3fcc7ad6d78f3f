namespace Shared;

[Table]
public sealed partial class CSVResourceExpire
{
    public sealed partial class Item
    {
        public int id;
        [Last(1)] public int[] arrResourceType;
        [Last(5)] public int[] arrExpireatTime;
        [Last(1)] public int[] arrRetrunBack1;
        public float nRetruncoefficient1;
        [Last(1)] public int[] arrRetrunBack2;
        public float nRetruncoefficient2;
        [Last(1)] public int[] arrRetrunBack3;
        public float nRetruncoefficient3;
    }
}
