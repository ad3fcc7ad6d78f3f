namespace Client;

/// <summary>Colours of factions and warnings.</summary>
public enum ENormalColor
{
    ENC_White = 0,
    ENC_Red = 1,
    ENC_CC_Nation_Zei = 99,
    ENC_Nation_Wei = 101,
    ENC_Nation_Shu = 102,
    ENC_Nation_Wu = 103,
    ENC_Nation_Qun = 104,
}
