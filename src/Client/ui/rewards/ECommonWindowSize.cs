namespace Client;

/// <summary>The sizes of the common window frame.</summary>
public enum ECommonWindowSize
{
    EWS_Big_One = 0,
    EWS_Big_Two = 1,
    EWS_Big_Three = 2,
    EWS_Small_One = 3,
    EWS_Small_Two = 4,
    EWS_Small_Three = 5,
}
