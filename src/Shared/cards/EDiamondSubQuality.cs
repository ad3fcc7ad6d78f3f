namespace Shared;

/// <summary>The series within the two highest qualities.</summary>
public enum EDiamondSubQuality
{
    DSQ_None = 0,
    DSQ_JueXing = 1,
    DSQ_DuoTian = 2,
    DSQ_Disanxi = 3,
    DSQ_ChaoFan = 4,
}
