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

    public List<UIMainChatContentItem> m_kMainChatContentList = [];
    public List<int> m_kFilterList = [];
    public EChatMsgType m_eDefaultType = CMT_Count;
    public bool m_bKungfuChat;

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
            : SYSChat.Instance().GetMainChatMsg().FindAll(message => message.m_extraInfo.iChatType == (int)CMT_System || m_kFilterList.Contains(message.m_extraInfo.iChatType));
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

    protected override void OnCreated() => MessageHelper.AddListener<int>(MessageName.MN_GetNewChatMsg, RefreshUI);

    protected override void OnDestroyed() => MessageHelper.RemoveListener<int>(MessageName.MN_GetNewChatMsg, RefreshUI);

    protected override void OnFirstFrame()
    {
        m_bKungfuChat = UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Kungfu_Lobby, true);
        if (m_nParam1 == 0 && Game.Instance()?.GetCurScene() == ELevel.LVL_CupCountry)
        {
            m_eDefaultType = CMT_Country;
            m_kFilterList.AddRange([(int)CMT_Country, (int)CMT_AllCountry]);
        }

        if (m_eDefaultType is CMT_TeamFight or CMT_Count)
        {
            m_kFilterList.AddRange([.. Enumerable.Range(0, (int)CMT_Count), (int)CMT_Friend]);
        }

        RefreshUI(0);
        UIEventListener.Get(m_kClickPanel).onClick += _ => OpenChat();
        if (m_kPanelConfig != null && m_kBtnConfig != null)
        {
            m_kPanelConfig.SetFliter(m_kFilterList);
            UIEventListener.Get(m_kBtnConfig).onClick += _ => m_kPanelConfig.Owner.SetActive(true);
        }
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
