namespace Shared;

/// <summary>The destiny levels of each style, in order.</summary>
[Table]
public sealed partial class CSVMingMenStyle
{
    public sealed partial class Item
    {
        public int id;
        [Last(15)] public int[] arrMingMen;
    }
}
