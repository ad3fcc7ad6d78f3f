using Shared;

namespace Client;

/// <summary>Rows of one index are the same goods.</summary>
public class ShopItemIndexComparer : IEqualityComparer<CSVShop.Item>
{
    public bool Equals(CSVShop.Item? x, CSVShop.Item? y) => x?.nIndex == y?.nIndex;

    public int GetHashCode(CSVShop.Item obj) => obj.nIndex;
}
