namespace Client;

/// <summary>One resource of a sweep.</summary>
public class RepeatResultResource
{
    public int m_nResourceType;
    public int m_nResourceSubType1;
    public int m_nResourceSubType2;
    public int m_nResourceSubType3;
    public int m_nResourceNum;
}
