using System.Collections;
using System.Globalization;
using System.Text.Json;
using Engine;
using Shared;

namespace Client;

/// <summary>What the platform delivers, and what comes of the player's requests.</summary>
public partial class SYSFriendSystemKK
{
    private const int FieldsOfAPlayer = 5;
    private const int LongestName = 50;
    private const float LongestWait = 1;

    /// <summary>Only players of this platform are told what its SDK reports.</summary>
    public void DealErrorMsg(int code, string msg)
    {
        if (code == 0 || !CSVUtility.IsKakao())
        {
            return;
        }

        var text = CSVUtility.ErrorText(code, "UI_KAKAOERROR_");
        if (!text.Contains("hide"))
        {
            SYSInfoSystem.Toast(text.Length > 0 ? text : WithCode("UI_KAKAO_REFUSE", code));
        }
    }

    public void UpdateFriends(JsonElement sdkFriends, JsonElement gameFriends, JsonElement rankInfos, JsonElement activeInfo)
    {
        if (!m_bIsKakao)
        {
            return;
        }

        var asset = m_friendsAsset_KK;
        asset.sdkFriends.Clear();
        foreach (var row in sdkFriends.EnumerateArray())
        {
            var friend = ReadFriend(row);
            friend.supported_device = row.GetProperty("supported_device").GetBoolean();
            friend.invite_cooldown = Time(row, "invite_cooldown");
            asset.sdkFriends.Add(friend);
        }

        asset.gameFriends.Clear();
        foreach (var row in gameFriends.EnumerateArray())
        {
            var friend = ReadFriend(row);
            friend.send_cooldown = Time(row, "send_cooldown");
            friend.ask_cooldown = Time(row, "ask_cooldown");
            asset.gameFriends.Add(friend);
        }

        asset.activeInfo.success_invite_num = activeInfo.GetProperty("success_invite_num").GetInt32();
        asset.rankInfos.Clear();
        foreach (var row in rankInfos.EnumerateArray())
        {
            asset.rankInfos.Add(new RankInfo_KK
            {
                obj_id = Text(row, "obj_id"),
                valid_time = Time(row, "valid_time"),
                target_value = row.GetProperty("target_value").GetInt32(),
                gift_action_item_id = Text(row, "gift_action_item_id"),
                state = row.GetProperty("state").GetInt32(),
            });
        }

        asset.rankInfos.Sort(static (one, other) => one.target_value.CompareTo(other.target_value));
        nSdkFriendDirty++;
        Game.Instance()?.RunRoutine(GetFriendData(asset.gameFriends));
    }

    public void UpdateGifts(JsonElement gifts)
    {
        if (m_bIsKakao)
        {
            m_friendsAsset_KK.giftInfo.Clear();
            foreach (var gift in gifts.EnumerateArray())
            {
                m_friendsAsset_KK.giftInfo.Add(
                    new GiftInfo_KK { item_id = Text(gift, "item_id"), send_person_id = Text(gift, "send_person_id") });
            }

            nGiftDirty++;
        }
    }

    public void UpdateUserInfo(JsonElement userInfo)
    {
        if (!m_bIsKakao)
        {
            return;
        }

        var user = m_friendsAsset_KK.userInfo;
        user.kkuid = Text(userInfo, "kkuid");
        user.nickname = Text(userInfo, "nickname");
        user.profile_img = Text(userInfo, "profile_img");
        user.message_blocked = !userInfo.GetProperty("message_blocked").GetBoolean();
        user.can_be_sent = userInfo.GetProperty("can_be_sent").GetBoolean();
        user.can_be_asked = userInfo.GetProperty("can_be_asked").GetBoolean();
        user.invite_cool_down_duration = userInfo.GetProperty("invite_cool_down_duration").GetInt32();
        user.ask_cool_down_duration = userInfo.GetProperty("ask_cool_down_duration").GetInt32();
        user.send_cool_down_duration = userInfo.GetProperty("send_cool_down_duration").GetInt32();
        nUserDirty++;
        Game.Instance()?.RunRoutine(MapPlatID2AccountID());
    }

    /// <summary>A gift or a reward for invitations was taken; the game's own server then has something to give.</summary>
    public void OnRespondGetGift(string itemid, int playerid, int code, string msg)
    {
        if (!m_bIsKakao)
        {
            return;
        }

        Log("OnRespondGetGift0");
        if (code != 0)
        {
            Log("OnRespondGetGift1");
            SYSInfoSystem.Toast(WithCode("UI_KAKAOPROMPT_GETGIFTFAIL", code));
            return;
        }

        if (m_friendsAsset_KK.giftInfo.Find(gift => gift.item_id == itemid) is { } taken)
        {
            Log("OnRespondGetGift2");
            m_friendsAsset_KK.giftInfo.Remove(taken);
        }

        if (m_friendsAsset_KK.rankInfos.Find(stage => stage.gift_action_item_id == itemid) is { } stage)
        {
            Log("OnRespondGetGift3");
            stage.state = RankInfo_KK.Claimed;
        }

        Log("OnRespondGetGift4");
        SYSInfoSystem.ToastKey("UI_KAKAOPROMPT_GETGIFTSUCC");
        Send(new velmorprotocol.GameEvent { eventtype = (int)ProtocolType.CS_OUTREWARD_REQ }, ProtocolType.CS_OUTREWARD_REQ);
        nGiftDirty++;
        Log("OnRespondGetGift5");
    }

    public void OnRespondRequestGift(string kkid, int action, int code, string msg)
    {
        if (!m_bIsKakao)
        {
            return;
        }

        Log("OnRespondRequestGift0");
        var friend = code == 0 ? GetFriendAccountByAid(kkid) : null;
        switch ((EPlatformGift)action)
        {
            case EPlatformGift.AsksFor when friend is not null:
                Log("OnRespondRequestGift1");
                friend.ask_cooldown = Now + m_friendsAsset_KK.userInfo.ask_cool_down_duration;

                // What comes of the message is told by its own answer.
                SendMessage(kkid, "2939", "2418");
                nSdkFriendDirty++;
                Log("OnRespondRequestGift2");
                break;
            case EPlatformGift.AsksFor:
                Log("OnRespondRequestGift3");
                SYSInfoSystem.ToastKey("UI_KAKAOPROMPT_REQGIFTFAIL");
                break;
            case EPlatformGift.Sends when friend is not null:
                Log("OnRespondRequestGift4");
                friend.send_cooldown = Now + m_friendsAsset_KK.userInfo.send_cool_down_duration;
                SYSInfoSystem.ToastKey("UI_KAKAOPROMPT_SENDGIFTSUCC");
                nSdkFriendDirty++;
                Log("OnRespondRequestGift5");
                break;
            case EPlatformGift.Sends:
                Log("OnRespondRequestGift6");
                SYSInfoSystem.ToastKey("UI_KAKAOPROMPT_SENDGIFTFAIL");
                break;
            default:
                Log("OnRespondRequestGift7");
                SYSInfoSystem.Toast(WithCode("UI_KAKAOPROMPT_REQGIFTFAIL", code));
                Log("OnRespondRequestGift8");
                break;
        }

        Log("OnRespondRequestGift9");
    }

    public void OnRespondInviteFriend(string kkid, int code, string msg)
    {
        if (!m_bIsKakao)
        {
            return;
        }

        Log("OnRespondInviteFriend0");
        if (code != 0)
        {
            Log("OnRespondInviteFriend1");
            DealErrorMsg(code, msg);
            return;
        }

        if (m_friendsAsset_KK.sdkFriends.Find(friend => friend.user_id == kkid) is { } invited)
        {
            Log("OnRespondInviteFriend2");
            invited.invite_cooldown = m_friendsAsset_KK.userInfo.invite_cool_down_duration + Now;
            m_friendsAsset_KK.activeInfo.success_invite_num++;
        }

        Log("OnRespondInviteFriend3");
        SYSInfoSystem.ToastKey("UI_KAKAOPROMPT_INVITESUCC");
        nSdkFriendDirty++;
        Log("OnRespondInviteFriend4");
    }

    /// <summary>The answer to every message to a friend.</summary>
    public void OnRespondMessage(int code, string message)
    {
        if (!m_bIsKakao)
        {
            return;
        }

        if (code == 0)
        {
            SetFlauntCD(false);
            SYSInfoSystem.ToastKey("UI_KAKAOPROMPT_REQGIFTSUCC");
        }
        else
        {
            ClearFlauntCD();
            SYSInfoSystem.Toast(WithCode("UI_KAKAOPROMPT_REQGIFTFAIL", code));
        }
    }

    public void OnRespondRecovery(int code, string message) => Tell(code, "UI_KAKAORECOVERYSUCC", "UI_KAKAORECOVERYFAIL");

    public void OnRespondUnregister(int code, string message) =>
        Tell(code, "UI_KAKAOCONFIG_UNREGISTERSUCC", "UI_KAKAOCONFIG_UNREGISTERFAIL");

    /// <summary>Asks which characters the friends have.</summary>
    private IEnumerator GetFriendData(List<Friend_KK> gameFriends)
    {
        if (!m_bIsKakao || gameFriends.Count == 0)
        {
            yield break;
        }

        var form = new WebForm().Add("m", "GETFRIENDLIST_KK")
            .Add("kkids", string.Join('|', gameFriends.Select(static friend => friend.user_id)));
        var start = FrameTime.RealNow;
        using var call = WebCall.Post(FriendAddress, form);
        while (!call.Over)
        {
            if (FrameTime.RealNow - start > LongestWait)
            {
                yield break;
            }

            yield return null;
        }

        ReadPlayers(call.Text);
        nGameFriendDirty++;
    }

    /// <summary>Tells which number on the platform is this account's, so that friends find its characters.</summary>
    private IEnumerator MapPlatID2AccountID()
    {
        if (!m_bIsKakao || Sdk is not { Data: { } account })
        {
            yield break;
        }

        while (account.SdkUId.Length == 0)
        {
            yield return new WaitSeconds(1);
        }

        var form = new WebForm().Add("m", "MAP_ID_KK").Add("plat_id", m_friendsAsset_KK.userInfo.kkuid)
            .Add("account_id", string.Create(CultureInfo.InvariantCulture, $"{account.ChannelType}:{account.SdkUId}"));
        using var call = WebCall.Post(FriendAddress, form);
        yield return call;
    }

    private static string FriendAddress => UT_IniConfigSystem.Instance().GetUrl("FriendUrl_KK");

    private static Friend_KK ReadFriend(JsonElement row) => new()
    {
        user_id = Text(row, "user_id"),
        nickname = Name(Text(row, "nickname")),
        profile_image_url = Text(row, "profile_image_url"),

        // The platform says whether messages come through.
        message_blocked = !row.GetProperty("message_blocked").GetBoolean(),
    };

    private void ReadPlayers(string text)
    {
        using var reply = TVG.JsonText.Parse(text);
        if (reply is not { RootElement: { ValueKind: JsonValueKind.Array } rows })
        {
            return;
        }

        m_friendsAsset_KK.friendPlayers.Clear();
        m_friendsAsset_KK.friendPlayers.AddRange(
            from row in rows.EnumerateArray()
            where row.ValueKind == JsonValueKind.Array && row.GetArrayLength() >= FieldsOfAPlayer
            select new FriendPlayer_KK
            {
                name = Uri.UnescapeDataString(row[0].ToString()),
                maxZhanli = Number(row[1]),
                playerID = Number(row[2]),
                serverID = Number(row[3]),
                accountID = row[4].ToString(),
            });
    }

    private void Tell(int code, string doneKey, string failedKey)
    {
        if (m_bIsKakao)
        {
            SYSInfoSystem.Toast(code == 0 ? ConstString.Lan(doneKey) : WithCode(failedKey, code));
        }
    }

    private static string WithCode(string key, int code) =>
        string.Create(CultureInfo.InvariantCulture, $"{ConstString.Lan(key)} {code}");

    private static int Number(JsonElement value) =>
        int.TryParse(value.ToString(), CultureInfo.InvariantCulture, out var number) ? number : 0;

    private static string Text(JsonElement row, string key) => row.GetProperty(key).GetString() ?? "";

    /// <summary>Questions name friends in full, so whoever runs the platform could fill the whole screen with a name.</summary>
    private static string Name(string text) =>
        string.Concat(text.Take(LongestName).Select(static sign => char.IsControl(sign) ? ' ' : sign));

    private static int Time(JsonElement row, string key) => CSVUtility.GetTimeStamp(Text(row, key));

    private static void Log(string step) => DebugEx.Log(step);
}
