namespace Shared;

/// <summary>The countries that generals come from.</summary>
public enum ENation
{
    N_Wei = 1,
    N_Shu = 2,
    N_Wu = 3,
    N_Other = 4,
}
