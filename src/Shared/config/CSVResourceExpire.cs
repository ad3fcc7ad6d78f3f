namespace Shared;

/// <summary>Resources that lose their worth on a date, and what is given back for them.</summary>
[Table]
public sealed partial class CSVResourceExpire
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Reward type and parameter.</summary>
        [Last(1)] public int[] arrResourceType;
        /// <summary>Year to second, server time; year 0 has always expired.</summary>
        [Last(5)] public int[] arrExpireatTime;
        /// <summary>Reward type and parameter given back, at the rate of nRetruncoefficient1.</summary>
        [Last(1)] public int[] arrRetrunBack1;
        public float nRetruncoefficient1;
        [Last(1)] public int[] arrRetrunBack2;
        public float nRetruncoefficient2;
        [Last(1)] public int[] arrRetrunBack3;
        public float nRetruncoefficient3;
    }
}
