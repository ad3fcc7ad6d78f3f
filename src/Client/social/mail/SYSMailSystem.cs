using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The player's mailbox as the server tells it. Requests name a mail by its id, answers by its GUID.</summary>
public class SYSMailSystem : Singleton<SYSMailSystem>
{
    /// <summary>How many attachments of a mail are shown.</summary>
    public const int Max_Affix_Count = 7;

    public const int Max_Mail_Count = 60;

    public Dictionary<int, MailData> m_kMailAsset = [];
    public int m_nDirty;
    public int m_nDetailDirty;

    /// <summary>The mail whose details came last.</summary>
    public MailData? m_kSelect;

    public void Init()
    {
        Listen<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO, OnMailAessetUpdate);
        Listen<MailData>(ProtocolType.SC_MAIL_DETAIL_INFO, OnMailDetailInfoUpdate);
        Listen<GameEvent>(ProtocolType.SC_MAIL_READ, OnMailMailRead);
        Listen<GameEvent>(ProtocolType.SC_MAIL_GET_AFFIX, OnMailMailGetAffix);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Mail_Remove, OnMailRemove);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Mail_Waiting, OnMailWaiting);
    }

    /// <summary>Letters that come only when one in the full box is emptied.</summary>
    public int Waiting { get; private set; }

    public void OnPlayerEnter()
    {
        m_kMailAsset.Clear();
        Waiting = 0;
    }

    public int GetDirty() => m_nDirty;

    public int GetDetailDirty() => m_nDetailDirty;

    public Dictionary<int, MailData> GetMails() => m_kMailAsset;

    public MailData? GetMail(int id) => m_kMailAsset.GetValueOrDefault(id);

    public MailData? findMail(string guid) => m_kMailAsset.Values.FirstOrDefault(mail => mail.strMailGUID == guid);

    public void SetSelect(MailData? mail) => m_kSelect = mail;

    /// <summary>A mail without words of its own has those of its template. Its arguments are not filled in yet.</summary>
    public bool GetMailInfo(int mailID, out string strSenderName, out string strTitle, out string strContent)
    {
        (strSenderName, strTitle, strContent) = ("", "", "");
        if (GetMail(mailID) is not { } mail)
        {
            return false;
        }

        if (!_isEmptyString(mail.strFromName) || !_isEmptyString(mail.strTitle) || !_isEmptyString(mail.strText))
        {
            (strSenderName, strTitle) = (mail.strFromName ?? "", mail.strTitle ?? "");
            strContent = mail.strText?.Replace(@"\n", "\n", StringComparison.Ordinal) ?? "";
            return true;
        }

        if (CSVMail.Instance().GetItem(mail.iFormIndex) is not { } template)
        {
            return false;
        }

        (strSenderName, strTitle, strContent) = (template.strSendName, template.strTitle, template.strText);
        return true;
    }

    public void removeMailByGUID(string guid)
    {
        if (findMail(guid) is { } mail)
        {
            m_kMailAsset.Remove(mail.Id);
        }
    }

    private static bool _isEmptyString(string? text) => string.IsNullOrEmpty(text);

    /// <summary>A list adds and renews mails, it never takes one away.</summary>
    private void OnMailAessetUpdate(MailDataList? list)
    {
        DebugEx.Log("OnMailAessetUpdate");
        if (list?.mail is not { } mails)
        {
            DebugEx.Log("OnMailAessetUpdate null.");
            return;
        }

        mails.ForEach(mail => m_kMailAsset[mail.Id] = mail);
        m_nDirty++;
        DebugEx.Log($"OnMailAessetUpdate count:{mails.Count}");
    }

    private void OnMailDetailInfoUpdate(MailData? mail)
    {
        DebugEx.Log("OnMailDetailInfoUpdate");
        if (mail is null)
        {
            DebugEx.Log("OnMailDetailInfoUpdate null.");
            return;
        }

        m_kSelect = m_kMailAsset[mail.Id] = mail;
        DetailChanged();
        DebugEx.Log($"OnMailDetailInfoUpdate {mail.iMailID}");
    }

    private void OnMailMailRead(GameEvent? answer)
    {
        if (answer is { strparam: [var guid, ..] })
        {
            findMail(guid)?.iReadFlag = 1;
            DetailChanged();
        }
    }

    /// <summary>The answer holds the marks of all attachments, not only that of the one just taken.</summary>
    private void OnMailMailGetAffix(GameEvent? answer)
    {
        if (answer is { strparam: [var guid, ..], intparam: [var taken, ..] })
        {
            findMail(guid)?.iGainFlag = taken;
            DetailChanged();
        }
    }

    private void OnMailRemove()
    {
        var removal = PlayerData.Instance().GetGameEvent();
        if (removal?.intparam is [_, ..] ids)
        {
            ids.ForEach(id => m_kMailAsset.Remove(id));
            m_nDirty++;
        }

        if (removal?.strparam is [var guid, ..])
        {
            removeMailByGUID(guid);
            m_nDirty++;
        }
    }

    private void OnMailWaiting()
    {
        Waiting = PlayerData.Instance().GetGameEvent()?.intparam?.FirstOrDefault() ?? 0;
        m_nDirty++;
    }

    private void DetailChanged()
    {
        m_nDirty++;
        m_nDetailDirty++;
    }
}
