namespace Client;

/// <summary>The kinds of figures in the city.</summary>
public enum ENPCTYPE
{
    None = 0,
    ENPC = 1,
    ETransferPoint = 2,
    EGiftBox = 3,
    EActivityNPC = 4,
    ESystemNPC = 5,
}
