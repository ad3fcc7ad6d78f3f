using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What the player asks of the server. A server id is that of the other player's home.</summary>
public partial class SYSFriendSystem
{
    public void ReqAddByFriendID(int iFriendID, int nServerId)
    {
        Request(ProtocolType.CS_FRIEND_REQ_PLAYERID, iFriendID, nServerId);
        SYSInfoSystem.ToastKey("SendFriendReq");
        MessageHelper.Broadcast(MessageName.MN_RefreshFriendList);
    }

    /// <summary>Asks for somebody's friendship, or says why that can't be.</summary>
    public bool AskForFriendship(int player, int server)
    {
        var why = CheckFriend(player);
        if (why.Length > 0)
        {
            SYSInfoSystem.Toast(why);
        }
        else
        {
            ReqAddByFriendID(player, server);
        }

        return why.Length == 0;
    }

    public void ReqConfirmAddFriend(int iPlayerID, int nServerId) =>
        Request(ProtocolType.CS_FRIEND_CONFIRM, iPlayerID, nServerId);

    public void ReqRefuseFriend(int iPlayerID) => Request(ProtocolType.CS_REQ_REFUSE_FRIEND, iPlayerID);

    public void ReqDeleteFriend(int iPlayerID, int nSeverId) => Request(ProtocolType.CS_FRIEND_REMOVE, iPlayerID, nSeverId);

    /// <summary>Gives a friend military orders.</summary>
    public void ReqGiveJunLin(int iPlayerID, int nServerId) => Request(ProtocolType.CS_FRIEND_ADD_JUNLIN, iPlayerID, nServerId);

    public void ReqFriendInfo(int iPlayerID, bool bOpenFriendUI)
    {
        if (bOpenFriendUI)
        {
            m_bWaitFriendAsset = true;
            SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_FriendBtnCount);
        }

        Request(ProtocolType.CS_FRIEND_REQ_INFO, iPlayerID);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_FRIEND_ASSET, 0.1f, 5);
    }

    /// <summary>Names the one who lends his general for the next battle.</summary>
    public void ReqFriendSkill(int iPlayerID) => Request(ProtocolType.CS_FRIEND_REQ_SKILL, iPlayerID);

    public void OnReqStrangerList() =>
        Send(new GameEvent { eventtype = (int)ProtocolType.CS_STRANGER_SKILL }, ProtocolType.CS_STRANGER_SKILL);

    private static void Request(ProtocolType id, params int[] numbers) => Send(Wire.Numbers(numbers), id);
}
