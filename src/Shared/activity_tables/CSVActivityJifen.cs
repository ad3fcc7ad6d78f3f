namespace Shared;

/// <summary>Points that actions earn, by group.</summary>
[Table]
public sealed partial class CSVActivityJifen
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Activities name their group.</summary>
        public int nGroup;
        /// <summary>Kind of condition.</summary>
        public int nActionType;
        public int nActionValue;
        public int nTradeJifen;
    }
}
