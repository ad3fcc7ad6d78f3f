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

    // What the board shows before the first notice is no text to go on with.
    private string _written = "";

    private void ShowNotice(string? notice)
    {
        _written = notice ?? "";
        m_kNotice.text = _written == "" ? ConstString.Lan("UI_Guild_DefaultNotice01") : _written;
    }

    private void ListenToNotice()
    {
        GuildLook.Listen(m_kBtnModNotice, () =>
        {
            m_kBtnNotice.value = _written;
            m_kPanelNotice.SetActive(true);
            m_kBtnNotice.Focused = true;
        });
        GuildLook.Listen(m_kNoticeCancel, () => m_kPanelNotice.SetActive(false));
        GuildLook.Listen(m_kNoticeConfirm, SendNotice);
        m_kBtnNotice.Submitted.Add(SendNotice);
    }

    private void SendNotice()
    {
        var text = m_kBtnNotice.value;
        if (!GuildLook.Refuse(Guild.OnCheckContent(text, (int)EGuildContentType.EGCT_Notice)))
        {
            Guild.OnReqModifiedNotice(text);
            m_kPanelNotice.SetActive(false);
        }
    }
}
