namespace Client;

/// <summary>The red packets of a day.</summary>
public class RedPacketData
{
    /// <summary>Those that were opened.</summary>
    public int m_nRedPacketGetCount;
    public int m_nRedPacketLeftCount;

    /// <summary>Earned so far.</summary>
    public int m_nRedPacketLimitCount;

    /// <summary>With every banquet of the day.</summary>
    public int m_nRedPacketMostGetCount;
}
