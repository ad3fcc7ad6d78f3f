namespace Client;

/// <summary>The player as the Line platform knows him.</summary>
public class UserInfo_Line
{
    public string line_id = "";
    public string line_name = "";
    public string line_profile_url = "";
    public string popup_message = "";
    public bool is_popup;
}

/// <summary>A friend who plays. A gift can be sent or taken while its mark is 0.</summary>
public class FriendInfo
{
    public string orvel_id = "";
    public string line_id = "";
    public string line_name = "";
    public string line_profile_url = "";
    public int send_cooldown;
    public int receive_cooldown;
}

/// <summary>The friends who play, by their Line ids in the platform's order.</summary>
public class AppFriends
{
    public OrderedDictionary<string, FriendInfo> friends { get; } = [];
    public int day_received_num;
    public int day_total_receive_num;
    public string day_receive_rate_description = "";
    public bool has_more_data;
}

/// <summary>
/// A friend who doesn't play yet. Above 0 the cool-down is the second since 1970 at which he can be invited again.
/// </summary>
public class InvitableFriend
{
    public string line_id = "";
    public string line_name = "";
    public string line_profile_url = "";
    public int invite_cooldown;
}

public class InvitableFriends
{
    public OrderedDictionary<string, InvitableFriend> friends { get; } = [];
    public int invited_num;
    public int total_invite_num;
    public string invite_rate_description = "";
    public bool has_more_data;
}
