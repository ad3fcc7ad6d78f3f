namespace Client;

/// <summary>The backgrounds of the common button.</summary>
public enum EButtonBgType
{
    EBBT_NormalYellow = 1,
    EBBT_NormalGreen = 2,
    EBBT_NormalRed = 3,
    EBBT_RedAndGrey = 4,
    EBBT_GiftGreen = 5,
    EBBT_GiftYellow = 6,
    EBBT_GuanKa = 7,
    EBBT_NormalBlue = 8,
}
