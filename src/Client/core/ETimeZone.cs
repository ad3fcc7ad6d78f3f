namespace Client;

/// <summary>The group of time zones a device belongs to.</summary>
public enum ETimeZone
{
    ETZ_Default = 0,
    ETZ_Unit = 1,
    ETZ_Europe = 2,
}
