using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A channel with its tick.</summary>
public class UIChatChannelConfigItem : Component
{
    [Layout] public UIChatChannelConfig m_kPanelMain;
    [Layout] public UILabel m_kLabName;
    [Layout] public UISprite m_kSpriteBg;

    public bool m_bSelected;
    public EChatMsgType m_eType;

    public EChatMsgType GetItemChatMsg() => m_eType;

    public void SetData(EChatMsgType eType)
    {
        m_eType = eType;
        m_kLabName.text = SYSChat.Instance().GetChatTitleAndColor(eType, out _, out _, null);
    }

    public void SetSelected(bool bSelected)
    {
        m_bSelected = bSelected;
        m_kSpriteBg.Sprite = bSelected ? "ButtonChoose_Tex" : "ButtonNot_Tex";
    }

    public void OnClick() => m_kPanelMain.ChooseButton(m_eType, !m_bSelected);
}
