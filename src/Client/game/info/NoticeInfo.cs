namespace Client;

/// <summary>A queued reward notice.</summary>
public class NoticeInfo
{
    public int m_iRewardType;
    public int m_iRewardValue;
    public int m_iRewardValue2;
    public int m_iRewardSourceType;
    public string? m_strContent;
}
