namespace Shared;

[Table]
public sealed partial class CSVMingMenStyle
{
    public sealed partial class Item
    {
        public int id;
        [Last(15)] public int[] arrMingMen;
    }
}
