namespace Client;

/// <summary>A queued notice of the guide.</summary>
public class GuideNotice
{
    public string? m_strTexName;
    public string? m_strTitleName;
    public string? m_strContent;
    public string? m_strVoice;
}
