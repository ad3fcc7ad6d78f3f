namespace Shared;

/// <summary>How many second attributes a new rune has.</summary>
[Table]
public sealed partial class CSVRuneSecondAttrNum
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Weights from none on.</summary>
        public string strDropRate;
    }
}
