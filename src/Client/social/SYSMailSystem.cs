/*
 * Collects the player's letters by id as the server sends them. Init must run first, since it
 * registers OnMailAessetUpdate for the mail message; each list received is merged and raises a
 * counter that GetDirty exposes.
 */
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The player's mailbox.</summary>
public class SYSMailSystem : Singleton<SYSMailSystem>
{
    public Dictionary<int, MailData> m_kMailAsset = [];
    public int m_nDirty;

    public void Init() => MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_MAIL_BASE_INFO, OnMailAessetUpdate);

    /// <summary>
    /// Letters are merged and not replaced, so without this those of an earlier player would
    /// remain.
    /// </summary>
    public void OnPlayerEnter() => m_kMailAsset.Clear();

    public int GetDirty() => m_nDirty;

    public Dictionary<int, MailData> GetMails() => m_kMailAsset;

    /// <summary>A list adds and renews letters, it never takes one away.</summary>
    public void OnMailAessetUpdate(int iMsgType, Stream kStream)
    {
        DebugEx.Log("OnMailAessetUpdate");
        if (NetReciever.DeserializeResetPosition<MailDataList>(kStream, true)?.mail is not { } mails)
        {
            DebugEx.Log("OnMailAessetUpdate null.");
            return;
        }

        // A letter with a known id replaces the old one. The cast wraps instead of throwing:
        // 4294967295 becomes the key -1.
        mails.ForEach(mail => m_kMailAsset[unchecked((int)mail.iMailID)] = mail);
        m_nDirty++;
        DebugEx.Log($"OnMailAessetUpdate count:{mails.Count}");
    }
}
