using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A row of the mail window.</summary>
public class UIMailItem : Component
{
    private const string SealedPicture = "UI/Common/Button/icon_Mail01_Tex";
    private const string OpenedPicture = "UI/Common/Button/icon_Mail02_Tex";

    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabTime;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public SceneObject m_kObjAtt;
    [Layout] public UIMail m_kUIMail;
    [Layout] public SceneObject m_kObjRead;

    private int m_nMailID;

    public void SetData(MailData mail)
    {
        m_nMailID = mail.Id;
        Owner.SetActive(true);
        refreshUI();
    }

    public void refreshUI()
    {
        var mailbox = SYSMailSystem.Instance();
        mailbox.GetMailInfo(m_nMailID, out _, out var title, out _);
        m_kLabTitle.text = title;
        if (mailbox.GetMail(m_nMailID) is not { } mail)
        {
            return;
        }

        m_kLabTime.text = UTF8String.GetTimeDes(UT_TimeSystem.Instance().GetServerTimeSpan(mail.ulSendTime));
        m_kObjAtt.SetActive(mail.Waiting.Any());
        m_kObjRead.SetActive(mail.iReadFlag == 1);
        RenderUtility.LoadUITextureColored(m_kTexIcon, mail.IsUnread ? SealedPicture : OpenedPicture, true);

        UIPromptManager.BindPrompt(m_kTexIcon.Owner, mail.IsUnread, true, 16, 14, 0.6f);
        var isSelected = m_kUIMail.GetSelectMailId() == m_nMailID;
        m_kSpriteBg.Sprite = SYSInfoSystem.Instance().GetCommonSpriteBgName(
            ECommonSpriteBgType.ECSBT_HorizontalBanner, isSelected);
    }

    protected void OnClick()
    {
        if (m_nMailID >= 0)
        {
            m_kUIMail.SetSelectMailID(m_nMailID);
        }
    }
}
