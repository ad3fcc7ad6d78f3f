namespace Client;

/// <summary>How the card browser shows cards.</summary>
public enum EBrowseCardType
{
    BCT_Big = 0,
    BCT_Small = 1,
}
