namespace Client;

/// <summary>Whose servers a list holds: the developers' or the public ones.</summary>
public enum ServerGroupType
{
    SGT_LAN = 0,
    SGT_WAN = 1,
}
