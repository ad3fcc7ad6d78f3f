/*
 * Answers the client's chat queries with fixed values and keeps no messages of its own. Actions
 * such as sending a battle record or clearing a channel go to Unfinished.Request, while the
 * queries return empty texts, empty lists, null or constants.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The chat channels and their messages.</summary>
public class SYSChat : Singleton<SYSChat>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void CreateWelcomeMsg() => Unfinished.Request();
    /// <summary>Why the channel can't be added; empty when it was.</summary>
    public string AddChatRecords(ChatRecords kRecord)
    {
        Unfinished.Request();
        // A text that isn't empty tells the caller that the channel was not added.
        return ConstString.Lan("Chat_ChannelNumLimit");
    }

    public bool GetMsgState() => true;
    public int GetPlayerSelfBeLikedCount() => 0;
    public void SendBattleRecord(EChatMsgType eType, int nRecordID, string strRecordName) => Unfinished.Request();

    public void OnChatMsgUpdate()
    {
    }

    public void ClearGuildChat() => Unfinished.Request();
    public string CheckCondition(int channel) => "";
    /// <summary>
    /// On an empty name UIMainChatContentItem.SetData hides the face picture and skips
    /// GetFacePosByLabel.
    /// </summary>
    public string GetFaceNameInMsg(string msg) => "";
    public int GetMaxNewMsgCount() => 10;

    public List<velmorprotocol.ChatMsg> GetDateRoomMsg(int nRoomID) => [];
    public string GetSystemNoticeMsg(velmorprotocol.ChatMsg? msg, bool bFakeMsg) => "";
    /// <summary>
    /// Null here, where GetDateRoomMsg gives an empty list, so check before iterating.
    /// </summary>
    public List<velmorprotocol.ChatMsg>? GetMainChatMsg() => null;
    public string FormatMsg(velmorprotocol.ChatMsg? msg) => "";

    public void GetFacePosByLabel(string strMsg, UILabel? label, out Vector3 vecFormat, out string strFormatMsg)
    {
        vecFormat = default;
        strFormatMsg = "";
    }

    public void GetChatTitleAndColor(int nChannel, out string strTitle, out Color color, velmorprotocol.ChatMsg? msg)
    {
        strTitle = "";
        color = default;
    }

    public void ClearChatByChannel(int nType, int nId) => Unfinished.Request();
}
