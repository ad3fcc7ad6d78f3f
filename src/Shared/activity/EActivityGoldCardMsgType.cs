namespace Shared;

/// <summary>Requests and events of the gold card activity.</summary>
public enum EActivityGoldCardMsgType
{
    GMT_DataReq = 0,
    GMT_Select = 1,
    GMT_Buzhen = 2,
    GMT_Fight = 3,
    GMT_Result = 5,
    GMT_ExInfo = 6,
}
