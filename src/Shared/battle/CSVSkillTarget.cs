namespace Shared;

/// <summary>How a skill finds its targets: a filter and an order for each of two steps.</summary>
[Table]
public sealed partial class CSVSkillTarget
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Finds the centre: filters type-self-in-condition joined by |, all must hold.</summary>
        public string strTarget1;
        /// <summary>
        /// Which comes first: 1 nearest, 2 farthest, 3 and 4 fewest and most hit points, 5 to 8 force and intelligence,
        /// 9 in the thick of them, 10 any.
        /// </summary>
        public int nSelect1;
        /// <summary>Finds the others around the centre, like nSelect2.</summary>
        public string strTarget2;
        public int nSelect2;
        /// <summary>Note for designers.</summary>
        public string strDesc;
    }
}
