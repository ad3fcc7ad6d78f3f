using System.Globalization;
using Shared;
using velmorprotocol;
using static Shared.ChatRules;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>Who may speak where, and how a line goes out. It shows when the server sends it back.</summary>
public partial class SYSChat
{
    public const int Max_ChatCD = ChatRules.SecondsBetween;

    private const int PaidUnlessListed = 1797;
    private const int TopUpActivity = 1012;
    private const string TopUpTitle = "累计充值";

    public int lowerLimitNewPlayerZhan = ChatRules.NewcomerPower;

    private ulong m_nLastWorldChatTime;
    private int m_nCurChatCD;

    private static UT_IniConfigSystem Settings => UT_IniConfigSystem.Instance();

    private static string GameId => (Game.Instance()?.GetGameId() ?? 0).ToString(CultureInfo.InvariantCulture);

    private static int Power => PlayerData.Instance().GetReservedInt32Value(0);

    /// <summary>The pause after a line counts down.</summary>
    public void Update()
    {
        if (m_nLastWorldChatTime != 0)
        {
            var left = Max_ChatCD - (long)(UT_TimeSystem.Instance().GetServerTime() - m_nLastWorldChatTime);
            (m_nLastWorldChatTime, m_nCurChatCD) = left <= 0 ? (0, 0) : (m_nLastWorldChatTime, (int)left);
        }
    }

    public int GetChatCD() => m_nCurChatCD;

    public void SetLastWorldChatTime(ulong nTime) =>
        (m_nLastWorldChatTime, m_nCurChatCD) = (nTime, nTime == 0 ? 0 : m_nCurChatCD);

    public bool GheckMsgCDByType(EChatMsgType eType) => ChatRules.HasPause(eType);

    public int GetMsgCostFlyerByType(EChatMsgType eType) =>
        ChatRules.Flyers(eType, Settings.GetIntValue);

    /// <summary>Why the player can't speak in a channel, by the last of its terms that he fails; empty when he can.</summary>
    public string CheckCondition(int channel)
    {
        DebugEx.Log("限制钻石");
        if (IsChatLimitDiamond(GameId, out var threshold) && !JudgeChatLimit(out var why, threshold))
        {
            return why;
        }

        var pauses = (m_nCurChatCD >= 1, "UI_SystemNotice07", Array.Empty<object>());
        (bool Misses, string Key, object[] Words)[] terms = (EChatMsgType)channel switch
        {
            CMT_System or CMT_Kungfu_System => [(true, "UI_ChatNotice01", [])],
            CMT_World or CMT_Global_World => [NeedsPower(
                "Chat_DisableWorld",
                IsChatLimitDiamond(GameId) ? 0 : LeastPower(CMT_World, Settings.GetIntValue)), pauses],
            CMT_Kungfu => [pauses],
            CMT_Group =>
            [
                (!ELimitIndex.LI_Guild.IsOpen(), "UI_Guild_Limit", []),
                (SYSGuild.Instance().OnGetGuildBaseInfo() is not { guild_info.id: not 0 }, "UI_Guild_NotJoin", []),
            ],
            CMT_Team => [(SYSGuildTeamBattleSystem.Instance().GetTeamInfo() is not { room_id: not 0 }, "UI_ChatNotice08", [])],
            CMT_Country or CMT_AllCountry =>
            [
                (!SYSCupCountrySystem.Instance().IsOffered, "UI_CupCountry_NotOpen", []), pauses,
                NeedsPower("UI_ChatDisable_CupCountry", LeastPower(CMT_Country, Settings.GetIntValue)),
            ],
            CMT_TeamFight => [(SYSBuzhen.Instance().GetGeneralTeamMyTeam() is null, "UI_ChatNotice08", [])],
            CMT_NewPlayer => [(Power < lowerLimitNewPlayerZhan, "UI_New_Player_Channel_Condition_Notice", [])],
            _ => [],
        };
        return Array.FindLast(terms, static term => term.Misses) is { Misses: true } missed
            ? Format(missed.Key, missed.Words)
            : "";

        static (bool Misses, string Key, object[] Words) NeedsPower(string key, int limit) => (Power < limit, key, [limit]);
    }

    /// <summary>Whether players on this distribution channel must top up before they speak, and how many diamonds.</summary>
    public bool IsChatLimitDiamond(string channel, out string diamond)
    {
        diamond = "0";
        if (Settings.Get("Chat", "channels", out var channels))
        {
            var place = channel.Length == 0 ? -1 : Array.IndexOf(channels.Split('|'), channel);
            diamond = place < 0 ? diamond : Settings.GetText("Chat", "diamonds").Split('|').ElementAtOrDefault(place) ?? "";
            return place >= 0;
        }

        var isPaid = channel == $"{PaidUnlessListed}";
        diamond = isPaid ? Settings.GetText("Chat", "Chat_BUGDIAMOND") : diamond;
        return isPaid;
    }

    public bool IsChatLimitDiamond(string channel) => IsChatLimitDiamond(channel, out _);

    /// <summary>A threshold that is no number can't be reached.</summary>
    public bool JudgeChatLimit(out string info, string limitNum)
    {
        var amount = GetChargeNum();
        DebugEx.Log($"用户充值钻石数量：{amount}");
        DebugEx.Log($"聊天限制数量：{limitNum}");
        var isReached = int.TryParse(limitNum, CultureInfo.InvariantCulture, out var limit) && amount >= limit;
        info = isReached ? "" : Format("Chat_Limit", limitNum);
        return isReached;
    }

    /// <summary>What the player has topped up, by the activity that counts it where there is one.</summary>
    public float GetChargeNum()
    {
        var activities = SYSActivitySystem.Instance();
        var id = Settings.GetIntValue("Chat", "Chat_Activity", TopUpActivity);
        var panel = activities.IsActivtiyOpen(id)
            ? activities.GetActivityComRewardPanelData(id) : null;
        return panel is { kListReward: [var first, ..] } && panel.strTitle.Contains(TopUpTitle, StringComparison.Ordinal)
            ? first.nMyValue
            : PlayerData.Instance().GetDataObject<SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets)?.nRMBmoney ?? 0;
    }

    /// <summary>Sends a line, or says why it can't go out and returns false.</summary>
    /// <param name="strItemName">The attachment's name, which stands in front of the text and isn't masked.</param>
    public bool SendMsg(
        int type, string targetName, int targetID, string text, int nTargetServerId, List<ChatItem>? items, string strItemName,
        List<int>? parameters, int nRecordID, SelfAvatar? avatar)
    {
        var words = SYSSensitiveWord.Instance();
        text = strItemName.Length > 0 ? text.Replace(strItemName, "", StringComparison.Ordinal) : text;
        if (words.CheckSensitiveWord(text))
        {
            words.FilterSensitiveWord(ref text);
        }

        var channel = (EChatMsgType)type;
        if (GheckMsgCDByType(channel) && m_nCurChatCD > 0)
        {
            SYSInfoSystem.ToastKey("Chat_CD");
            return false;
        }

        // The pause begins even if something else stops the line.
        m_nLastWorldChatTime = GheckMsgCDByType(channel) ? UT_TimeSystem.Instance().GetServerTime() : m_nLastWorldChatTime;
        if (packChatMsg(type, targetName, targetID, items, strItemName + text, parameters, nRecordID,
            avatar ?? SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData()) is not { } msg)
        {
            return false;
        }

        if (GetMsgCostFlyerByType(channel) is > 0 and var flyers
            && SYSInfoSystem.Instance().CheckResource(flyers, ERewardType.RG_NORMAL, ChatRules.Flyer) is { Length: > 0 } lack)
        {
            SYSInfoSystem.Toast(lack);
            return false;
        }

        msg.iParams = channel switch
        {
            CMT_Date when SYSDate.Instance().GetMyRoomId() is >= 1 and var room => [(int)EBroadcastType.EB_DATE_SEND_LINK, room],
            CMT_TeamFight when SYSBuzhen.Instance().GetGeneralTeamMyTeamType() is >= 1 and var team => [team],
            _ => msg.iParams,
        };
        msg.iTargetServer = channel == CMT_Friend ? nTargetServerId : 0;
        Send(msg, ProtocolType.CHAT_MSG);
        return true;
    }

    /// <summary>None for a player without a general to show.</summary>
    public ChatMsg? packChatMsg(
        int type, string targetName, int targetID, List<ChatItem>? items, string text, List<int>? parameters, int nRecordID,
        SelfAvatar? avatar)
    {
        var player = PlayerData.Instance();
        return player.GetShowCardCSVID() is 0 ? null : new ChatMsg
        {
            iChatType = type,
            iSrcID = OwnId,
            strSrcName = player.GetPlayerName(),
            iTargetID = targetID,
            strTargetName = targetName,
            strContent = text,
            items = items,
            iParams = parameters,
            iRecordID = nRecordID,
            iZhanliLevel = Power,
            iZhangong = Math.Max(0, SYSCupCountrySystem.Instance().GetMySelfZhangong()),
            iServerID = SYSServerSystem.Instance().GetRealServerID(),
            iHeadCardID = player.GetShowCardCSVID(),
            avatarInfo = avatar,
        };
    }

    public void SendBattleRecord(EChatMsgType eType, int nRecordID, string strRecordName)
    {
        if (CheckCondition((int)eType) is { Length: > 0 } why)
        {
            SYSInfoSystem.Toast(why);
            return;
        }

        SendMsg((int)eType, "", (int)eType, Format("UI_QuickChat01", strRecordName), SYSServerSystem.Instance().GetRealServerID(),
            null, "", null, nRecordID, null);
        SYSInfoSystem.ToastKey("UI_BattleRecord_Center_ShareSuccess");
    }

    /// <summary>Tells the server that a private conversation was read, or is over.</summary>
    public void OnReqDeleteMsg(int nChannelID) =>
        Send(new GameEvent { eventtype = (int)EGameEvent.GE_DELETE_RECORD_CHAT_MSG, intparam = [nChannelID] },
            ProtocolType.CS_CHAT_EVENT);

    public void OnEventWorldChatBanned()
    {
        var refusal = PlayerData.Instance().GetGameEvent();
        if (refusal?.uint64param is [var end, ..])
        {
            SYSInfoSystem.Toast(Format("Chat_Banned", UT_TimeSystem.FormatTime(end, UT_TimeSystem.DayAndTime)));
        }
        else if ((ErrorState)(refusal?.intparam?.FirstOrDefault() ?? 0) switch
        {
            ErrorState.ChatCD => "Chat_CD",
            ErrorState.LevelLimit => "Chat_DisableWorld",
            ErrorState.WorldChatUsedOut => "Chat_WorldUsedOut",
            ErrorState.FriendOffLine => "Chat_FriendOffline",
            ErrorState.NotFriend => "Chat_NotFriend",
            ErrorState.ServerBusy => "Chat_ServerBusy",
            _ => null,
        } is { } key)
        {
            SYSInfoSystem.Toast(Format(key, LeastPower(CMT_World, Settings.GetIntValue)));
        }
    }
}
