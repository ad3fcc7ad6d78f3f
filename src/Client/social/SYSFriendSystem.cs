/*
 * Looks up friends and lenders in the data objects of PlayerData and sends the friend requests to
 * the server. It keeps no list itself, so answers follow what PlayerData holds at the moment of
 * the call. Its own state is the last ally used in battle and a flag that links ReqFriendInfo to
 * OnFriendAessetUpdate, which opens the friend window.
 */
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The player's friends.</summary>
public class SYSFriendSystem : Singleton<SYSFriendSystem>
{
    public int m_iLastBattleFriendID;
    public int m_iLastBattleFriendCardID;
    public bool m_bWaitFriendAsset;

    private static FriendAesst? Friends => PlayerData.Instance().GetDataObject<FriendAesst>(DataTypeIndex.DTI_FriendAsset);

    public void Init()
    {
    }

    public void Update()
    {
    }

    /// <summary>
    /// The card is taken from the last lender with this id; it becomes -1 when there are no lenders
    /// or none matches.
    /// </summary>
    public void SetLastBattleFriendID(int iPlayerID) =>
        (m_iLastBattleFriendID, m_iLastBattleFriendCardID) = (iPlayerID, GetStrangerList()?.FindLast(lender => lender.iPlayerID == iPlayerID)?.iCardID ?? -1);

    public FriendData? GetFriend(int iPlayerID) => Friends?.kFriendAesst?.Find(friend => friend.iPlayerID == iPlayerID);
    public List<FriendData>? GetMyFriendList(bool bContainsOffline) => null;
    public bool IsFriend(int iPlayerID) => GetFriend(iPlayerID) is not null;
    public bool IsMyFriend(int nId) => IsFriend(nId);

    /// <summary>Why the player can't be asked for friendship; empty when he can.</summary>
    public string CheckFriend(int nPlayerId) =>
        Friends is { kFriendAesst: { } all } friends && all.Count >= friends.iFriendLimit ? ConstString.Lan("UI_Guild_MemberMsg08")
        : IsFriend(nPlayerId) ? ConstString.Lan("UI_Guild_MemberMsg07")
        : nPlayerId == PlayerData.Instance().GetPlayerID() ? ConstString.Lan("UI_Guild_MemberMsg03")
        : "";

    public void ReqAddByFriendID(int iFriendID, int nServerId)
    {
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_FRIEND_REQ_PLAYERID, iFriendID, nServerId);
        SYSInfoSystem.ToastKey("SendFriendReq");
        MessageHelper.Broadcast(MessageName.MN_RefreshFriendList);
    }

    public void ReqFriendInfo(int iPlayerID, bool bOpenFriendUI)
    {
        if (bOpenFriendUI)
        {
            // Set before the request goes out, so that the answer finds it and
            // OnFriendAessetUpdate opens the window.
            m_bWaitFriendAsset = true;
            SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_FriendBtnCount);
        }

        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_FRIEND_REQ_INFO, iPlayerID);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_FRIEND_ASSET, 0.1f, 5);
    }

    public void OnFriendAessetUpdate()
    {
        if (m_bWaitFriendAsset && !UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_FRIEND))
        {
            // Cleared before the window is shown, so that later updates don't open it again.
            m_bWaitFriendAsset = false;
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_FRIEND, 0, 0);
        }
    }

    public void OnFriendRecListUpdate()
    {
    }

    public void OnStrangerSkillListUpdate()
    {
    }

    public void SetLastBattleFriendCardID(int iCardID) => m_iLastBattleFriendCardID = iCardID;
    public int GettLastBattleFriendCardID() => m_iLastBattleFriendCardID;
    /// <summary>
    /// An empty list is returned as null too, so callers need one check for having no lenders.
    /// </summary>
    public List<FriendData>? GetStrangerList() =>
        PlayerData.Instance().GetDataObject<FriendReqList>(DataTypeIndex.DTI_StrangerSkill)?.kFriendReqList is [_, ..] lenders ? lenders : null;

    public void OnReqStrangerList() => Send(new GameEvent { eventtype = (int)Shared.ProtocolType.CS_STRANGER_SKILL }, Shared.ProtocolType.CS_STRANGER_SKILL);
}
