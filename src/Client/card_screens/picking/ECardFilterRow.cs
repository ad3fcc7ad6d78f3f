namespace Client;

/// <summary>What a row of the card filter asks about.</summary>
public enum ECardFilterRow
{
    Series,
    Quality,
    Arms,
    Advance,
    Kind,
    Country,
    Gender,
}
