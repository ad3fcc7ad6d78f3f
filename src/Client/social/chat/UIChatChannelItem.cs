using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A tab of the chat: a channel, a conversation, or the way to begin one.</summary>
public class UIChatChannelItem : Component
{
    public const int Selected = 0, Unread = 1, Normal = 2;

    private const int WidestName = 116, WidestBesideCross = 98, PlaceBesideCross = -12;

    [Layout] public UIChat m_kPanel;
    [Layout] public UILabel m_kNameLabel;
    [Layout] public SceneObject m_kBtnItemClose;
    [Layout] public SceneObject m_kTextureOn;
    [Layout] public SceneObject m_kTextureNew;
    [Layout] public SceneObject m_kBtnPrivate;

    private ChatRecords? kInfo;

    public void SetData(ChatRecords? record)
    {
        kInfo = record;
        m_kNameLabel.Owner.SetActive(record is not null);
        m_kNameLabel.text = record?.channelName ?? "";
        var canClose = record?.channelType == (int)EChatMsgType.CMT_Friend;
        m_kBtnItemClose.SetActive(canClose);
        m_kNameLabel.width = canClose ? WidestBesideCross : WidestName;
        m_kNameLabel.Transform.LocalPosition = new Vector3(canClose ? PlaceBesideCross : 0, 0, 0);
        m_kBtnPrivate.SetActive(record is null);
    }

    public void SetState(int nState)
    {
        m_kTextureOn.SetActive(nState == Selected);
        m_kTextureNew.SetActive(nState == Unread);
    }

    public int GetChannelID() => kInfo?.channelID ?? -1;

    public int GetChannelType() => kInfo?.channelType ?? -1;

    public bool GetChannelReadState() => kInfo?.beRead ?? true;

    public ChatRecords? GetChatRecord() => kInfo;

    protected void OnClick()
    {
        if (kInfo is null)
        {
            m_kPanel.OnShowFriend();
            return;
        }

        kInfo.beRead = true;
        var channel = (EChatMsgType)kInfo.channelType;
        if (channel == EChatMsgType.CMT_Group && !ELimitIndex.LI_Guild.IsOpen())
        {
            SYSInfoSystem.ToastClosed("UI_Guild_Limit", ELimitIndex.LI_Guild);
        }
        else if (channel == EChatMsgType.CMT_Group && SYSGuild.Instance().OnGetGuildBaseInfo() is not { guild_info.id: not 0 })
        {
            SYSInfoSystem.ToastKey("UI_Guild_NotJoin");
        }
        else
        {
            m_kPanel.SelectChannel(kInfo.channelType, kInfo.channelID);
            if (channel == EChatMsgType.CMT_Friend)
            {
                SYSChat.Instance().OnReqDeleteMsg(kInfo.channelID);
            }
        }
    }

    protected void OnClose() => m_kPanel.DeleteChannel(kInfo!);
}
