using Shared;
using velmorprotocol;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>The chat channels and their messages.</summary>
public partial class SYSChat : Singleton<SYSChat>
{
    public const int MaxWordNum = ChatRules.LongestLine;
    public const int MaxNewMsgCount = 10;
    public const int Max_ChatMsg = 30;

    public List<ChatRecords> listChatRecords = [];
    public List<ChatMessage> m_kMainChatMsg = [];
    public List<ChatMessage> m_kKungfuChatMsg = [];
    public int channelMax = 19;

    /// <summary>What the chat window shows now.</summary>
    public ChatRecords? Open { get; set; }

    public bool bWelcomeFlag;

    private const int LastInOrder = 100;

    private static readonly Dictionary<EChatMsgType, (int Sort, string Title, string Colour)> _channels = new()
    {
        [CMT_System] = (0, "UI_Chat_Title01", "[FFFF00]"),
        [CMT_World] = (5, "UI_Chat_World", "[73ff72]"),
        [CMT_Group] = (6, "UI_Chat_Guild", "[66c5fc]"),
        [CMT_Team] = (8, "UI_ChatChannel_Team", "[f64848]"),
        [CMT_Country] = (4, "UI_Cupcuntry", "[FF9900]"),
        [CMT_Kungfu_System] = (LastInOrder, "UI_Kungfu_System", "[FFFF00]"),
        [CMT_Kungfu] = (LastInOrder, "UI_Kungfu", "[73ff72]"),
        [CMT_AllCountry] = (3, "UI_CupCountry_Notice27", ""),
        [CMT_Date] = (7, "UI_Date_Notice07", "[73ff72]"),
        [CMT_Global_World] = (1, "UI_Date_Notice06", "[73ff72]"),
        [CMT_TeamFight] = (LastInOrder, "UI_ChatChannel_TeamFight", "[f64848]"),
        [CMT_GlobalBoss] = (9, "UI_GlobalBoss", "[73ff72]"),
        [CMT_NewPlayer] = (2, "UI_New_Player_Channel", "[73ff72]"),
        [CMT_Friend] = (LastInOrder, "UI_Chat_Private", "[FFAABB]"),
    };

    public void Init()
    {
        MessageHelper.AddListener<bool>(MessageName.MN_GlobalBossState, ChangeGloblaBossChat);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_WorldChatBanned, OnEventWorldChatBanned);
        Listen<ThumbsUp>(ProtocolType.SC_THUMBS_UP, ReceiveLikeData);
        (maxLikeCount, lowerLimitNewPlayerZhan) =
            (ChatRules.Setting("MaxLikeCount", maxLikeCount), ChatRules.Setting("NewPlayerMin", lowerLimitNewPlayerZhan));
        listChatRecords.Clear();
        for (EChatMsgType type = CMT_System; type < CMT_Count; type++)
        {
            if (type != CMT_GlobalBoss && CSVChat.Instance().GetItem((int)type) is { isOpen: 1 })
            {
                OpenChannel(type);
            }
        }
    }

    public List<ChatMessage> GetMainChatMsg() => m_kMainChatMsg;
    public List<ChatMessage> GetKungfuChatMsg() => m_kKungfuChatMsg;
    public int GetMaxNewMsgCount() => MaxNewMsgCount;
    public int GetMaxWordNum() => MaxWordNum;
    public int GetMaxChannleCount() => channelMax;
    public int GetMsgTypeSortParam(EChatMsgType eType) =>
        _channels.TryGetValue(eType, out var channel) ? channel.Sort : LastInOrder;

    /// <summary>False while a private message is unread.</summary>
    public bool GetMsgState() => !listChatRecords.Exists(static record => record.channelID != 0 && !record.beRead);

    /// <summary>Without kinds this is the chat's own list of all channels.</summary>
    public List<ChatRecords> GetChatRecords(List<EChatMsgType>? kList, int nChannelID) =>
        kList is null ? listChatRecords : listChatRecords.FindAll(record =>
            kList.Contains((EChatMsgType)record.channelType) && record.channelID == nChannelID);

    public List<ChatMessage>? GetMsgList(ChatRecords kRecord) =>
        Find((EChatMsgType)kRecord.channelType, kRecord.channelID)?.msgList;

    public List<string> GetDateRoomMsg(int nRoomId) =>
        [.. MessagesOf(CMT_Date).Where(msg => msg.iParams is [_, var room, ..] && room == nRoomId)
            .Select(static msg => msg.strContent ?? "")];

    public void ChangeGloblaBossChat(bool isopen)
    {
        ChatRecords? channel = Find(CMT_GlobalBoss, 0);
        if (isopen && channel is null)
        {
            OpenChannel(CMT_GlobalBoss);
        }
        else if (!isopen && channel is not null)
        {
            listChatRecords.Remove(channel);
        }
    }

    /// <summary>Begins a private conversation with its first message.</summary>
    public void CreateChannel(int nChannelId, string strChannelName, ChatMessage kMsg)
    {
        if (nChannelId == 0 || Find(CMT_Friend, nChannelId) is not null
            || PlayerData.Instance().GetDataObject<FriendAesst>(DataTypeIndex.DTI_FriendAsset) is not { } asset)
        {
            return;
        }

        // If no other conversation can give way, the line only shows in the strip, and comes again at the next login.
        if (!MakeRoom())
        {
            return;
        }

        listChatRecords.Add(new ChatRecords
        {
            msgList = [kMsg],
            channelID = nChannelId,
            channelType = (int)CMT_Friend,
            channelName = strChannelName,

            // The list is missing when the player has no friends. A stranger can write to him all the same.
            kFriendData = asset.kFriendAesst?.Find(friend => friend.iPlayerID == nChannelId),
        });
        Touch(DataTypeIndex.DTI_ChatNewChannel);
    }

    /// <summary>Why the channel can't be added; empty when it is there now.</summary>
    public string AddChatRecords(ChatRecords kRecord)
    {
        if (kRecord.channelType == (int)CMT_Friend && Find(CMT_Friend, kRecord.channelID) is not null)
        {
            return "";
        }

        if (listChatRecords.Count >= channelMax)
        {
            return ConstString.Lan("Chat_ChannelNumLimit");
        }

        listChatRecords.Add(kRecord);
        return "";
    }

    public static ChatRecords ConversationWith(FriendData friend) => new()
    {
        channelType = (int)CMT_Friend,
        channelID = friend.iPlayerID,
        channelName = friend.strName ?? "",
        beRead = true,
        kFriendData = friend,
    };

    public void DeletChatRecord(ChatRecords kRecord)
    {
        if (kRecord.channelType == (int)CMT_Friend)
        {
            listChatRecords.Remove(kRecord);
        }
    }

    public void ClearGuildChat() => Find(CMT_Group, 0)?.msgList.Clear();

    public void ClearChatByChannel(EChatMsgType eType, int nParam1)
    {
        GetChatRecords([eType], nParam1).ForEach(static record => record.msgList.Clear());
        m_kMainChatMsg.RemoveAll(message => message.m_extraInfo.iChatType == (int)eType);
        Announce(eType);
    }

    /// <summary>The conversation that has been quiet for longest gives way, but none that is unread or open.</summary>
    private bool MakeRoom() => listChatRecords.Count < channelMax
        || (ChannelsOf(CMT_Friend).Where(talk => talk.beRead && talk != Open)
            .MinBy(static talk => talk.msgList.LastOrDefault()?.m_extraInfo.iChatTime ?? 0) is { } quiet
            && listChatRecords.Remove(quiet));

    private static void Touch(DataTypeIndex slot) => PlayerData.Instance().SetDataDirtyFlag(slot, PlayerData.Changes(slot) + 1);

    private static void Announce(EChatMsgType type) => MessageHelper.Broadcast(MessageName.MN_GetNewChatMsg, (int)type);

    private ChatRecords? Find(EChatMsgType type, int id) =>
        listChatRecords.Find(record => record.channelType == (int)type && record.channelID == id);

    private IEnumerable<ChatRecords> ChannelsOf(EChatMsgType type) =>
        listChatRecords.Where(record => record.channelType == (int)type);

    private IEnumerable<ChatMsg> MessagesOf(EChatMsgType type) =>
        ChannelsOf(type).SelectMany(static record => record.msgList).Select(static message => message.m_extraInfo);

    private void OpenChannel(EChatMsgType type)
    {
        listChatRecords.Add(new ChatRecords
        {
            beRead = true,
            channelType = (int)type,
            nSort = GetMsgTypeSortParam(type),
            channelName = GetChatTitleAndColor(type, out _, out _, null),
        });
        listChatRecords.Sort(static (a, b) => a.nSort - b.nSort);
    }
}
