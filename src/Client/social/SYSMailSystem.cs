namespace Client;

/// <summary>The player's mailbox.</summary>
public class SYSMailSystem : Singleton<SYSMailSystem>
{
    public void Init()
    {
    }

    public void OnPlayerEnter()
    {
    }

    public int GetDirty() => 0;
    public Dictionary<int, velmorprotocol.MailData> GetMails() => [];
}
