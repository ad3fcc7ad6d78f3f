namespace Shared;

/// <summary>The chat channels.</summary>
public enum EChatMsgType
{
    CMT_System = 0,
    CMT_World = 1,
    CMT_Group = 2,
    CMT_Team = 3,
    CMT_Country = 4,
    CMT_Kungfu_System = 5,
    CMT_Kungfu = 6,
    CMT_AllCountry = 7,
    CMT_Date = 8,
    CMT_Global_World = 9,
    CMT_TeamFight = 10,
    CMT_SingleArena = 11,
    CMT_GlobalBoss = 12,
    CMT_NewPlayer = 13,
    CMT_Count = 14,
    CMT_Friend = 99,
    CMT_THUMBS_UP = 100,
}
