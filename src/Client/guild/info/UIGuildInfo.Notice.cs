using Engine;
using Widgets;

namespace Client;

/// <summary>The leaders write the guild's notice.</summary>
public partial class UIGuildInfo
{
    [Layout] public SceneObject m_kBtnModNotice;
    [Layout] public SceneObject m_kPanelNotice;
    [Layout] public UITextInput m_kBtnNotice;
    [Layout] public SceneObject m_kNoticeConfirm;
    [Layout] public SceneObject m_kNoticeCancel;

    private void ListenToNotice()
    {
        GuildLook.Listen(m_kBtnModNotice, () =>
        {
            m_kBtnNotice.value = m_kNotice.text;
            m_kPanelNotice.SetActive(true);
        });
        GuildLook.Listen(m_kNoticeCancel, () => m_kPanelNotice.SetActive(false));
        GuildLook.Listen(m_kNoticeConfirm, () =>
        {
            var text = m_kBtnNotice.value;
            if (!GuildLook.Refuse(Guild.OnCheckContent(text, (int)EGuildContentType.EGCT_Notice)))
            {
                Guild.OnReqModifiedNotice(text);
                m_kPanelNotice.SetActive(false);
            }
        });
    }
}
