namespace Shared;

/// <summary>The celebrations of the main city.</summary>
public enum EMainCityEventType
{
    EMCET_None = 0,
    EMCET_Hanging_Lantern = 1,
    EMCET_Lotus_Lamp = 2,
    EMCET_Flying_Kongming_Lantern = 3,
}
