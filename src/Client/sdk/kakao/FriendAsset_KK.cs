namespace Client;

/// <summary>Somebody on the platform. The times are when he can next be sent a gift, be asked for one or be invited.</summary>
public class Friend_KK
{
    public string user_id = "";
    public string nickname = "";
    public string profile_image_url = "";
    public bool message_blocked;
    public int send_cooldown;
    public int ask_cooldown;

    /// <summary>His phone can take an invitation.</summary>
    public bool supported_device;
    public int invite_cooldown;
}

/// <summary>A friend's character on one server.</summary>
public class FriendPlayer_KK
{
    public int playerID;
    public int maxZhanli;
    public int serverID;

    /// <summary>His number on the platform.</summary>
    public string accountID = "";
    public string name = "";
}

/// <summary>A reward for friends who came by invitation.</summary>
public class RankInfo_KK
{
    public const int Open = 1;
    public const int Claimed = 2;

    /// <summary>A row of CSVOutsideAward.</summary>
    public string obj_id = "";

    /// <summary>When the invitations end.</summary>
    public int valid_time;
    public int target_value;
    public string gift_action_item_id = "";
    public int state;
}

/// <summary>A gift that waits to be taken.</summary>
public class GiftInfo_KK
{
    public string item_id = "";
    public string send_person_id = "";
}

public class ActiveInfo_KK
{
    public int success_invite_num;
}

/// <summary>The player as the platform knows him; the durations are in seconds.</summary>
public class UserInfo_KK
{
    public string kkuid = "";
    public string nickname = "";
    public string profile_img = "";
    public bool message_blocked;
    public bool can_be_sent;
    public bool can_be_asked;
    public int invite_cool_down_duration;
    public int ask_cool_down_duration;
    public int send_cool_down_duration;
}

/// <summary>All that the platform has told. Screens may keep the parts: they are refilled, never replaced.</summary>
public class FriendAsset_KK
{
    /// <summary>Those who can be invited.</summary>
    public List<Friend_KK> sdkFriends { get; } = [];

    /// <summary>Those who play.</summary>
    public List<Friend_KK> gameFriends { get; } = [];

    public List<RankInfo_KK> rankInfos { get; } = [];
    public ActiveInfo_KK activeInfo { get; } = new();
    public List<GiftInfo_KK> giftInfo { get; } = [];
    public UserInfo_KK userInfo { get; } = new();
    public List<FriendPlayer_KK> friendPlayers { get; } = [];
}
