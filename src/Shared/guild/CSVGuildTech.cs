namespace Shared;

/// <summary>What the four guild techs give at each level.</summary>
[Table]
public sealed partial class CSVGuildTech
{
    public sealed partial class Item
    {
        public int id;
        public int nLevel;
        /// <summary>Percent more souls from estates.</summary>
        public int nResourcePercentCount;
        public int nResourceValue;
        /// <summary>Percent less lost to plunder.</summary>
        public int nPlunderPercentCount;
        public int nPlunderValue;
        /// <summary>Percent more from taking cards apart.</summary>
        public int nCardDecPercentCount;
        public int nCardDecValue;
        public int nJunlingcPercentCount;
        /// <summary>Orders.</summary>
        public int nJunlingValue;
    }
}
