using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The mailbox: its mails on the left, newest first, and the chosen one on the right.</summary>
public partial class UIMail : UIScriptBase
{
    [Layout] public UIGridBox m_kGridBanner;
    [Layout] public UIMailItem m_kItem;
    [Layout] public UILabel m_kLabCount;
    [Layout] public UILabel m_kLabWaiting;
    [Layout] public SceneObject m_kObjNoMails;
    [Layout] public SceneObject m_kObjDetail;
    [Layout] public UILabel m_kLabDetailTitle;
    [Layout] public UILabel m_kLabDetailText;
    [Layout] public UIScrollArea m_kScrollText;
    [Layout] public SceneObject m_kObjEmpty;
    [Layout] public UILabel m_kLabNotice;

    public readonly List<UIMailItem> m_kListItem = [];

    /// <summary>0 for none.</summary>
    private int m_iSelectMailID;

    private MailData? m_kDetailData;

    private static SYSMailSystem Mailbox => SYSMailSystem.Instance();

    public int GetSelectMailId() => m_iSelectMailID;

    public void SetSelectMailID(int iMailID)
    {
        m_iSelectMailID = iMailID;
        if (Mailbox.GetMail(iMailID) is not { } mail)
        {
            return;
        }

        if (mail.IsUnread)
        {
            SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_MAIL_DETAIL_INFO, iMailID);
        }

        refreshUIList();
        m_kScrollText.ResetPosition();
    }

    /// <summary>Draws everything from the mailbox and the selection, so it doesn't matter what has changed.</summary>
    public void refreshUIList()
    {
        ShowRows([.. Mailbox.GetMails().Values.OrderByDescending(static mail => mail.ulSendTime)
            .ThenByDescending(static mail => mail.iMailID)]);

        m_kDetailData = Mailbox.GetMail(m_iSelectMailID);
        m_kObjDetail.SetActive(m_kDetailData is not null);
        m_kObjEmpty.SetActive(m_kDetailData is null);
        m_kLabNotice.text = m_kDetailData is null ? ConstString.Lan("UI_MailNotice02") : m_kLabCount.text;
        if (m_kDetailData is not null)
        {
            ShowWords(m_kDetailData);
            ShowAttachments(m_kDetailData);
        }
    }

    public void CloseUI() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_MAIL);

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddCommonWindow2ToPanel(Owner, ConstString.Lan("AssetAddTitle7"), CloseUI, null,
            ECommonWindowSize.EWS_Big_One);
        this.Watch(static () => Mailbox.GetDirty(), refreshUIList);
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => CloseUI();

    /// <summary>Rows are kept and refilled, so the list stays where the player has scrolled it.</summary>
    private void ShowRows(List<MailData> mails)
    {
        while (m_kListItem.Count < mails.Count)
        {
            m_kListItem.Add(UITree.Copy(m_kGridBanner.Owner, m_kItem.Owner).Get<UIMailItem>()!);
        }

        foreach (var (place, row) in m_kListItem.Index())
        {
            if (place < mails.Count)
            {
                row.SetData(mails[place]);
            }
            else
            {
                row.Owner.SetActive(false);
            }
        }

        m_kGridBanner.Reposition();
        m_kObjNoMails.SetActive(mails.Count == 0);
        m_kLabCount.text = ConstString.LanFormat("UI_Mail_Count", mails.Count, SYSMailSystem.Max_Mail_Count);
        m_kLabWaiting.Owner.SetActive(Mailbox.Waiting > 0);
        m_kLabWaiting.text = ConstString.LanFormat("Mail_Waiting", Mailbox.Waiting);
    }

    private void ShowWords(MailData mail)
    {
        Mailbox.GetMailInfo(mail.Id, out _, out var title, out var text);
        m_kLabDetailTitle.text = ConstString.Lan("MailText2") + title;
        m_kLabDetailText.text = mail.strUltraParams is { } arguments ? StringHelper.SafeStringFormat(text, [.. arguments]) : text;
    }
}
