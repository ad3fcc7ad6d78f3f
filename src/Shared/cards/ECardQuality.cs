namespace Shared;

/// <summary>The quality of a card.</summary>
public enum ECardQuality
{
    CQ_NoDefined = 0,
    CQ_White = 1,
    CQ_Black = 2,
    CQ_Silver = 3,
    CQ_Gold = 4,
    CQ_Diamond = 5,
    CQ_ShiningStar = 6,
}
