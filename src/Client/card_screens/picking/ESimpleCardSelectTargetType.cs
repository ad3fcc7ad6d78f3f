namespace Client;

/// <summary>What a picked card becomes.</summary>
public enum ESimpleCardSelectTargetType
{
    None = 0,
    Zhujiang = 1,
    Suicong = 2,
}
