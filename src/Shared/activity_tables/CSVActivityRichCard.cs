namespace Shared;

/// <summary>Extra cards of the rich card activity, by power level.</summary>
[Table]
public sealed partial class CSVActivityRichCard
{
    public sealed partial class Item
    {
        public int id;
        public int nStart;
        public int nEnd;
        /// <summary>0.25 is a quarter more.</summary>
        public float fExtra;
    }
}
