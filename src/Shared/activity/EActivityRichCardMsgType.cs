namespace Shared;

/// <summary>Requests and events of the secret battles.</summary>
public enum EActivityRichCardMsgType
{
    RCMT_None = 0,
    RCMT_Level = 1,
    RCMT_Luck = 2,
    RCMT_Reward = 3,
    RCMT_Regrested = 4,
    RCMT_Repeat = 5,
    RCMT_DeductOrder = 6,
    RCMT_RepeatFive = 7,
    RCMT_Count = 8,
}
