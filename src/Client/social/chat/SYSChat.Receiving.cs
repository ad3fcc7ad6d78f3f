using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>Where a received message goes: into its channel, the short lists, the notice bar.</summary>
public partial class SYSChat
{
    private const int WelcomeNotice = 10000;
    private const int Countries = 4;

    /// <summary>Counts the player's own lines that have come back from the server: only then are they said.</summary>
    public int LinesSaid { get; private set; }

    private static int OwnId => unchecked((int)PlayerData.Instance().GetPlayerID());

    public void OnChatMsgUpdate()
    {
        if (PlayerData.Instance().GetDataObject<ChatMsg>(DataTypeIndex.DTI_ChatMsg) is { } msg)
        {
            // The text that goes with a gift was written by the giver's game, in its own language.
            (msg.strSrcName, msg.strTargetName, msg.strContent) = (Shown(msg.strSrcName), Shown(msg.strTargetName),
                ChatRules.IsWithAGift(msg) ? ConstString.Lan("UI_FriendNotice05") : msg.strContent);
            msg.strParams = msg.strParams?.ConvertAll(TextMarks.Show);
            LinesSaid += msg.iSrcID == OwnId ? 1 : 0;
            DealWithMsg(new ChatMessage(msg), false);
        }
    }

    public void CreateWelcomeMsg()
    {
        if (bWelcomeFlag)
        {
            return;
        }

        string key = Device.Clock.GetLocalNow().Hour switch
        {
            >= 6 and <= 12 => "UI_ChatNotice09",
            >= 13 and <= 19 => "UI_ChatNotice10",
            _ => "UI_ChatNotice11",
        };
        DealWithMsg(new ChatMessage(new ChatMsg
        {
            iSrcID = WelcomeNotice,
            iChatTime = (long)UT_TimeSystem.Instance().GetServerTime(),
            strContent = ConstString.Lan(key),
        }), true);
        bWelcomeFlag = true;
    }

    /// <param name="bFakeMsg">The client made the message itself, and its text is final.</param>
    public void DealWithMsg(ChatMessage kChat, bool bFakeMsg)
    {
        ChatMsg msg = kChat.m_extraInfo;
        EChatMsgType type = (EChatMsgType)msg.iChatType;
        if ((msg.strContent == "" && type is not (CMT_System or CMT_Country)) || HasRepetitiveMsg(type, kChat))
        {
            return;
        }

        switch (type)
        {
            case CMT_Friend when !KeepPrivate(kChat):
                return;
            case CMT_Friend:
                break;
            case CMT_System:
                KeepNotice(kChat, bFakeMsg);
                break;
            case CMT_SingleArena:
                SYSSingleArenaSystem.Instance().GetChatMsg(msg);
                if (msg.strParams is [var comment, ..])
                {
                    MessageHelper.Broadcast(MessageName.MN_GetNewDateMsg, comment);
                }

                return;
            default:
                Prepare(msg);
                Keep(kChat);
                break;
        }

        if (type is CMT_Kungfu or CMT_Kungfu_System)
        {
            SetNewKungfuUIMsg(msg);
        }
        else
        {
            SetNewMainUIMsg(msg);
        }

        Announce(type);
    }

    /// <summary>The text of a message that names a row of the notice table and brings only its arguments.</summary>
    public string GetSystemNoticeMsg(ChatMsg msg, bool bFakeMsg)
    {
        if (bFakeMsg)
        {
            return msg.strContent ?? "";
        }

        string[] parts = (msg.strContent ?? "").Split('|');
        if (Notice(msg.iSrcID) is not { } notice
            || (notice.id == (int)EBroadcastType.EB_Kungfu_JinJie && msg.iParams is not { Count: > 0 }))
        {
            return "";
        }

        object[] arguments = (EBroadcastType)notice.id switch
        {
            EBroadcastType.EB_Kungfu_JinJie =>
                [SYSInfoSystem.Instance().GetAllRegionServerName(msg.iServerID), msg.strSrcName ?? "",
                    CSVKungfuChest.Instance().GetItem(msg.iParams![0])?.strTitle ?? ""],
            EBroadcastType.EB_RUNE_UPGRADE when parts is [var who, var rune, var rest, ..]
                && int.TryParse(rune, CultureInfo.InvariantCulture, out int id) =>
                [who, SYSRuneSystem.Instance().GetRuneNameByCsvID(id), rest],
            _ => [.. parts],
        };
        return notice.id == (int)EBroadcastType.EB_DATE_SEND_LINK
            ? notice.strNotice
            : StringHelper.SafeStringFormat(notice.strNotice, arguments);
    }

    public bool IsSystemNotice(int nNoticeId) => Notice(nNoticeId)?.nArrShowParam[0] == 1;

    public bool IsSystemMsg(int nNoticeId) => Notice(nNoticeId)?.nArrShowParam[1] == 1;

    public bool IsInCSVNotice(int nNoticeId) => CSVNotice.Instance().GetItem(nNoticeId) is not null;

    /// <summary>Makes room for one more message.</summary>
    public void CheckMsgCount(EChatMsgType eType) =>
        ChannelsOf(eType).FirstOrDefault(static record => record.msgList.Count >= Max_ChatMsg)?.msgList.RemoveAt(0);

    public bool HasRepetitiveMsg(EChatMsgType eType, ChatMessage? kChat) =>
        kChat?.m_extraInfo is { } msg && eType != CMT_Friend
        && ChannelsOf(eType).SelectMany(static record => record.msgList).Any(old =>
            (old.m_extraInfo.iChatTime, old.m_extraInfo.iSrcID, old.Came) == (msg.iChatTime, msg.iSrcID, kChat.Came));

    /// <summary>What has passed over the screen can be read again among the system's lines.</summary>
    public void KeepNews(string text)
    {
        Keep(new ChatMessage(new ChatMsg
        {
            iSrcID = WelcomeNotice,
            iChatTime = (long)UT_TimeSystem.Instance().GetServerTime(),
            strContent = text,
        }));
        Announce(CMT_System);
    }

    public void SetNewMainUIMsg(ChatMsg msg) => AddNewest(m_kMainChatMsg, msg);

    public void SetNewKungfuUIMsg(ChatMsg msg) => AddNewest(m_kKungfuChatMsg, msg);

    /// <summary>The country war itself speaks.</summary>
    public static bool IsOfWar(ChatMsg msg) =>
        (EBroadcastType)msg.iSrcID is EBroadcastType.EB_CC_PlayerEnter or EBroadcastType.EB_CC_ShanZeiAppear;

    private static string? Shown(string? written) => written is null ? null : TextMarks.Show(written);

    private static void AddNewest(List<ChatMessage> newest, ChatMsg msg)
    {
        if (msg.strContent == "" || msg.iSrcID == 0 || msg.strSrcName == "")
        {
            return;
        }

        if (newest.Count >= MaxNewMsgCount)
        {
            newest.RemoveAt(0);
        }

        newest.Add(new ChatMessage(msg));
        Announce(CMT_System);
    }

    private static CSVNotice.Item? Notice(int id)
    {
        CSVNotice.Item? row = CSVNotice.Instance().GetItem(id);
        if (row is null)
        {
            DebugEx.LogError($"[CSVNotice] can not find [CSVNotice.Item] id:{id}");
        }

        return row;
    }

    /// <summary>What some channels do with a message before it is kept.</summary>
    private void Prepare(ChatMsg msg)
    {
        switch ((EChatMsgType)msg.iChatType)
        {
            case CMT_Country when msg.iParams is [1, ..] && IsInCSVNotice(msg.iSrcID):
                if (msg is { iOfficer: 1 or 3, iFaction: <= Countries }
                    && msg.strContent?.Split('|') is [var first, var second, var third, ..])
                {
                    UIManager.Instance().ShowNoticeUI(
                        StringHelper.SafeStringFormat(Notice(msg.iSrcID)!.strNotice, first, second, third), 1);
                }

                msg.strSrcName = IsOfWar(msg) ? ConstString.Lan("UI_Chat_Title01") : msg.strSrcName;
                msg.strContent = GetSystemNoticeMsg(msg, false);
                break;
            case CMT_Kungfu_System:
                msg.strContent = GetSystemNoticeMsg(msg, false);
                break;
            case CMT_Date:
                MessageHelper.Broadcast(MessageName.MN_GetNewDateMsg, msg.strContent ?? "");
                break;
            case CMT_Global_World when msg.iParams is [var sender, _, ..]:
                msg.strContent = GetSystemNoticeMsg(msg, false);
                if (sender == OwnId)
                {
                    SYSInfoSystem.ToastKey("UI_Date_Notice10");
                }

                break;
        }
    }

    private void KeepNotice(ChatMessage message, bool isFinal)
    {
        ChatMsg msg = message.m_extraInfo;
        msg.strContent = GetSystemNoticeMsg(msg, isFinal);
        if (IsSystemNotice(msg.iSrcID))
        {
            UIManager.Instance().ShowNoticeUI(msg.strContent, 0);
        }

        if (IsSystemMsg(msg.iSrcID))
        {
            Keep(message);
        }
    }

    private void Keep(ChatMessage message)
    {
        EChatMsgType type = (EChatMsgType)message.m_extraInfo.iChatType;
        CheckMsgCount(type);
        foreach (ChatRecords channel in ChannelsOf(type))
        {
            channel.msgList.Add(message);
            channel.beRead = true;
        }

        Touch(DataTypeIndex.DTI_ChatMsg);
    }

    /// <summary>
    /// False when the conversation has the message already:
    /// the server sends it again at each login until it was read.
    /// </summary>
    private bool KeepPrivate(ChatMessage message)
    {
        ChatMsg msg = message.m_extraInfo;
        bool isOwn = msg.iSrcID == OwnId;
        (int other, string? name) = isOwn ? (msg.iTargetID, msg.strTargetName) : (msg.iSrcID, msg.strSrcName);
        if (ChatRules.IsWithAGift(msg))
        {
            Find(CMT_Friend, other)?.msgList.Add(message);
            return true;
        }

        if (Find(CMT_Friend, other) is not { } talk)
        {
            CreateChannel(other, name ?? "", message);
            Find(CMT_Friend, other)?.beRead = isOwn;
            return true;
        }

        if (talk.msgList.Exists(old => (old.m_extraInfo.iChatTime, old.m_extraInfo.iSrcID, old.m_extraInfo.strContent)
            == (msg.iChatTime, msg.iSrcID, msg.strContent)))
        {
            return false;
        }

        if (talk.msgList.Count >= Max_ChatMsg)
        {
            talk.msgList.RemoveAt(0);
        }

        talk.msgList.Add(message);
        talk.beRead = isOwn;
        return true;
    }
}
