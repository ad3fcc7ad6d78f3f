namespace Shared;

/// <summary>What earns general souls in battle.</summary>
[Table]
public sealed partial class CSVJianghunAccumulate
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>1 and 2 enemy and own losses in thousandths, 3 and 4 generals fallen, 5 casts, 6 rounds.</summary>
        public int nType;
        /// <summary>Amount that earns nValue once.</summary>
        public int nNormalize;
        public int nValue;
    }
}
