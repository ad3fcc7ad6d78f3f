namespace Shared;

/// <summary>The countries that generals come from.</summary>
public enum ENation
{
    Ye = 1,
    Cang = 2,
    Lan = 3,
    Mo = 4,
}
