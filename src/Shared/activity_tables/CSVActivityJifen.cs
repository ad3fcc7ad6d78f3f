namespace Shared;

[Table]
public sealed partial class CSVActivityJifen
{
    public sealed partial class Item
    {
        public int id;
        public int nGroup;
        public int nActionType;
        public int nActionValue;
        public int nTradeJifen;
    }
}
