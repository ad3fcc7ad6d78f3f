namespace Shared;

/// <summary>Points that actions earn, by group.</summary>
[Table]
public sealed partial class CSVActivityJifen
{
    /// <summary>The kind of condition that earns a group's points; 0 for none.</summary>
    public int ActionTypeOf(int group) => m_kItems.Values.FirstOrDefault(row => row.nGroup == group)?.nActionType ?? 0;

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
