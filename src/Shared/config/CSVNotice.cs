namespace Shared;

/// <summary>Texts of broadcasts and of the system's chat lines.</summary>
[Table]
public sealed partial class CSVNotice
{
    public sealed partial class Item
    {
        public int id;
        public string strNotice;
        [Last(4)] public int[] nArrCond;
        /// <summary>1 also shows it in the notice bar; 1 also keeps it in the system channel.</summary>
        [Last(1)] public int[] nArrShowParam;
    }
}
