namespace Client;

/// <summary>The four stones of a card.</summary>
public enum ECardStoneType
{
    CST_Dragon = 0,
    CST_Tiger = 1,
    CST_Rosefinch = 2,
    CST_Redtortoise = 3,
}
