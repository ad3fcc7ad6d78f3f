namespace Shared;

/// <summary>The dials of a stone fair.</summary>
public enum EPanelNum
{
    EPN_One = 1,
    EPN_Two = 2,
}
