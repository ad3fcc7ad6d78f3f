using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>The strip with the newest lines of the chat, which the main screen and some others carry.</summary>
public class UIMainChatPanel : UIScriptBase
{
    [Layout] public SpringPosition m_kSpring;
    [Layout] public SceneObject m_kGrid;
    [Layout] public SceneObject m_kClickPanel;
    [Layout] public UIMainChatContentItem m_kChatItem;
    [Layout(Optional = true)] public SceneObject? m_kBtnConfig;
    [Layout(Optional = true)] public UIChatChannelConfig? m_kPanelConfig;

    [Layout(Optional = true)] public SceneObject? m_kBtnChangeChanel;
    [Layout(Optional = true)] public UISprite? m_kSprChange;
    [Layout(Optional = true)] public UILabel? m_kLabCurChannelName;
    [Layout(Optional = true)] public UISprite? m_kSprCurChannelBg;
    [Layout(Optional = true)] public UISprite? m_kSprCurChannelSendBg;

    public List<UIMainChatContentItem> m_kMainChatContentList = [];
    public List<int> m_kFilterList = [];
    public EChatMsgType m_eDefaultType = CMT_Count;
    public bool m_bKungfuChat;

    /// <summary>The look of the change button, by <see cref="_looks"/>.</summary>
    public int m_nCurChannel = 1;

    private const int WarChannel = 4;

    // Where the strip shows that somebody waits for an answer.
    private const float CornerX = 188, CornerY = -32, DotScale = 0.7f;

    private static readonly (string Name, string Picture, Color Tint)[] _looks =
    [
        ("UI_Chat_world", "icon_btn_01_Tex", new Color(88 / 255f, 1, 207 / 255f)),
        ("UI_Chat_Guild", "icon_btn_03_Tex", new Color(88 / 255f, 186 / 255f, 1)),
        ("UI_ChatChannel_Team", "icon_btn_02_Tex", new Color(1, 88 / 255f, 88 / 255f)),
    ];

    public void SetDefaultChannel(EChatMsgType eType) => m_eDefaultType = eType;

    public void SetFilterList(List<int> kList)
    {
        m_kFilterList = kList;
        RefreshUI(0);
    }

    /// <summary>The newest line stands on top, and the list glides to it.</summary>
    public void RefreshUI(int nType)
    {
        List<ChatMessage> shown = m_bKungfuChat ? SYSChat.Instance().GetKungfuChatMsg()
            : SYSChat.Instance().GetMainChatMsg().FindAll(message =>
                message.m_extraInfo.iChatType == (int)CMT_System || m_kFilterList.Contains(message.m_extraInfo.iChatType));
        shown = m_bKungfuChat ? shown : [.. Earlier(shown), .. shown];
        float top = 0;
        UIRows.Fill(m_kMainChatContentList, m_kChatItem, m_kGrid, shown.Count, (line, i) =>
        {
            line.SetData(shown[i]);
            top += i == 0 ? 0 : line.m_fOffsetY;
            line.Transform.LocalPosition = new Vector3(0, top, 0);
        });
        m_kSpring.target.Y = -top;
        m_kSpring.Enabled = true;
    }

    public void RefreshBtnState()
    {
        if (m_kLabCurChannelName == null || _looks.ElementAtOrDefault(m_nCurChannel - 1) is not ({ } name, var picture, var tint))
        {
            return;
        }

        m_kLabCurChannelName.text = ConstString.Lan(name);
        foreach (UISprite? sprite in new[] { m_kSprCurChannelBg, m_kSprCurChannelSendBg })
        {
            if (sprite != null)
            {
                sprite.Sprite = picture;
            }
        }

        if (m_kSprChange != null)
        {
            m_kSprChange.color = tint;
        }
    }

    protected override void OnCreated() => this.Listen<int>(MessageName.MN_GetNewChatMsg, RefreshUI);

    protected override void OnFirstFrame()
    {
        m_bKungfuChat = UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Kungfu_Lobby, true);
        if (m_nParam1 != 0)
        {
            m_nCurChannel = m_nParam1;
        }
        else if (Game.Instance()?.GetCurScene() == ELevel.LVL_CupCountry)
        {
            m_nCurChannel = WarChannel;
            m_eDefaultType = CMT_Country;
            m_kFilterList.AddRange([(int)CMT_Country, (int)CMT_AllCountry]);
        }

        // A war's own channel is where its talk opens. The strip shows the others too.
        if (m_kFilterList.Count == 0)
        {
            m_kFilterList.AddRange([.. Enumerable.Range(0, (int)CMT_Count), (int)CMT_Friend]);
        }

        RefreshUI(0);
        if (!m_bKungfuChat)
        {
            this.Watch(static () => SYSChat.Instance().GetMsgState(), () => UIPromptManager.BindPrompt(
                m_kClickPanel, !SYSChat.Instance().GetMsgState(), true, CornerX, CornerY, DotScale));
        }

        UIEventListener.Get(m_kClickPanel).onClick += _ => OpenChat();
        ListenToChangeButton();
        if (m_kPanelConfig != null && m_kBtnConfig != null)
        {
            m_kPanelConfig.SetFliter(m_kFilterList);
            UIEventListener.Get(m_kBtnConfig).onClick += _ => m_kPanelConfig.Owner.SetActive(true);
        }
    }

    /// <summary>
    /// Lines that a hidden channel has pushed out of the newest ones, but that the shown channels still have. The lobby's talk
    /// stays in its own strip.
    /// </summary>
    private IEnumerable<ChatMessage> Earlier(List<ChatMessage> shown) =>
        SYSChat.Instance().GetChatRecords(null, 0)
            .Where(channel => m_kFilterList.Contains(channel.channelType)
                && (EChatMsgType)channel.channelType is not (CMT_Kungfu_System or CMT_Kungfu))
            .SelectMany(static channel => channel.msgList)
            .Where(line => line.m_extraInfo is { strContent: not "", iSrcID: not 0, strSrcName: not "" }
                && line.m_extraInfo.iChatType != (int)CMT_System && !shown.Exists(one => one.m_extraInfo == line.m_extraInfo))
            .OrderBy(static line => line.m_extraInfo.iChatTime).TakeLast(SYSChat.MaxNewMsgCount - shown.Count);

    private void ListenToChangeButton()
    {
        m_kSprChange.OrNull()?.Owner.SetActive(false);
        if (m_kBtnChangeChanel == null)
        {
            return;
        }

        RefreshBtnState();
        UIEventListener button = UIEventListener.Get(m_kBtnChangeChanel);
        button.onClick += _ =>
        {
            m_nCurChannel = m_nCurChannel < 1 || m_nCurChannel >= _looks.Length ? 1 : m_nCurChannel + 1;
            RefreshBtnState();
        };
        button.onPress += (_, isDown) => m_kSprChange.OrNull()?.Owner.SetActive(isDown);
    }

    private void OpenChat()
    {
        if (!UIManager.Instance().Stands(FULLSCREENUI.UI_CHAT))
        {
            return;
        }

        UIChat? chat = UIManager.Instance().ShowUI(FULLSCREENUI.UI_CHAT, false, 0, 0, null, null)?.Get<UIChat>();
        if (m_bKungfuChat)
        {
            chat?.SetChannelList([CMT_Kungfu_System, CMT_Kungfu]);
        }

        chat?.SetDefaultChannel(m_bKungfuChat ? CMT_Kungfu : m_eDefaultType == CMT_Count ? CMT_World : m_eDefaultType, null);
    }
}
