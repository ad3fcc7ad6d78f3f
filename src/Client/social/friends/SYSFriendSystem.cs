using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The player's friends, those who would like to be, and those who lend a general for a battle.</summary>
public partial class SYSFriendSystem : Singleton<SYSFriendSystem>
{
    public const int MAX_SEND_GIFT_COUNT = FriendRules.GiftsSent;
    public const int Max_Get_Gift_Count = FriendRules.GiftsReceived;

    // The pictures on the buttons of the rows.
    public readonly string strBtnSendGift = "UI/Common/Button/icon_Friend_Send_Tex";
    public readonly string strBtnAddFriend = "UI/Common/Button/icon_Friend_Add_Tex";
    public readonly string strBtnChat = "UI/Common/Button/icon_Friend_Chat_Tex";
    public readonly string strBtnDelete = "UI/Common/Button/icon_Friend_Refuse_Tex";
    public readonly string strBtnRefuse = "UI/Common/Button/icon_Friend_Refuse_Tex";
    public readonly string strBtnConfrim = "UI/Common/Button/icon_Friend_Confrim_Tex";

    /// <summary>The next list of friends opens their window.</summary>
    public bool m_bWaitFriendAsset;

    /// <summary>The friends' change counter right after the last gift.</summary>
    public int FirendGiftDirtyFlag { get; set; }

    private static PlayerData Data => PlayerData.Instance();

    private static FriendAesst? Asset => Data.GetDataObject<FriendAesst>(DataTypeIndex.DTI_FriendAsset);

    public int GetSendGiftCount() => MAX_SEND_GIFT_COUNT;

    public bool IsFriend(int iPlayerID) => GetFriend(iPlayerID) is not null;

    public bool IsMyFriend(int nId) => IsFriend(nId);

    public FriendData? GetFriend(int iPlayerID) => Asset?.kFriendAesst?.Find(friend => friend.iPlayerID == iPlayerID);

    /// <summary>Why the player can't be asked for friendship; empty when he can.</summary>
    public string CheckFriend(int nPlayerId) =>
        Asset is { } asset && (asset.kFriendAesst?.Count ?? 0) >= asset.iFriendLimit ? ConstString.Lan("UI_Guild_MemberMsg08")
        : IsFriend(nPlayerId) ? ConstString.Lan("UI_Guild_MemberMsg07")
        : nPlayerId == Data.GetPlayerID() ? ConstString.Lan("UI_Guild_MemberMsg03")
        : "";

    /// <summary>Those who are here come first; null when there are none at all.</summary>
    public List<FriendData>? GetMyFriendList(bool bContainsOffline) => Asset?.kFriendAesst is not [_, ..] friends ? null
        : [.. friends.Where(static friend => friend.bOnLine == 1),
            .. friends.Where(friend => bContainsOffline && friend.bOnLine == 0)];

    /// <summary>Those who ask for the player's friendship.</summary>
    public List<FriendData>? GetReqFriendList()
    {
        if (Listed(DataTypeIndex.DTI_FriendReqList) is not { } asking)
        {
            return null;
        }

        if (asking.Exists(static player => player.iPlayerID == 0 || player.iServerID == 0))
        {
            DebugEx.LogError("DTI_FriendReqList: FriendData.iPlayerID or FriendData.iServerID is 0 !");
        }

        return asking.FindAll(static player => player.iPlayerID != 0 && player.iServerID != 0);
    }

    /// <summary>Those who lend a general.</summary>
    public List<FriendData>? GetStrangerList() => Listed(DataTypeIndex.DTI_StrangerSkill);

    /// <summary>The players met in the city.</summary>
    public List<FriendData> GetRemotePlayerList() =>
        [.. SYSRemotePlayerSystem.Instance().GetRemotePlayerInfo().Values.Where(static figure => !figure.bRobot)
            .Select(FillFriendDataByRemote)];

    public FriendData FillFriendDataByRemote(SYSRemotePlayerSystem.RemotePlayer kData) => new()
    {
        iCardID = kData.coreWarriorCardId,
        iCharType = kData.avatarid,
        iPlayerID = unchecked((int)kData.playerid),
        iZhanli = SYSInfoSystem.Instance().GetZhanliByLevel(kData.zhanLevel),
        strName = kData.playername,
        bOnLine = 1,
        avatarInfo = kData.avatar,
        iServerID = SYSServerSystem.Instance().GetRealServerID(),
    };

    /// <summary>What somebody met in the city is to the player.</summary>
    public string GetRemotePlayerTitle(FriendData data)
    {
        const int TopPlaces = 10;
        var own = SYSInfoSystem.Instance().GetMaxZhanli();
        return ConstString.Lan(
            data is { iRankType: (int)ERankType.ERT_Zhanli, iRankNum: <= TopPlaces } ? "UI_Title_Friend02"
            : own != 0 && data.iZhanli / own == 1 ? "UI_Title_Friend03"
            : IsFriend(data.iPlayerID) ? "UI_Title_Friend04"
            : "UI_Title_Friend05");
    }

    public void OnFriendAessetUpdate()
    {
        if (m_bWaitFriendAsset && !UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_FRIEND))
        {
            m_bWaitFriendAsset = false;
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_FRIEND, 0, 0);
        }
    }

    /// <summary>The screens look at the counters of these two themselves.</summary>
    public void OnFriendRecListUpdate()
    {
    }

    /// <inheritdoc cref="OnFriendRecListUpdate"/>
    public void OnStrangerSkillListUpdate()
    {
    }

    private static List<FriendData>? Listed(DataTypeIndex slot) =>
        Data.GetDataObject<FriendReqList>(slot)?.kFriendReqList is [_, ..] players ? players : null;
}
