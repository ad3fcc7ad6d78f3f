namespace Client;

/// <summary>The panels of the holiday's window.</summary>
public enum EHolidayActivityItemType
{
    EHAIT_Introduce = 0,
    EHAIT_Level = 1,
    EHAIT_Store = 2,
    EHAIT_HotEvent = 3,
    EHAIT_GuildReward = 4,
    EHAIT_ServerReward = 5,
    EHAIT_Count = 6,
}
