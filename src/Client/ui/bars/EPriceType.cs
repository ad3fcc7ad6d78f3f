namespace Client;

/// <summary>What kind of price a button shows.</summary>
public enum EPriceType
{
    EPT_None = 0,
    EPT_Free = 1,
    EPT_Price = 2,
    EPT_Condition = 3,
}
