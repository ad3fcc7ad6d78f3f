using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The player's friends on the Kakao platform, their characters, gifts and invitations.
/// On other channels it knows nobody.
/// </summary>
public partial class SYSFriendSystemKK : Singleton<SYSFriendSystemKK>
{
    private const int m_cnFlauntCD = 60;
    private const int None = -1;

    private int m_nLastTime = None;
    private int m_nPlayerID = None;

    public FriendAsset_KK m_friendsAsset_KK { get; } = new();

    // Screens redraw when one of these has changed.
    public int nUserDirty { get; set; }
    public int nSdkFriendDirty { get; set; }
    public int nGameFriendDirty { get; set; }
    public int nGiftDirty { get; set; }
    public int nFriendValueDirty { get; set; }

    public bool m_bIsKakao { get; set; }

    /// <summary>When the next message to a friend may go out; 0 for at once.</summary>
    public int m_nFlauntTime { get; private set; }

    public bool m_bFlauntSending { get; private set; }

    private static SdkInterface? Sdk => Game.Instance()?.GetSdk();

    private static int Now => CSVUtility.GetTimeStamp();

    public void Init()
    {
        m_bIsKakao = CSVUtility.IsKakao();
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_GET_UPT_FRIEND_VAL_KK, OnUptFriendValue_KK);
    }

    public void Update()
    {
        if (m_bIsKakao)
        {
            OfferFightFlaunt();
        }

        if (m_nFlauntTime > 0 && Now >= m_nFlauntTime)
        {
            ClearFlauntCD();
        }
    }

    public Friend_KK? GetFriendAccountByAid(string accountID) => !m_bIsKakao ? null
        : m_friendsAsset_KK.gameFriends.Find(friend => friend.user_id == accountID)
            ?? m_friendsAsset_KK.sdkFriends.Find(friend => friend.user_id == accountID);

    public Friend_KK? GetFriendAccountByPid(int playerID) =>
        m_bIsKakao && m_friendsAsset_KK.friendPlayers.Find(player => player.playerID == playerID) is { } found
            ? GetFriendAccountByAid(found.accountID)
            : null;

    /// <summary>The friend's character on the player's own server.</summary>
    public FriendPlayer_KK? GetFriendAssetByAid(string accountID)
    {
        var server = SYSServerSystem.Instance().GetRealServerID();
        return m_bIsKakao
            ? m_friendsAsset_KK.friendPlayers.Find(player => player.accountID == accountID && player.serverID == server)
            : null;
    }

    /// <summary>The gifts that wait from one friend.</summary>
    public List<GiftInfo_KK>? GetGiftCountByAid(string accountID) =>
        m_bIsKakao ? m_friendsAsset_KK.giftInfo.FindAll(gift => gift.send_person_id == accountID) : null;

    /// <summary>Each friend by his strongest character, the strongest friend first.</summary>
    public List<FriendPlayer_KK>? GetFriendRanks()
    {
        if (!m_bIsKakao)
        {
            return null;
        }

        // A friend's characters follow one another.
        var ranks = new List<FriendPlayer_KK>();
        foreach (var player in m_friendsAsset_KK.friendPlayers)
        {
            if (ranks.Count == 0 || ranks[^1].accountID != player.accountID)
            {
                ranks.Add(player);
            }
            else if (player.maxZhanli > ranks[^1].maxZhanli)
            {
                ranks[^1] = player;
            }
        }

        return [.. ranks.OrderByDescending(static player => player.maxZhanli)];
    }

    /// <summary>Starts the pause between two messages, or marks that one is on its way.</summary>
    public void SetFlauntCD(bool bSending)
    {
        m_bFlauntSending = bSending;
        if (!bSending && m_nFlauntTime == 0)
        {
            m_nFlauntTime = Now + m_cnFlauntCD;
        }
    }

    public void ClearFlauntCD() => (m_nFlauntTime, m_bFlauntSending) = (0, false);

    public void ReqChallFriend(int iFriendID) =>
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_CHALL_FRIEND_KK, iFriendID);

    public void OnSelectReqOk()
    {
        if (GetFriendAccountByPid(m_nPlayerID) is { } friend)
        {
            SendMessage(friend.user_id, "2940", "2445");
        }
    }

    public void OnSelectReqCancel()
    {
        // The question just closes.
    }

    public void OnUptFriendValue_KK()
    {
        if (PlayerData.Instance().GetGameEvent()?.intparam is [var value, ..]
            && PlayerData.Instance().GetDataObject<FriendAesst>(DataTypeIndex.DTI_FriendAsset) is { } asset)
        {
            asset.iFriendValue_KK = value;
            nFriendValueDirty++;
        }
    }

    /// <summary>A message that the platform writes itself, by its template on one channel and on the others.</summary>
    private static void SendMessage(string account, string ownTemplate, string template) =>
        Sdk?.CallSdkMethod("OvKakaoSendMessage", account, "",
            Sdk.Data.ChannelType == Channels.KakaoOwnTemplates ? ownTemplate : template, Array.Empty<byte>(), "", "");

    /// <summary>Back on the main screen after a victory over a friend, the player may tell him; once for each battle.</summary>
    private void OfferFightFlaunt()
    {
        var battles = SYSBattleSystem.Instance();
        if ((battles.GetBattleType() != (int)EBattleType.EBT_Kakao && !Engine.Device.InEditor) || !battles.m_bWin
            || Game.Instance() is not { m_bLoadingScene: false } || !UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_MAIN, false)
            || UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Dialog, false)
            || battles.m_kBattleData is not { defence: { } defence } || battles.m_kSCBattleInfo is not { } info
            || info.time == m_nLastTime)
        {
            return;
        }

        (m_nLastTime, m_nPlayerID) = (info.time, (int)defence.pid);
        if (GetFriendAccountByPid(m_nPlayerID) is { } friend)
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_KAKAO_FLAUNT_FIGHT", friend.nickname), OnSelectReqOk,
                OnSelectReqCancel);
        }
    }
}
