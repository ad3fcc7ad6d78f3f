using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>The chat window: a tab for each channel and conversation, its lines, and a field to write in.</summary>
public partial class UIChat : UIScriptBase
{
    private static readonly EChatMsgType[] _ownWindows = [CMT_Kungfu_System, CMT_Kungfu, CMT_SingleArena];

    [Layout] public UIChatContentPanel m_kChatContentPanel;
    [Layout] public UIScrollArea m_kTabArea;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIChatChannelItem m_kChannelItem;
    [Layout] public UIChatFriendSelectPanel m_kFriendPanel;
    [Layout] public UILabel m_kLabChannel;

    /// <summary>Who reads what is written here.</summary>
    [Layout] public UILabel m_kLabHeardBy;

    /// <summary>Leads to a conversation that has news while its tab is out of sight.</summary>
    [Layout] public SceneObject m_kUnseen;
    [Layout] public UILabel m_kLabUnseen;

    public List<UIChatChannelItem> m_kChannelList = [];

    /// <summary>When there are any, only these channels are listed, and no conversations.</summary>
    public List<EChatMsgType> m_kListCustChannel = [];
    public int m_nSelectChannleType = -1;
    public int m_nSelectChannelId;

    private EChatMsgType m_eDefaultChannelType;
    private int m_nDefaultChannelId;
    private ChatRecords? m_kChannelData;

    /// <summary>As they stand from top to bottom; null begins a conversation.</summary>
    private readonly List<ChatRecords?> _tabs = [];
    private bool _hasLines, _hasWhispers;

    private static SYSChat Chat => SYSChat.Instance();

    private EChatMsgType Channel => (EChatMsgType)m_nSelectChannleType;

    private ChatRecords? Unseen => m_kChannelList.Find(tab => tab.Owner.Active && !tab.GetChannelReadState()
        && !m_kTabArea.panel.IsVisible(tab.Transform.Position))?.GetChatRecord();

    /// <summary>For an opener, before the window's first frame.</summary>
    public void SetDefaultChannel(EChatMsgType eType, FriendData? kData) =>
        (m_eDefaultChannelType, m_nDefaultChannelId) = (eType, kData?.iPlayerID ?? m_nDefaultChannelId);

    public void SetChannelList(List<EChatMsgType> kList) => m_kListCustChannel = kList;

    public bool IsNotForUIMain(int nType) => _ownWindows.Contains((EChatMsgType)nType);

    /// <summary>Opens a conversation, or turns to it. On the system's channel it waits for the window's next opening.</summary>
    public void AddChannel(ChatRecords kRecord, bool bNewMsg)
    {
        if (Chat.AddChatRecords(kRecord) is { Length: > 0 } why)
        {
            SYSInfoSystem.Toast(why);
        }
        else if (m_eDefaultChannelType != CMT_System)
        {
            TurnTo(kRecord);
        }
        else
        {
            SetDefaultChannel((EChatMsgType)kRecord.channelType, kRecord.kFriendData);
        }
    }

    public void DeleteChannel(ChatRecords kRecord)
    {
        Chat.DeletChatRecord(kRecord);
        SelectChannel((int)CMT_World, 0);
    }

    public void SelectChannel(int nType, int nId)
    {
        (m_nSelectChannleType, m_nSelectChannelId) = (nType, nId);
        RefreshChannel(true);
        if (UITextInput.Selection == null)
        {
            m_kWordInput.Focused = true;
        }
    }

    public void RefreshChannel(bool bReset)
    {
        ShowTabs();
        RefreshTools();
        m_kChatContentPanel.RefreshMsg(m_nSelectChannleType, m_nSelectChannelId, bReset);
    }

    public void OnShowFriend() => m_kFriendPanel.SetData();

    public void OnReqRemotePlayerInfo(uint nPlayerId, int nServerId)
    {
        if (nServerId != 0 && nServerId != SYSServerSystem.Instance().GetRealServerID())
        {
            SYSInfoSystem.ToastKey("UI_FriendNotice13");
            return;
        }

        SYSRemotePlayerSystem.Instance().ReqRemotePlayerDetailedInfo(nPlayerId);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_REMOTEPLAYER_DETAILEDINFO, 0.1f, 3);
    }

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CHAT);

    /// <summary>The back key.</summary>
    public void OnReturn() => OnTitleReturn();

    protected void ShowUnseen() => TurnTo(Unseen!);

    protected override void OnFirstFrame()
    {
        SetMode(EChatMode.ECM_Text);
        m_kWordInput.changed.Add(OnInputChange);
        m_kWordInput.Submitted.Add(OnSendText);
        this.Listen<int>(MessageName.MN_GetNewChatMsg, Hear);
        this.Listen<uint>(MessageName.MN_Rec_RemotePlayerInfo, ShowPlayer);
        this.Listen(MessageName.MN_UpdateDateInfo, GiveWayToDuels);

        // Screens ask for the channel of what they are about, which may be closed.
        var isOpen = Chat.GetChatRecords([m_eDefaultChannelType], m_nDefaultChannelId).Count > 0;
        SelectChannel((int)(isOpen ? m_eDefaultChannelType : CMT_World), isOpen ? m_nDefaultChannelId : 0);
        if (Channel == CMT_Friend)
        {
            ShowOwnTab();
        }

        this.WhenChanged(static () => PlayerData.Changes(DataTypeIndex.DTI_ChatNewChannel), HearNewTalk);
        this.WhenChanged(static () => Chat.LinesSaid, ClearWhatWasSaid);
        this.Watch(DrawSteps.AssetsChange, RefreshFlyer);
        this.Watch(() => (Chat.GetChatCD(), m_nSelectChannleType), ShowPause);
        this.Watch(() => Unseen, () =>
        {
            m_kUnseen.SetActive(Unseen is not null);
            m_kLabUnseen.text = Unseen?.channelName ?? "";
        });
    }

    protected override void OnSwitchedOn() => UIManager.Instance().SetChatUIOpenFlag(true);

    protected override void OnSwitchedOff()
    {
        Chat.Open = null;
        UIManager.Instance().SetChatUIOpenFlag(false);
    }

    /// <summary>However many lines come, the window draws them once a frame.</summary>
    protected override void OnEveryFrame()
    {
        if (_hasWhispers)
        {
            ShowTabs();
        }

        if (_hasLines)
        {
            m_kChatContentPanel.RefreshMsg(m_nSelectChannleType, m_nSelectChannelId, false);
        }

        (_hasLines, _hasWhispers) = (false, false);
    }

    private void TurnTo(ChatRecords conversation)
    {
        SelectChannel(conversation.channelType, conversation.channelID);
        ShowOwnTab();
    }

    /// <summary>Conversations stand last, perhaps below the edge.</summary>
    private void ShowOwnTab() =>
        m_kTabArea.SetDragAmount(0, m_kTabArea.NeedsMove(1) ? (float)_tabs.IndexOf(m_kChannelData) / (_tabs.Count - 1) : 0);

    /// <summary>Somebody has begun a conversation. A player who is writing stays where he is.</summary>
    private void HearNewTalk()
    {
        if (Written.Length == 0 && m_kListCustChannel.Count == 0)
        {
            AddChannel(Chat.GetChatRecords(null, 0)[^1], false);
        }
    }

    /// <summary>Only conversations mark their tabs, whatever is being read.</summary>
    private void Hear(int channel)
    {
        _hasLines |= channel == m_nSelectChannleType;
        _hasWhispers |= channel == (int)CMT_Friend;
    }

    /// <summary>A conversation that is open has been read.</summary>
    private void ShowTabs()
    {
        var records = Chat.GetChatRecords(m_kListCustChannel.Count > 0 ? m_kListCustChannel : null, 0)
            .FindAll(record => m_kListCustChannel.Count > 0 || !IsNotForUIMain(record.channelType));
        m_kChannelData = records.Find(IsSelected);
        Chat.Open = m_kChannelData;
        m_kLabChannel.text = m_kChannelData?.channelName ?? "";
        m_kLabHeardBy.text = ConstString.Lan($"Chat_HeardBy{m_nSelectChannleType}");
        if (m_kChannelData is { beRead: false } open)
        {
            open.beRead = true;
            Chat.OnReqDeleteMsg(open.channelID);
        }

        Arrange(records);
        UIRows.Fill(m_kChannelList, m_kChannelItem, m_kGrid.Owner, _tabs.Count, (tab, place) =>
        {
            var record = _tabs[place];
            tab.SetData(record);
            tab.SetState(record is { channelType: (int)CMT_Friend, beRead: false } ? UIChatChannelItem.Unread
                : record is not null && IsSelected(record) ? UIChatChannelItem.Selected : UIChatChannelItem.Normal);
        });
        m_kGrid.Reposition();

        bool IsSelected(ChatRecords record) =>
            record.channelType == m_nSelectChannleType && record.channelID == m_nSelectChannelId;
    }

    private void Arrange(List<ChatRecords> records)
    {
        _tabs.Clear();
        _tabs.AddRange(records);
        if (!UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Kungfu_Lobby, true))
        {
            _tabs.Add(null);
        }
    }

    private void ShowPlayer(uint id)
    {
        if (id != 0 && !UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_CHAR_INFO, true))
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_CHAR_INFO, false, Owner, (int)id, 0);
        }
    }

    private void GiveWayToDuels()
    {
        // On a battlefield or in a war the room waits until the player is back.
        if (SYSSceneHelp.Instance().IsInCityScene(Game.Instance()!.GetCurScene())
            && !UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Date, true))
        {
            OnTitleReturn();
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_Date, 0, 0);
        }
    }
}
