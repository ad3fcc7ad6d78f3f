namespace Client;

/// <summary>What the advice after a lost battle shows sources of.</summary>
public enum EResPageType
{
    RPT_Card = 0,
    RPT_CardSoul = 1,
    RPT_Tech = 2,
    RPT_None = 3,
}
