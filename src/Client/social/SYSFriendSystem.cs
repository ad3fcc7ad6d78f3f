namespace Client;

/// <summary>The player's friends.</summary>
public class SYSFriendSystem : Singleton<SYSFriendSystem>
{
    public int m_iLastBattleFriendID;
    public int m_iLastBattleFriendCardID;

    public void Init()
    {
    }

    public void Update()
    {
    }

    public void SetLastBattleFriendID(int iPlayerID) => m_iLastBattleFriendID = iPlayerID;
    public string CheckFriend(int nPlayerId) => "";
    public velmorprotocol.FriendData? GetFriend(int iPlayerID) => null;
    public List<velmorprotocol.FriendData>? GetMyFriendList(bool bContainsOffline) => null;
    public bool IsFriend(int iPlayerID) => false;
    public bool IsMyFriend(int nId) => IsFriend(nId);
    public void ReqAddByFriendID(int iFriendID, int nServerId) => Unfinished.Request();
    public void ReqFriendInfo(int iPlayerID, bool bOpenFriendUI) => Unfinished.Request();

    public void OnFriendAessetUpdate()
    {
    }

    public void OnFriendRecListUpdate()
    {
    }

    public void OnStrangerSkillListUpdate()
    {
    }

    public void SetLastBattleFriendCardID(int iCardID) => m_iLastBattleFriendCardID = iCardID;
    public int GettLastBattleFriendCardID() => m_iLastBattleFriendCardID;
    public void OnReqStrangerList() => Unfinished.Request();
}
