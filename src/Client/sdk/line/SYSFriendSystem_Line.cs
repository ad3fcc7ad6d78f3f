using System.Globalization;
using System.Text.Json;
using Shared;

namespace Client;

/// <summary>
/// The friends of the Line platform: gifts for those who play, invitations for the others.
/// On other channels it hears nothing.
/// </summary>
public class SYSFriendSystem_Line : Singleton<SYSFriendSystem_Line>
{
    private const string Errors = "UI_LineError_";

    private readonly AppFriends mAppFriends = new();
    private readonly InvitableFriends mInvitableFriends = new();

    // Ids of those whose rows must be redrawn; each row removes its own.
    private readonly List<string> mFriendsDirty = [];
    private readonly List<string> mInviteDirty = [];

    private int mFriendInitDirty;
    private int mFriendInfoDirty;
    private int mInviteInitDirty;
    private int mInviteInfoDirty;

    public bool m_bIsLine { get; private set; }

    public UserInfo_Line mUserInfo { get; } = new();

    private static SdkInterface? Sdk => Game.Instance()?.GetSdk();

    public void Init() => m_bIsLine = Sdk?.Data.ChannelType == Channels.Line;

    public void Update()
    {
        // All that happens here comes from the platform's answers.
    }

    public AppFriends GetFriend() => mAppFriends;

    public InvitableFriends GetInvite() => mInvitableFriends;

    public int GetFriendInitDirty() => mFriendInitDirty;

    public int GetFriendInfoDirty() => mFriendInfoDirty;

    public int GetInviteInitDirty() => mInviteInitDirty;

    public int GetInviteInfoDirty() => mInviteInfoDirty;

    public List<string> GetFriendDirty() => mFriendsDirty;

    public List<string> GetInviteDirty() => mInviteDirty;

    public void GetAppFriends() => Sdk?.CallSdkMethod("OvLineGetAppFriends");

    public void GetInvitableFriends() => Sdk?.CallSdkMethod("OvLineGetInvitableFriends");

    public void SendGift(string friendId) => Sdk?.CallSdkMethod("OvLineSendGift", friendId);

    public void ReceiveGift(string friendId) => Sdk?.CallSdkMethod(
        "OvLineReceiveGift",
        friendId,
        PlayerData.Instance().GetPlayerID().ToString(CultureInfo.InvariantCulture),
        SYSServerSystem.Instance().GetRealServerID().ToString(CultureInfo.InvariantCulture));

    public void InviteFriend(string friendId) => Sdk?.CallSdkMethod("OvLineGetInviteFriend", friendId);

    /// <summary>Hears of every login on every channel; only this platform's answers hold a profile.</summary>
    public void OnLogin(int code, JsonElement data)
    {
        // The first login comes before the systems have started.
        m_bIsLine |= Sdk?.Data.ChannelType == Channels.Line;
        if (Succeeds(code))
        {
            mUserInfo.line_id = Text(data, "line_id");
            mUserInfo.line_name = Text(data, "line_name");
            mUserInfo.line_profile_url = Text(data, "line_profile_url");
            mUserInfo.popup_message = Text(data, "popup_message");
            mUserInfo.is_popup = data.GetProperty("is_popup").GetBoolean();
        }
    }

    public void OnLoginValidityCheck(int code, JsonElement data)
    {
        if (m_bIsLine && !Succeeds(code))
        {
            Game.Instance()?.PostLogout();
        }
    }

    public void OnGetAppFriends(int code, JsonElement data)
    {
        if (!Succeeds(code))
        {
            return;
        }

        ReadDay(data);
        mAppFriends.has_more_data = data.GetProperty("has_more_data").GetBoolean();
        mAppFriends.friends.Clear();
        mFriendsDirty.Clear();
        foreach (var row in data.GetProperty("app_friends").EnumerateArray())
        {
            var friend = new FriendInfo
            {
                orvel_id = Text(row, "orvel_id"),
                line_id = Text(row, "line_id"),
                line_name = Text(row, "line_name"),
                line_profile_url = Text(row, "line_profile_url"),
                receive_cooldown = Number(row, "receive_cooldown"),
                send_cooldown = Number(row, "send_cooldown"),
            };
            mAppFriends.friends[friend.line_id] = friend;
            mFriendsDirty.Add(friend.line_id);
        }

        mFriendInfoDirty++;
        mFriendInitDirty++;
    }

    public void OnSendGift(int code, JsonElement data)
    {
        if (!Succeeds(code))
        {
            return;
        }

        var (id, coolDown) = (Text(data, "friendId"), Number(data, "send_cooldown"));
        if (mAppFriends.friends.TryGetValue(id, out var friend))
        {
            friend.send_cooldown = coolDown;
            mFriendsDirty.Add(id);
        }

        SYSInfoSystem.ToastKey("UI_KAKAOPROMPT_SENDGIFTSUCC");
    }

    public void OnReceiveGift(int code, JsonElement data)
    {
        if (!Succeeds(code))
        {
            return;
        }

        var (id, coolDown) = (Text(data, "friendId"), Number(data, "receive_cooldown"));
        ReadDay(data);
        mFriendInfoDirty++;
        if (mAppFriends.friends.TryGetValue(id, out var friend))
        {
            friend.receive_cooldown = coolDown;
            mFriendsDirty.Add(id);
        }

        SYSInfoSystem.ToastKey("UI_KAKAOPROMPT_GETGIFTSUCC");
    }

    public void OnGetInvitableFriends(int code, JsonElement data)
    {
        if (!Succeeds(code))
        {
            return;
        }

        mInvitableFriends.has_more_data = data.GetProperty("has_more_data").GetBoolean();
        mInvitableFriends.friends.Clear();
        mInviteDirty.Clear();
        foreach (var row in data.GetProperty("invitable_friends").EnumerateArray())
        {
            var friend = new InvitableFriend
            {
                line_id = Text(row, "line_id"),
                line_name = Text(row, "line_name"),
                line_profile_url = Text(row, "line_profile_url"),
                invite_cooldown = End(row),
            };
            mInvitableFriends.friends[friend.line_id] = friend;
            mInviteDirty.Add(friend.line_id);
        }

        mInviteInitDirty++;
        mInviteInfoDirty++;
    }

    public void OnInvtieFriend(int code, JsonElement data)
    {
        if (!Succeeds(code))
        {
            return;
        }

        var (id, end) = (Text(data, "friendId"), End(data));
        mInvitableFriends.invited_num = Number(data, "invited_num");
        mInvitableFriends.total_invite_num = Number(data, "total_invite_num");
        mInvitableFriends.invite_rate_description = Text(data, "invite_rate_description");
        mInviteInfoDirty++;
        if (mInvitableFriends.friends.TryGetValue(id, out var friend))
        {
            friend.invite_cooldown = end;
            mInviteDirty.Add(id);
        }

        SYSInfoSystem.ToastKey("UI_KAKAOPROMPT_INVITESUCC");
    }

    /// <summary>Whether there is something to read; the player is told of a failure.</summary>
    private bool Succeeds(int code)
    {
        if (m_bIsLine && code != 0)
        {
            CSVUtility.DealErrorMsg(code, Errors);
        }

        return m_bIsLine && code == 0;
    }

    private void ReadDay(JsonElement data)
    {
        mAppFriends.day_receive_rate_description = Text(data, "day_receive_rate_description");
        mAppFriends.day_received_num = Number(data, "day_received_num");
        mAppFriends.day_total_receive_num = Number(data, "day_total_receive_num");
    }

    /// <summary>Seconds that are left become the time at which they are over.</summary>
    private static int End(JsonElement row) =>
        Number(row, "invite_cooldown") is > 0 and var left ? CSVUtility.GetTimeStamp() + left : Number(row, "invite_cooldown");

    private static string Text(JsonElement row, string key) => row.GetProperty(key).GetString() ?? "";

    private static int Number(JsonElement row, string key) => row.GetProperty(key).GetInt32();
}
