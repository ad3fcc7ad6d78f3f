namespace Shared;

/// <summary>Goods that drop bags hold.</summary>
[Table]
public sealed partial class CSVResourceItem
{
    public sealed partial class Item
    {
        public int id;
        public int nItemClass;
        /// <summary>Parameters of the reward, usually one id.</summary>
        public string nItemType;
        public int nItemCount;
        /// <summary>Replaces the description of the resource; null keeps it.</summary>
        public string stringItemDesc;
        public string stringItemNotice;
    }
}
